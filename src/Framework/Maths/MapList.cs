namespace GameFramework;

/// <summary>Values in the order they were added, also found by key.</summary>
public sealed class MapList<TKey, TValue> where TKey : notnull
{
    private readonly List<TValue> _list = [];
    private readonly Dictionary<TKey, TValue> _dict = [];

    /// <exception cref="ArgumentException">The key is there already; nothing changes.</exception>
    public void Add(TKey key, TValue value)
    {
        _dict.Add(key, value);
        _list.Add(value);
    }

    /// <summary>Replaces the key's value in its place.</summary>
    public void Modify(TKey key, TValue value)
    {
        _list[_list.IndexOf(_dict[key])] = value;
        _dict[key] = value;
    }

    public void Remove(TKey key)
    {
        _list.RemoveAt(_list.IndexOf(_dict[key]));
        _dict.Remove(key);
    }

    /// <summary>The container's own list, not a copy.</summary>
    public List<TValue> GetList() => _list;

    /// <summary>The container's own map, not a copy.</summary>
    public Dictionary<TKey, TValue> GetDict() => _dict;

    public bool TryGetValue(TKey key, [System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out TValue value) => _dict.TryGetValue(key, out value);

    public bool ContainsKey(TKey key) => _dict.ContainsKey(key);
}
