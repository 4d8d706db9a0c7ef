namespace GameFramework;

/// <summary>Formulas of movement.</summary>
public static class MathUtil
{
    private const float NoLength = 0.00001f;

    /// <returns>The way's direction, of length 1; zero for one that leads nowhere.</returns>
    public static Vector3 Normalise(Vector3 way) => way.Length() > NoLength ? Vector3.Normalize(way) : Vector3.Zero;

    /// <summary>Of a throw that is at its height half-way and lands in time.</summary>
    /// <returns>Gravity and the speed upwards at the start.</returns>
    public static (float Gravity, float Speed) CalculateParabolaParam(float height, float time)
    {
        var gravity = height * 8 / time / time;
        return (gravity, gravity * 0.5f * time);
    }
}
