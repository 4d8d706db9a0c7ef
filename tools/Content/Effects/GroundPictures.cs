using SkiaSharp;

namespace Zelk.Content.Effects;

/// <summary>Marks on the ground: where an attack will land, who is aimed at. They reach 62 pixels to each side and may be stretched.</summary>
internal static class GroundPictures
{
    private const float Reach = 61;

    public static readonly List<(string Name, Action<SKCanvas> Draw)> All =
    [
        ("Disc", canvas => canvas.DrawCircle(0, 0, Reach, Paint())),
        ("Ring", canvas => canvas.DrawCircle(0, 0, Reach - 4, Paint(7))),
        ("Box", canvas => canvas.DrawRoundRect(-Reach, -Reach, Reach * 2, Reach * 2, 14, 14, Paint())),
        ("Frame", canvas => canvas.DrawRoundRect(-Reach + 4, -Reach + 4, Reach * 2 - 8, Reach * 2 - 8, 12, 12, Paint(7))),
        ("Arrow", canvas => DrawPath(canvas, "M-34,-58 L56,0 L-34,58 L-16,0 Z")),
        ("Target", Target),
        ("Shade", Shade),
    ];

    /// <returns>The edge that keeps its width when a mark is stretched. Round marks grow as a whole.</returns>
    public static int BorderOf(string name) => name is "Box" or "Frame" ? 24 : 0;

    private static SKPaint Paint(float width = 0) => new()
    {
        Color = SKColors.White, IsAntialias = true, Style = width > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round,
    };

    private static void DrawPath(SKCanvas canvas, string data)
    {
        using var path = SKPath.ParseSvgPathData(data);
        canvas.DrawPath(path, Paint());
        canvas.DrawPath(path, Paint(6));
    }

    // Four arcs with points that aim inwards.
    private static void Target(SKCanvas canvas)
    {
        var arc = new SKRect(-Reach + 8, -Reach + 8, Reach - 8, Reach - 8);
        for (var i = 0; i < 4; i++)
        {
            canvas.DrawArc(arc, i * 90 + 14, 62, false, Paint(8));
            canvas.Save();
            canvas.RotateDegrees(i * 90);
            DrawPath(canvas, "M46,-9 L46,9 L32,0 Z");
            canvas.Restore();
        }
    }

    private static void Shade(SKCanvas canvas)
    {
        using var paint = Paint();
        paint.Shader = SKShader.CreateRadialGradient(default, Reach, [SKColors.White, SKColors.White.WithAlpha(0)], [0.2f, 1], SKShaderTileMode.Clamp);
        canvas.DrawCircle(0, 0, Reach, paint);
    }
}
