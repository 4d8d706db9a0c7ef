namespace GameFramework;

/// <summary>The base of a component that makes itself at its first use and outlives scenes until it is released.</summary>
public abstract class SingletonBehaviourAutoCreateNoDestroy<T> : Component where T : SingletonBehaviourAutoCreateNoDestroy<T>, new()
{
    private static T? s_instance;

    public static T? instance
    {
        get
        {
            if (!s_instance.IsAlive()) CreateInstance();
            return s_instance.OrNull();
        }
    }

    public static void CreateInstance()
    {
        if (s_instance.IsAlive()) return;
        var host = SingletonSceneObject.getObject(typeof(T).Name);
        host.Persist();
        var found = All<T>.Running.ToArray();
        if (found.Length == 0) host.AddComponent<T>();
        // Copies that never registered can't tell which of them counts.
        if (found.Length > 1)
            foreach (var copy in found)
                copy.Destroy();
    }

    public static void ReleaseInstance()
    {
        if (!s_instance.IsAlive()) return;
        s_instance.onRelease();
        s_instance.Destroy();
        s_instance = null;
    }

    /// <summary>Runs when the one copy registers.</summary>
    protected virtual void Init() { }

    /// <summary>Runs just before the copy is released.</summary>
    protected virtual void onRelease() { }

    protected override void OnCreated()
    {
        if (s_instance.IsAlive())
        {
            Destroy();
            return;
        }
        SceneObject.Persist();
        s_instance = (T)this;
        Init();
    }
}
