namespace Common.Util;

/// <summary>Draws amounts of things, such as what a monster drops.</summary>
public class WeightRandomIDCount : WeightRandom<WeightRandomIDCountData>
{
    public void Add(int id, int weight) => Add(new WeightRandomIDCountData(id, weight));

    public void Add(int id, int count, int weight) => Add(new WeightRandomIDCountData(id, count, weight));

    public int GetID() => GetResult().data.id;
}
