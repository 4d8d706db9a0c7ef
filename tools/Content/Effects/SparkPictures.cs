/*
 * Offers two tables for effects: still pictures, drawn as white shapes on a canvas, and beams,
 * given as formulas for brightness. Both pair a name with a delegate, so nothing is drawn or
 * computed until a caller runs it. The drawing helpers share one way of working: White makes the
 * paint, the shape is laid around 0,0, and how strong a pixel is shows in its alpha alone, so a
 * picture carries coverage but no hue. No state is kept between calls, and the canvas gets its
 * matrix back as it was.
 */
using SkiaSharp;
using Zelk.Content.Sprites;

namespace Zelk.Content.Effects;

/// <summary>Each picture is drawn around 0,0 and reaches 30 pixels to each side.</summary>
internal static class SparkPictures
{
    /// <summary>
    /// One pixel short of the 30 stated above, which leaves room for a smoothed edge.
    /// </summary>
    private const float Reach = 29;

    /// <summary>
    /// Names must differ within a list only: "Flame" stands both here and in Beams. In the path
    /// data y runs downwards, so -29 is the top.
    /// </summary>
    public static readonly List<(string Name, Action<SKCanvas> Draw)> All =
    [
        ("Glow", canvas => Soft(canvas, Reach, 0, 1)),
        ("Dot", canvas => Soft(canvas, Reach, 0.75f, 1)),
        ("Spark", canvas => Star(canvas, 4, 0.16f)),
        ("Star", canvas => Star(canvas, 5, 0.5f)),
        ("Ring", canvas => Ring(canvas, 5, 2)),
        ("Wave", canvas => Ring(canvas, 2, 6)),
        ("Puff", Puff),
        ("Flame", canvas => Path(canvas, "M0,-29 C6,-14 20,-6 20,10 C20,22 11,29 0,29 C-11,29 -20,22 -20,10 C-20,0 -11,-3 -8,-12 C-4,-8 -3,-6 -2,-3 C3,-10 3,-20 0,-29 Z")),
        ("Leaf", canvas => Path(canvas, "M0,-29 C18,-14 20,10 0,29 C-20,10 -18,-14 0,-29 Z")),
        ("Shard", canvas => Path(canvas, "M2,-29 L14,-2 L4,29 L-13,6 Z")),
        ("Heart", canvas => Path(canvas, "M0,26 C-34,2 -28,-24 -12,-24 C-5,-24 0,-18 0,-14 C0,-18 5,-24 12,-24 C28,-24 34,2 0,26 Z")),
        ("Plus", canvas => Path(canvas, "M-8,-26 L8,-26 L8,-8 L26,-8 L26,8 L8,8 L8,26 L-8,26 L-8,8 L-26,8 L-26,-8 L-8,-8 Z")),
        ("Bolt", canvas => Path(canvas, "M8,-29 L-16,4 L-2,4 L-9,29 L16,-6 L3,-6 Z")),
        ("Snow", Snow),
        ("Bubble", Bubble),
        ("Drop", canvas => Path(canvas, "M0,-28 C10,-10 19,0 19,11 C19,22 10,29 0,29 C-10,29 -19,22 -19,11 C-19,0 -10,-10 0,-28 Z")),
        ("Arrow", canvas => Path(canvas, "M0,-28 L24,-2 L10,-2 L10,28 L-10,28 L-10,-2 L-24,-2 Z")),
        ("Swirl", Swirl),
        ("Ray", canvas => Path(canvas, "M-3,29 L-12,-29 L12,-29 L3,29 Z", 3)),
        ("Disc", canvas => Soft(canvas, Reach, 0.94f, 1)),
        ("Streak", canvas => Path(canvas, "M0,-29 C6,-10 6,10 0,29 C-6,10 -6,-10 0,-29 Z", 1.2f)),
        ("Feather", canvas => Path(canvas, "M-4,29 C-22,8 -12,-20 8,-29 C20,-12 16,12 2,20 L0,29 Z")),
        ("Skull", Skull),
        ("Gust", Gust),
    ];

