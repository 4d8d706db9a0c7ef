namespace GameFramework;

/// <summary>The base of a plain object of which there is one, made at its first use.</summary>
public abstract class Singleton<T> where T : class
{
    private static T? s_instance;

    protected Singleton() => init();

    public static T instance => s_instance ??= (T)Activator.CreateInstance(typeof(T), nonPublic: true)!;

    /// <summary>Runs once, while the instance is made.</summary>
    protected virtual void init() { }
}
