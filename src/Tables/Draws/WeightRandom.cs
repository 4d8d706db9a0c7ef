using Zelk.Tables;

namespace Common.Util;

/// <summary>Draws one of its entries, each as likely as its weight.</summary>
public class WeightRandom<T> where T : WeightRandomData, new()
{
    private readonly List<T> dataList = [];

    public int WeightSum { get; private set; }

    public IReadOnlyList<T> DataList => dataList;

    /// <summary>The chance that there is a draw at all; tested by <see cref="DoProbCheck"/> alone.</summary>
    public float Prob { get; private set; } = 1f;

    public void SetProb(float prob) => Prob = prob;

    public void Add(int weight) => Add(new T { weight = weight });

    public void Add(T t)
    {
        t.index = dataList.Count;
        dataList.Add(t);
        WeightSum += t.weight;
        foreach (var entry in dataList)
            entry.Prob = (float)entry.weight / WeightSum;
    }

    public bool DoProbCheck() => TableDataSystem.Host.Random(0f, 1f) <= Prob;

    public T GetResult() => GetResult(TableDataSystem.Host.Random(0, WeightSum));

    /// <param name="weightThreshold">Names an entry by its place in the total weight.</param>
    public T GetResult(int weightThreshold)
    {
        foreach (var entry in dataList)
        {
            if (weightThreshold < entry.weight)
                return entry;
            weightThreshold -= entry.weight;
        }
        throw new InvalidOperationException($"WeightRandom<{GetType().FullName}>.GetRandom Weight Random Error!!!");
    }
}
