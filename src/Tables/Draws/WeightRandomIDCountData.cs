using GameFramework;

namespace Common.Util;

/// <summary>An amount of something to be drawn by weight.</summary>
public class WeightRandomIDCountData(int id, int count, int weight) : WeightRandomGenericData<IDCount>(new IDCount(id, count), weight)
{
    public WeightRandomIDCountData() : this(0, 0, 0)
    {
    }

    public WeightRandomIDCountData(int id, int weight) : this(id, 1, weight)
    {
    }
}
