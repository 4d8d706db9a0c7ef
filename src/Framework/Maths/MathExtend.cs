namespace GameFramework;

/// <summary>Small number functions the rules of the game are written in.</summary>
public static class MathExtend
{
    /// <summary>Rounds away from zero.</summary>
    public static int CeilBig(float value) => (int)(value > 0 ? MathF.Ceiling(value) : -MathF.Ceiling(-value));

    /// <returns>1 above 0, else -1.</returns>
    public static int GetSymbol(float value) => value > 0 ? 1 : -1;

    public static float Sin(float angle) => MathF.Sin(angle * 3.1415927f / 180f);

    public static float Cos(float angle) => MathF.Cos(angle * 3.1415927f / 180f);

    /// <summary>Never fails: the smallest value stays as it is.</summary>
    public static long Abs(long value) => value < 0 ? unchecked(-value) : value;
}
