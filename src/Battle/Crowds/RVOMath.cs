namespace GameFramework;

/// <summary>Sums on the ground plane.</summary>
public static class RVOMath
{
    public const float RVO_EPSILON = 0.00001f;

    public static float det(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    public static float absSq(Vector2 vector) => vector.LengthSquared();

    public static float sqr(float value) => value * value;

    /// <returns>Above 0 when c lies to the left of the line from a to b.</returns>
    public static float leftOf(Vector2 a, Vector2 b, Vector2 c) => det(a - c, b - a);

    public static float distSqPointLineSegment(Vector2 a, Vector2 b, Vector2 point)
    {
        var way = b - a;
        var share = way == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(point - a, way) / absSq(way), 0, 1);
        return absSq(point - (a + share * way));
    }

    public static float distSqSegments(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        if (leftOf(a, b, c) * leftOf(a, b, d) < 0 && leftOf(c, d, a) * leftOf(c, d, b) < 0) return 0;
        return MathF.Min(
            MathF.Min(distSqPointLineSegment(a, b, c), distSqPointLineSegment(a, b, d)),
            MathF.Min(distSqPointLineSegment(c, d, a), distSqPointLineSegment(c, d, b)));
    }

    /// <returns>The vector at length 1; nothing for one that is too short to have a direction.</returns>
    public static Vector2 normalize(Vector2 vector) => vector.Length() > RVO_EPSILON ? Vector2.Normalize(vector) : Vector2.Zero;
}
