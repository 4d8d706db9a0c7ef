using System.Numerics;
using Zelk.Graphics;
using Zelk.Maths;

namespace Zelk.Canvases;

/// <summary>The ways a filled image grows, and what its origin means.</summary>
public enum FillMethod
{
    /// <summary>From the left (0) or right (1).</summary>
    Horizontal,

    /// <summary>From the bottom (0) or top (1).</summary>
    Vertical,

    /// <summary>About a corner: lower left (0), upper left, upper right, lower right (3).</summary>
    Radial90,

    /// <summary>About the middle of a side: bottom (0), left, top, right (3).</summary>
    Radial180,

    /// <summary>About the middle, beginning at the bottom (0), right, top or left (3).</summary>
    Radial360,
}

/// <summary>The part of a rectangle that a progress picture shows.</summary>
internal static class FillShape
{
    public static void Build(GraphicMesh mesh, Rect place, Rect tex, uint color, FillMethod method, int origin, bool clockwise, float amount)
    {
        if (amount <= 0) return;
        if (amount >= 1)
        {
            mesh.AddQuad(place, tex, color);
            return;
        }
        if (method is FillMethod.Horizontal or FillMethod.Vertical)
        {
            var share = Straight(new(0, 0, 1, 1), method, origin, amount);
            mesh.AddQuad(
                new(place.Min + share.Min * place.Size, share.Size * place.Size),
                new(tex.Min + new Vector2(share.Min.X, 1 - share.Max.Y) * tex.Size, share.Size * tex.Size), color);
            return;
        }

        // Shares of the rectangle, y up. Angles count from the right, counter-clockwise.
        var (center, start, sweep) = method switch
        {
            FillMethod.Radial90 => (origin switch { 0 => new Vector2(0, 0), 1 => new(0, 1), 2 => new(1, 1), _ => new(1, 0) }, origin * -90f, 90f),
            FillMethod.Radial180 => (origin switch { 0 => new Vector2(0.5f, 0), 1 => new(0, 0.5f), 2 => new(0.5f, 1), _ => new(1, 0.5f) }, origin * -90f, 180f),
            _ => (new Vector2(0.5f), origin * 90f - 90f, 360f),
        };
        if (clockwise && method != FillMethod.Radial360) start += sweep;
        var turn = clockwise ? -sweep * amount : sweep * amount;

        // No step is so wide that it passes two corners.
        const int Steps = 8;
        var last = Edge(center, start);
        for (var i = 1; i <= Steps; i++)
        {
            var next = Edge(center, start + turn * i / Steps);
            if (Corner(last, next) is { } corner)
            {
                AddTriangle(center, last, corner);
                last = corner;
            }
            AddTriangle(center, last, next);
            last = next;
        }

        void AddTriangle(Vector2 a, Vector2 b, Vector2 c) => mesh.AddQuad(At(a), At(b), At(c), At(c));

        Vertex At(Vector2 share) => new(new(place.Min + share * place.Size, 0), tex.Min + new Vector2(share.X, 1 - share.Y) * tex.Size, color);
    }

    /// <summary>The part of a rectangle that a horizontal or vertical fill shows.</summary>
    public static Rect Straight(Rect place, FillMethod method, int origin, float amount)
    {
        var size = place.Size * (method == FillMethod.Horizontal ? new Vector2(amount, 1) : new Vector2(1, amount));
        return new(origin == 0 ? place.Min : place.Max - size, size);
    }

    // Where a ray from the centre leaves the unit square.
    private static Vector2 Edge(Vector2 center, float degrees)
    {
        var (sin, cos) = MathF.SinCos(Angles.ToRadians(degrees));
        var length = float.MaxValue;
        if (MathF.Abs(cos) > 1e-5f) length = Math.Min(length, ((cos > 0 ? 1 : 0) - center.X) / cos);
        if (MathF.Abs(sin) > 1e-5f) length = Math.Min(length, ((sin > 0 ? 1 : 0) - center.Y) / sin);
        return Vector2.Clamp(center + new Vector2(cos, sin) * length, Vector2.Zero, Vector2.One);
    }

    // The corner between two points on different sides of the unit square.
    private static Vector2? Corner(Vector2 a, Vector2 b)
    {
        static bool OnSide(float value) => value is < 1e-4f or > 1 - 1e-4f;
        if (MathF.Abs(a.X - b.X) < 1e-4f || MathF.Abs(a.Y - b.Y) < 1e-4f) return null;
        var corner = new Vector2(OnSide(a.X) ? a.X : b.X, OnSide(a.Y) ? a.Y : b.Y);
        return OnSide(corner.X) && OnSide(corner.Y) ? corner : null;
    }
}
