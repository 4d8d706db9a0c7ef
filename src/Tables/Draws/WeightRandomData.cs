namespace Common.Util;

/// <summary>An entry of a weighted draw.</summary>
public abstract class WeightRandomData(int weight)
{
    /// <summary>An entry of weight 0 is never drawn.</summary>
    public int weight = weight;

    /// <summary>The place in the picker's list.</summary>
    public int index;

    protected WeightRandomData() : this(0)
    {
    }

    /// <summary>The entry's share of the picker's total weight.</summary>
    public float Prob { get; set; }
}