    /// <summary>How bright a beam is, by the place along it (0 to 1, joining at the ends) and across it (-1 to 1).</summary>
    public static readonly (string Name, Func<float, float, float> Light)[] Beams =
    [
        ("Beam", (along, across) => MathF.Pow(1 - MathF.Abs(across), 1.5f) * (0.8f + 0.2f * MathF.Sin(along * MathF.Tau * 2))),
        ("Flame", (along, across) =>
        {
            // Both waves run a whole number of times (2 and 5) along the beam, which makes its
            // ends join. The edge stays between 0.32 and 0.92, so the light is gone before across
            // reaches 1.
            var edge = 0.62f + 0.18f * MathF.Sin(along * MathF.Tau * 2) + 0.12f * MathF.Sin(along * MathF.Tau * 5 + across * 3);
            return Math.Clamp((edge - MathF.Abs(across)) * 4, 0, 1);
        }),
        ("Lightning", (along, across) =>
        {
            // The factors 4 and 9 are whole, so both zigzags close at the ends; the added 0.3 only
            // shifts the finer one.
            var middle = 0.45f * Zigzag(along * 4) + 0.2f * Zigzag(along * 9 + 0.3f);
            var far = MathF.Abs(across - middle);
            // A thin core, full up to 0.033 from the middle and gone at 0.145, plus a faint halo
            // that ends at 0.45. In the middle the sum is 1.4, so this beam, unlike the other two,
            // goes above 1.
            return Math.Clamp(1.3f - far * 9, 0, 1) + 0.4f * Math.Clamp(1 - far * 2.2f, 0, 1);
        }),
    ];

    /// <summary>
    /// A triangle wave of period 1 between -1 and 1: 0 gives 1, 0.25 gives 0, 0.5 gives -1. The
    /// second remainder brings negative input into range: -0.25 becomes 0.75 and gives 0.
    /// </summary>
    private static float Zigzag(float at) => MathF.Abs((at % 1 + 1) % 1 * 4 - 2) - 1;

    /// <summary>
    /// Makes a new paint on each call, which the caller changes freely and must dispose.
    /// </summary>
    private static SKPaint White(float blur = 0) => new()
    {
        Color = SKColors.White, IsAntialias = true, MaskFilter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null,
    };

    /// <summary>
    /// With a hard core, white stays full up to that share of the radius and then fades to the rim.
    /// Without one, the alpha falls in steps, and strength scales the stop at 0.3; it counts in
    /// that case alone.
    /// </summary>
    private static void Soft(SKCanvas canvas, float radius, float hard, float strength)
    {
        using var paint = White();
        // White without alpha rather than transparent black, because a gradient mixes the colours
        // of its stops too and the rim would turn grey.
        var clear = SKColors.White.WithAlpha(0);
        paint.Shader = hard > 0
            ? SKShader.CreateRadialGradient(default, radius, [SKColors.White, SKColors.White, clear], [0, hard, 1], SKShaderTileMode.Clamp)
            : SKShader.CreateRadialGradient(default, radius,
                [SKColors.White, SKColors.White.WithAlpha((byte)(150 * strength)), SKColors.White.WithAlpha(40), clear], [0, 0.3f, 0.65f, 1], SKShaderTileMode.Clamp);
        canvas.DrawCircle(0, 0, radius, paint);
    }

    private static void Star(SKCanvas canvas, int points, float waist)
    {
        using var path = Shapes.Star(0, 0, Reach - 1, Reach * waist, points);
        using var paint = White(0.6f);
        canvas.DrawPath(path, paint);
    }

    private static void Ring(SKCanvas canvas, float width, float blur)
    {
        using var paint = White(blur);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        // The radius gives way to width and blur: Ring gets 29 - 5 - 2 = 22, Wave 29 - 2 - 6 = 21.
        canvas.DrawCircle(0, 0, Reach - width - blur, paint);
    }

