namespace Common.Util;

/// <summary>Functions in the order they were registered. What changes during a run counts from the next one; nothing is copied unless it does.</summary>
internal sealed class CallList<T> where T : Delegate
{
    private List<T> calls = [];
    private List<T>? changed;
    private int runs;

    public void Add(T call) => Writable().Add(call);

    /// <summary>Takes back the newest registration equal to the function.</summary>
    public void Remove(T call)
    {
        var index = (changed ?? calls).LastIndexOf(call);
        if (index >= 0) Writable().RemoveAt(index);
    }

    /// <summary>The functions to call now; each run is closed with <see cref="End"/>.</summary>
    public ReadOnlySpan<T> Begin()
    {
        runs++;
        return System.Runtime.InteropServices.CollectionsMarshal.AsSpan(calls);
    }

    public void End()
    {
        if (--runs > 0 || changed == null) return;
        calls = changed;
        changed = null;
    }

    private List<T> Writable() => runs == 0 ? calls : changed ??= [.. calls];
}
