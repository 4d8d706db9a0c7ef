using System.Numerics;

namespace Zelk.Physics.Plane;

/// <summary>A circle, or a box that may be turned, on the x-y plane.</summary>
/// <param name="Center">Its middle in the world.</param>
/// <param name="Right">From the middle to the right side; zero for circles.</param>
/// <param name="Up">From the middle to the upper side; zero for circles.</param>
/// <param name="Radius">Of the circle, or of the circle around the box.</param>
internal readonly record struct PlaneShape(Vector2 Center, Vector2 Right, Vector2 Up, float Radius)
{
    public bool IsCircle => Right == default && Up == default;

    public bool Touches(in PlaneShape other)
    {
        var between = other.Center - Center;
        var reach = Radius + other.Radius;
        if (between.LengthSquared() > reach * reach) return false;
        if (IsCircle) return other.IsCircle || other.WayOutOf(Center, Radius) != default;
        if (other.IsCircle) return WayOutOf(other.Center, other.Radius) != default;
        return !IsParted(other, between, Right) && !IsParted(other, between, Up) && !IsParted(other, between, other.Right) && !IsParted(other, between, other.Up);
    }

    /// <summary>The shortest move that takes a circle out of this shape; zero when they are apart.</summary>
    public Vector2 WayOutOf(Vector2 center, float radius)
    {
        var between = center - Center;
        if (IsCircle) return Out(between, radius + Radius);
        var (width, height) = (Right.Length(), Up.Length());
        if (width <= 0 || height <= 0) return default;
        var (right, up) = (Right / width, Up / height);
        var (x, y) = (Vector2.Dot(between, right), Vector2.Dot(between, up));
        var nearest = right * Math.Clamp(x, -width, width) + up * Math.Clamp(y, -height, height);
        if (nearest != between && (MathF.Abs(x) > width || MathF.Abs(y) > height)) return Out(between - nearest, radius);
        // The middle lies inside: out through the nearest side.
        var (toSide, toEnd) = (width - MathF.Abs(x), height - MathF.Abs(y));
        return toSide < toEnd ? right * MathF.CopySign(toSide + radius, x) : up * MathF.CopySign(toEnd + radius, y);
    }

    private static Vector2 Out(Vector2 way, float reach)
    {
        var length = way.Length();
        if (length > reach) return default;
        return length < 1e-5f ? new(0, reach) : way * ((reach - length + 1e-6f) / length);
    }

    private bool IsParted(in PlaneShape other, Vector2 between, Vector2 axis) =>
        MathF.Abs(Vector2.Dot(between, axis)) > MathF.Abs(Vector2.Dot(Right, axis)) + MathF.Abs(Vector2.Dot(Up, axis))
        + MathF.Abs(Vector2.Dot(other.Right, axis)) + MathF.Abs(Vector2.Dot(other.Up, axis));
}
