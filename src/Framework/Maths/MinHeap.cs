namespace GameFramework;

/// <summary>Gives back the smallest of its items first. It works in place and keeps its room when cleared.</summary>
public sealed class MinHeap<T>(int capacity) where T : IComparable<T>
{
    private readonly List<T> _data = new(capacity);

    public int Count => _data.Count;

    public void Enqueue(T item)
    {
        _data.Add(item);
        var child = _data.Count - 1;
        while (child > 0)
        {
            var parent = (child - 1) / 2;
            if (_data[child].CompareTo(_data[parent]) >= 0) break;
            Swap(ref child, parent);
        }
    }

    public T Dequeue()
    {
        var smallest = Peek();
        _data[0] = _data[^1];
        _data.RemoveAt(_data.Count - 1);
        var parent = 0;
        for (var child = 1; child < _data.Count; child = 2 * parent + 1)
        {
            if (child + 1 < _data.Count && _data[child + 1].CompareTo(_data[child]) < 0) child++;
            if (_data[parent].CompareTo(_data[child]) <= 0) break;
            Swap(ref parent, child);
        }
        return smallest;
    }

    public T Peek() => _data.Count > 0 ? _data[0] : throw new InvalidOperationException("Heap Empty");

    public void Clear() => _data.Clear();

    /// <summary>The items in the heap's own order, which is not sorted.</summary>
    public T[] ToArray() => [.. _data];

    /// <summary>The heap's own list, not a copy.</summary>
    public List<T> ToList() => _data;

    private void Swap(ref int from, int to)
    {
        (_data[from], _data[to]) = (_data[to], _data[from]);
        from = to;
    }
}
