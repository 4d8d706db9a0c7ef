using System.Numerics;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Graphics.Flats;

/// <summary>A line through points of the world: beams, aims, chains. Its texture may be stretched along it and scrolled.</summary>
public sealed class Line : Flat
{
    private readonly List<Vector3> points = [];
    private readonly Ribbon ribbon = new();
    private Camera? seenBy;
    private readonly Func<Vector3, Vector3> eye;

    public Line() => eye = point => TowardsEye(seenBy, point);

    /// <summary>The line's picture, its left end at the first point; none draws it plain.</summary>
    [Authored] public Texture? Texture { get; set; }

    [Authored] public float Width { get; set; } = 0.1f;

    /// <summary>The width at the last point; the same as at the first when not set.</summary>
    [Authored] public float? EndWidth { get; set; }

    [Authored] public Color Color { get; set; } = Color.White;

    [Authored] public Color? EndColor { get; set; }

    /// <summary>How often the texture is repeated along the line, and across it.</summary>
    [Authored] public Vector2 TextureScale { get; set; } = Vector2.One;

    public Vector2 TextureOffset { get; set; }

    /// <summary>New points lie where the last one was, or at the origin.</summary>
    public int PointCount
    {
        get => points.Count;
        set
        {
            if (value < points.Count) points.RemoveRange(Math.Max(0, value), points.Count - Math.Max(0, value));
            while (points.Count < value) points.Add(points.Count > 0 ? points[^1] : default);
        }
    }

    public Vector3 GetPoint(int index) => points[index];

    public void SetPoint(int index, Vector3 point) => points[index] = point;

    public void SetPoints(params ReadOnlySpan<Vector3> places)
    {
        points.Clear();
        points.AddRange(places);
    }

    public override void Draw(DrawList list, Camera? camera)
    {
        if (points.Count < 2) return;
        seenBy = camera;
        ribbon.Clear();
        var length = 0f;
        for (var i = 1; i < points.Count; i++)
            length += Vector3.Distance(points[i - 1], points[i]);
        var passed = 0f;
        for (var i = 0; i < points.Count; i++)
        {
            if (i > 0) passed += Vector3.Distance(points[i - 1], points[i]);
            var t = length > 0 ? passed / length : 0;
            ribbon.Add(points[i], Width + ((EndWidth ?? Width) - Width) * t, Color.Lerp(Color, EndColor ?? Color, t).Packed, t * TextureScale.X + TextureOffset.X);
        }
        list.Use(Texture ?? Texture.White, Look);
        ribbon.Draw(list, eye);
    }
}
