namespace Zelk.Tables;

/// <summary>Attributes by id, each one record that holds the sum of what was added.</summary>
public sealed class Attributes : IEnumerable<AttributeData>
{
    private readonly Dictionary<int, AttributeData> entries = [];

    public AttributeData? this[int id] => entries.GetValueOrDefault(id);

    /// <returns>0 without such an attribute.</returns>
    public long ValueOf(int id) => entries.TryGetValue(id, out var entry) ? entry.value : 0;

    public long BattlePower
    {
        get
        {
            long sum = 0;
            foreach (var entry in entries.Values)
                sum += entry.battlePower;
            return sum;
        }
    }

    public void Clear() => entries.Clear();

    /// <summary>Adds to the attribute, or starts it. The record for 0 is none.</summary>
    public void Add(int id, long value)
    {
        if (entries.TryGetValue(id, out var entry)) entry.Value += value;
        else if (AttributeData.GetOne(id, value) is { } added) entries[id] = added;
    }

    public void Add(IEnumerable<AttributeData> others)
    {
        foreach (var other in others)
            Add(other.id, other.value);
    }

    /// <summary>Puts a record in the place of the one with its id.</summary>
    public void Set(AttributeData? data)
    {
        if (data != null) entries[data.id] = data;
    }

    public Dictionary<int, AttributeData>.ValueCollection.Enumerator GetEnumerator() => entries.Values.GetEnumerator();

    IEnumerator<AttributeData> IEnumerable<AttributeData>.GetEnumerator() => GetEnumerator();

    System.Collections.IEnumerator System.Collections.IEnumerable.GetEnumerator() => GetEnumerator();
}
