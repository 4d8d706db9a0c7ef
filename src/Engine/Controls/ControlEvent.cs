using Zelk.Frames;

namespace Zelk.Controls;

/// <summary>
/// Listeners of a control, called in the order they were added. They may add and remove listeners meanwhile, and one that fails stops no
/// other. Two controls may share one.
/// </summary>
public sealed class ControlEvent<T>
{
    private Action<T>? listeners;

    public void AddListener(Action<T> listener) => listeners += listener;

    public void RemoveListener(Action<T> listener) => listeners -= listener;

    public void RemoveAllListeners() => listeners = null;

    public void Invoke(T value)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(value);
            }
            catch (Exception exception)
            {
                EngineLog.Error($"A listener in {listener.Method.DeclaringType?.Name} failed", exception);
            }
        }
    }
}

/// <summary>Listeners that need no value.</summary>
public sealed class ControlEvent
{
    private Action? listeners;

    public void AddListener(Action listener) => listeners += listener;

    public void RemoveListener(Action listener) => listeners -= listener;

    public void RemoveAllListeners() => listeners = null;

    public void Invoke()
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener();
            }
            catch (Exception exception)
            {
                EngineLog.Error($"A listener in {listener.Method.DeclaringType?.Name} failed", exception);
            }
        }
    }
}
