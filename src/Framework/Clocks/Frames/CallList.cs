using System.Runtime.InteropServices;

namespace Common.Util;

/// <summary>Functions in the order they were registered. What changes during a run counts from the next one.</summary>
internal sealed class CallList<T> where T : Delegate
{
    private List<T> functions = [];
    private List<T> next = [];
    private bool isChanged;
    private int runs;

    public void Add(T function) => Writable().Add(function);

    /// <summary>Takes back the newest registration equal to the function.</summary>
    public void Remove(T function)
    {
        var index = (isChanged ? next : functions).LastIndexOf(function);
        if (index >= 0) Writable().RemoveAt(index);
    }

    /// <summary>Calls every function; one that fails is logged and stops no other.</summary>
    public void Run(float delta, Action<T, float> call)
    {
        runs++;
        foreach (var function in CollectionsMarshal.AsSpan(functions))
        {
            try
            {
                call(function, delta);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
        if (--runs > 0 || !isChanged) return;
        (functions, next, isChanged) = (next, functions, false);
        next.Clear();
    }

    private List<T> Writable()
    {
        if (runs == 0) return functions;
        if (isChanged) return next;
        isChanged = true;
        next.AddRange(functions);
        return next;
    }
}