    private static void Path(SKCanvas canvas, string data, float blur = 0.5f)
    {
        using var path = SKPath.ParseSvgPathData(data);
        using var paint = White(blur);
        canvas.DrawPath(path, paint);
    }

    private static void Puff(SKCanvas canvas)
    {
        // Opaque white over opaque white leaves no seams, so the overlapping circles read as one
        // cloud.
        using var paint = White(1.2f);
        foreach (var (x, y, radius) in ((float, float, float)[])[(0, 4, 18), (-13, 6, 12), (13, 6, 12), (-7, -9, 13), (8, -8, 13), (0, 14, 12)])
            canvas.DrawCircle(x, y, radius, paint);
    }

    private static void Snow(SKCanvas canvas)
    {
        using var paint = White();
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 5;
        paint.StrokeCap = SKStrokeCap.Round;
        for (var i = 0; i < 6; i++)
        {
            // Each arm turns from the caller's matrix. Without Save and Restore the angles would
            // add up: 0, 60, 180, 360.
            canvas.Save();
            canvas.RotateDegrees(i * 60);
            canvas.DrawLine(0, 0, 0, -25, paint);
            canvas.DrawLine(0, -14, 7, -21, paint);
            canvas.DrawLine(0, -14, -7, -21, paint);
            canvas.Restore();
        }
    }

    private static void Bubble(SKCanvas canvas)
    {
        Ring(canvas, 3, 0.5f);
        using var paint = White();
        paint.Color = SKColors.White.WithAlpha(50);
        // Radius 24 is where the stroke of the ring ends inside (25.5 - 1.5), so the faint filling
        // meets it without a gap.
        canvas.DrawCircle(0, 0, 24, paint);
        using var shine = White(0.5f);
        canvas.DrawOval(-10, -11, 6, 4, shine);
    }

    private static void Swirl(SKCanvas canvas)
    {
        using var paint = White();
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeCap = SKStrokeCap.Round;
        paint.StrokeWidth = 5;
        var points = new SKPoint[60];
        for (var i = 0; i < points.Length; i++)
        {
            // The 60 points turn by 59 * 0.17, about 10 radians or 1.6 rounds, while the reach
            // grows from 3 to 25.4; half the stroke adds 2.5.
            var (sin, cos) = MathF.SinCos(i * 0.17f);
            var reach = 3 + i * 0.38f;
            points[i] = new(sin * reach, cos * reach);
        }
        using var line = new SKPathBuilder();
        line.AddPoly(points, close: false);
        using var path = line.Detach();
        canvas.DrawPath(path, paint);
    }

    private static void Skull(SKCanvas canvas)
    {
        using var paint = White();
        canvas.DrawCircle(0, -6, 21, paint);
        canvas.DrawRoundRect(-11, 8, 22, 18, 5, 5, paint);
        // Clear erases whatever lies below, so the holes must come after the bone, and the canvas
        // needs an alpha channel and nothing else underneath that should stay.
        using var hole = new SKPaint { BlendMode = SKBlendMode.Clear, IsAntialias = true };
        canvas.DrawCircle(-8, -5, 6, hole);
        canvas.DrawCircle(8, -5, 6, hole);
        canvas.DrawRect(-1.5f, 18, 3, 9, hole);
    }

    private static void Gust(SKCanvas canvas)
    {
        // Two open lines that need a stroke; the Path helper would fill them.
        using var paint = White();
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeCap = SKStrokeCap.Round;
        paint.StrokeWidth = 5;
        using var path = SKPath.ParseSvgPathData("M-26,-6 C-8,-14 6,2 18,-8 C26,-16 14,-25 8,-18 M-22,8 C-6,2 8,16 22,6");
        canvas.DrawPath(path, paint);
    }
}
