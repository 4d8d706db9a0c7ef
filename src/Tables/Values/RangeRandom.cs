using Zelk.Tables;

namespace GameFramework;

/// <summary>A range to draw a number from, both ends included.</summary>
public sealed class RangeRandom
{
    public float min;
    public float max;

    public float GetValue() => TableDataSystem.Host.Random(min, max);
}
