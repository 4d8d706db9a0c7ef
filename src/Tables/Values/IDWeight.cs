namespace GameFramework;

/// <summary>An id with its weight in a draw.</summary>
public sealed class IDWeight(int id, int weight)
{
    public int id = id;
    public int weight = weight;

    public IDWeight() : this(0, 0)
    {
    }
}
