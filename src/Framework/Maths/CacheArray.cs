using System.Buffers;

namespace GameFramework;

/// <summary>
/// A growing array whose storage is rented and given back. Workers may share its entries while its owner waits for them: nothing is
/// locked, since they read them by the hundred thousand.
/// </summary>
public sealed class CacheArray<T> : IList<T>
{
    private T[] _items = [];
    private int _size;

    private CacheArray() { }

    public int Count => _size;

    public bool IsReadOnly => false;

    public T this[int index]
    {
        get => _items[index];
        set => _items[index] = value;
    }

    /// <param name="currentSize">The count; the entries hold the default value.</param>
    /// <param name="cacheSize">Room to begin with.</param>
    public static CacheArray<T> Acquire(int currentSize, int cacheSize) =>
        new() { _items = Rent(Math.Max(currentSize, cacheSize)), _size = currentSize };

    /// <summary>Sets the count; new entries hold the default value.</summary>
    public void Resize(int capacity)
    {
        if (capacity < _size) Array.Clear(_items, capacity, _size - capacity);
        else EnsureRoom(capacity);
        _size = capacity;
    }

    public void Add(T item) => Insert(_size, item);

    public void Insert(int index, T item)
    {
        EnsureRoom(_size + 1);
        Array.Copy(_items, index, _items, index + 1, _size - index);
        _items[index] = item;
        _size++;
    }

    public void RemoveAt(int index)
    {
        _size--;
        Array.Copy(_items, index + 1, _items, index, _size - index);
        _items[_size] = default!;
    }

    public bool Remove(T item)
    {
        var index = IndexOf(item);
        if (index < 0) return false;
        RemoveAt(index);
        return true;
    }

    public int IndexOf(T item) => Array.IndexOf(_items, item, 0, _size);

    public bool Contains(T item) => IndexOf(item) >= 0;

    public void CopyTo(T[] array, int arrayIndex) => Array.Copy(_items, 0, array, arrayIndex, _size);

    public void Clear()
    {
        if (_size == 0) return;
        ArrayPool<T>.Shared.Return(_items, clearArray: true);
        _items = [];
        _size = 0;
    }

    public IEnumerator<T> GetEnumerator() => throw new NotSupportedException("Not Supported Enumerator");

    System.Collections.IEnumerator System.Collections.IEnumerable.GetEnumerator() => GetEnumerator();

    private void EnsureRoom(int length)
    {
        if (length <= _items.Length) return;
        var larger = Rent(length);
        Array.Copy(_items, larger, _size);
        if (_items.Length > 0) ArrayPool<T>.Shared.Return(_items, clearArray: true);
        _items = larger;
    }

    // Others may have given blocks back without clearing them.
    private static T[] Rent(int length)
    {
        var block = ArrayPool<T>.Shared.Rent(length);
        Array.Clear(block);
        return block;
    }
}
