namespace GameFramework;

/// <summary>An amount of something with its weight in a draw.</summary>
public sealed class IDWeightCount(int id, int weight, int count)
{
    public int id = id;
    public int weight = weight;
    public int count = count;

    public IDWeightCount() : this(0, 0, 0)
    {
    }
}
