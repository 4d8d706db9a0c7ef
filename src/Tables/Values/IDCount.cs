namespace GameFramework;

/// <summary>An amount of something, usually of an item: a cost, a reward or a drop.</summary>
public sealed class IDCount(int id, int count)
{
    public int id = id;
    public int count = count;

    public IDCount() : this(0, 0)
    {
    }
}
