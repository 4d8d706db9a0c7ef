namespace GameFramework;

/// <summary>Sums on the ground plane.</summary>
public static class RVOMath
{
    public const float RVO_EPSILON = 0.00001f;

    public static float det(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    public static float absSq(Vector2 vector) => vector.LengthSquared();

    public static float sqr(float value) => value * value;

    /// <returns>The vector at length 1; nothing for one that is too short to have a direction.</returns>
    public static Vector2 normalize(Vector2 vector) => vector.Length() > RVO_EPSILON ? Vector2.Normalize(vector) : Vector2.Zero;
}
