namespace GameFramework;

/// <summary>Formulas of movement.</summary>
public static class MathUtil
{
    /// <summary>Of a throw that is at its height half-way and lands in time.</summary>
    /// <returns>Gravity and the speed upwards at the start.</returns>
    public static (float Gravity, float Speed) CalculateParabolaParam(float height, float time)
    {
        var gravity = height * 8 / time / time;
        return (gravity, gravity * 0.5f * time);
    }
}
