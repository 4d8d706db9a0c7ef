using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Inputs;

/// <summary>Finds who handles an event and hands it over; panels that pass events on use it too.</summary>
public static class InputEvents
{
    private static readonly List<IInputHandler> Handlers = [];

    /// <summary>The nearest object, from the given one upwards, with a running component that handles the kind.</summary>
    public static SceneObject? FindHandler<T>(SceneObject? from) where T : class, IInputHandler
    {
        for (var at = from.OrNull(); at != null; at = at.Parent)
            foreach (var component in at.Components)
                if (component is T && component.IsRunning)
                    return at;
        return null;
    }

    /// <summary>Tells every running handler of the kind on the object itself.</summary>
    /// <returns>Whether there was one.</returns>
    public static bool Send<T, TData>(SceneObject? to, TData data, Action<T, TData> call) where T : class, IInputHandler
    {
        if (!to.IsAlive()) return false;
        // Handlers may change the object's components, and send events themselves.
        var first = Handlers.Count;
        foreach (var component in to.Components)
            if (component is T handler && component.IsRunning)
                Handlers.Add(handler);
        var count = Handlers.Count - first;
        for (var i = first; i < first + count; i++)
        {
            if (Handlers[i] is not Component { IsRunning: true }) continue;
            try
            {
                call((T)Handlers[i], data);
            }
            catch (Exception exception)
            {
                EngineLog.Error($"{Handlers[i].GetType().Name} on \"{to.Name}\" failed in {typeof(T).Name}", exception);
            }
        }
        Handlers.RemoveRange(first, count);
        return count > 0;
    }

    /// <summary>Sends to the nearest handler from the object upwards.</summary>
    /// <returns>The object that handled it.</returns>
    public static SceneObject? SendUp<T, TData>(SceneObject? from, TData data, Action<T, TData> call) where T : class, IInputHandler
    {
        var handler = FindHandler<T>(from);
        Send(handler, data, call);
        return handler;
    }
}
