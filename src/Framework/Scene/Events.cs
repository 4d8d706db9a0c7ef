namespace GameFramework;

/// <summary>Raises events. A listener that fails is logged and harms neither the others nor whoever raised the event.</summary>
public static class Events
{
    public static void Raise(this Action? raised) => raised.RaiseWith(0, static (listener, _) => listener());

    public static void Raise<T>(this Action<T>? raised, T argument) => raised.RaiseWith(argument, static (listener, argument) => listener(argument));

    public static void Raise<T1, T2>(this Action<T1, T2>? raised, T1 first, T2 second) =>
        raised.RaiseWith((first, second), static (listener, all) => listener(all.first, all.second));

    public static void Raise<T1, T2, T3>(this Action<T1, T2, T3>? raised, T1 first, T2 second, T3 third) =>
        raised.RaiseWith((first, second, third), static (listener, all) => listener(all.first, all.second, all.third));

    /// <summary>For events with a delegate type of their own. Allocates nothing as long as the call is a static function.</summary>
    public static void RaiseWith<TListener, TData>(this TListener? raised, TData data, Action<TListener, TData> call) where TListener : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(raised))
            try
            {
                call(listener, data);
            }
            catch (Exception exception)
            {
                Debug.LogError($"{listener.Method.DeclaringType?.Name}.{listener.Method.Name} failed: {exception}");
            }
    }
}
