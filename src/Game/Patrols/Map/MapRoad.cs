using Zelk.Canvases;
using Zelk.Graphics;

namespace GameFramework;

/// <summary>A dotted line along a stretch of the world map's road.</summary>
public sealed class MapRoad : Graphic
{
    private const float Spacing = 27;

    private readonly List<Vector2> dots = [];

    /// <summary>A dot.</summary>
    [Authored] private Sprite? sprite;

    [Authored] private float dotSize = 16;

    internal void Lay(IReadOnlyList<Vector2> points)
    {
        dots.Clear();
        var left = 0f;
        for (var i = 1; i < points.Count; i++)
        {
            var (from, way) = (points[i - 1], points[i] - points[i - 1]);
            var length = way.Length();
            for (; left < length; left += Spacing)
                dots.Add(from + way * (left / length));
            left -= length;
        }
        MarkStale();
    }

    protected override void BuildMesh(GraphicMesh mesh)
    {
        if (sprite == null) return;
        mesh.Use(sprite.Texture);
        // Each dot has a darker rim, so that the road shows on every land.
        var (rim, half) = (new Vector2(dotSize / 2 + 3), new Vector2(dotSize / 2));
        foreach (var dot in dots)
        {
            mesh.AddQuad(new(dot - rim, rim * 2), sprite.TexCoords, RimColor.Packed);
            mesh.AddQuad(new(dot - half, half * 2), sprite.TexCoords, Color.Packed);
        }
    }

    [Authored] private Color RimColor { get; set; } = new(0.12f, 0.07f, 0.25f, 0.7f);
}
