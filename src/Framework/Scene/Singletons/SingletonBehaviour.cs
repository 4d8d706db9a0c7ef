namespace GameFramework;

/// <summary>The base of a component that is placed in a scene once; the newest copy is the registered one.</summary>
public abstract class SingletonBehaviour<T> : Component where T : SingletonBehaviour<T>
{
    private static T? s_instance;
    private static int instance_count;

    public static T? instance => s_instance.OrNull();

    /// <summary>Runs when a copy registers.</summary>
    protected virtual void Init() { }

    protected override void OnCreated()
    {
        s_instance = (T)this;
        Init();
        instance_count++;
    }

    protected override void OnDestroyed()
    {
        if (--instance_count == 0) s_instance = null;
    }
}
