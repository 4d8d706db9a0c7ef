namespace GameFramework;

/// <summary>A range of values with its weight in a draw.</summary>
public sealed class RangeWeight
{
    public RangeRandom range = null!;
    public int weight;

    public RangeWeight()
    {
    }

    public RangeWeight(float min, float max, int weight)
    {
        range = new RangeRandom { min = min, max = max };
        this.weight = weight;
    }
}
