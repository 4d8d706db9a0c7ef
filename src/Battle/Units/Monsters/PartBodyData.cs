namespace GameFramework;


/// <summary>How many part bodies of a kind a unit may have at once.</summary>
public sealed class PartBodyData(int id, int maxcount)
{
    public int ID { get; } = id;

    public int alivecount { get; private set; }

    public int maxcount { get; } = maxcount;

    public bool CanAdd() => alivecount < maxcount;

    public void Add() => alivecount++;

    public void Remove() => alivecount--;
}
