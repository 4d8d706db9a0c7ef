namespace GameFramework;

/// <summary>How often something may happen: a number drawn anew each time it is asked for.</summary>
public struct ValueRange
{
    public int Count { get; private set; }

    public int Min { get; private set; }

    public int Max { get; private set; }

    public readonly bool Enable => Count > 0;

    public readonly int Value => Count < 1 ? 0 : GameLogic.Random(Min, Math.Max(Max, Min) + 1);

    public void UpdateCount(int value) => Count += value;

    public void UpdateMin(int value) => Min += value;

    public void UpdateMax(int value) => Max += value;
}
