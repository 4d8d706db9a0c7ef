using Zelk.Tables;

namespace Common.Util;

/// <summary>Draws ids by weight, and none too often in a row.</summary>
public sealed class WeightRandomRetryLimit(int maxContinueCount)
{
    private const string Fault = "WeightRandom.GetRandom Weight Random Error!!!";

    private readonly WeightRandomIDCount all = new();
    private int lastID;
    private int timesInARow;

    /// <summary>With the ids from 0, each as likely.</summary>
    public WeightRandomRetryLimit(int maxContinueCount, int maxCount) : this(maxContinueCount)
    {
        for (var id = 0; id < maxCount; id++)
            Add(id, 1);
    }

    public void Add(int id, int weight) => all.Add(id, weight);

    /// <exception cref="InvalidOperationException">Nothing can be drawn: all is used up, or there is nothing.</exception>
    public int GetRandom()
    {
        var isUsedUp = timesInARow >= maxContinueCount;
        var left = all.WeightSum;
        if (isUsedUp)
            foreach (var entry in all.DataList)
                left -= entry.data.id == lastID ? entry.weight : 0;
        if (left <= 0 || maxContinueCount < 1)
            throw new InvalidOperationException(Fault);

        // As likely as drawing again until another one comes, but sure to end.
        var draw = TableDataSystem.Host.Random(0, left);
        foreach (var entry in all.DataList)
        {
            if (isUsedUp && entry.data.id == lastID)
                continue;
            if (draw < entry.weight)
                return Keep(entry.data.id);
            draw -= entry.weight;
        }
        throw new InvalidOperationException(Fault);
    }

    private int Keep(int id)
    {
        timesInARow = id == lastID ? timesInARow + 1 : 1;
        return lastID = id;
    }
}
