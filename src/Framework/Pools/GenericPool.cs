namespace GameFramework;

/// <summary>Hands out objects that are used and dropped often, and takes them back; the longest idle one goes out first.</summary>
public class GenericPool<T> where T : class
{
    private readonly Queue<T> pool = new();
    private readonly HashSet<T> allOutPoolInstance = [];

    /// <summary>Raised with an instance made because none was idle.</summary>
    public event Action<T>? OnCreateTemplate;

    public event Action<T>? Event_OutPool;

    public event Action<T>? Event_ReturnPool;

    /// <summary>How many are idle.</summary>
    public int Capacity => pool.Count;

    public IReadOnlyCollection<T> AllOutPoolInstance => allOutPoolInstance;

    public virtual T GetInstance()
    {
        T? instance;
        // Scenes may have taken idle instances along when they went.
        do pool.TryDequeue(out instance);
        while (instance is ILiving { IsDestroyed: true });
        if (instance == null)
        {
            instance = CreateInstance();
            OnCreateTemplate.Raise(instance);
        }
        allOutPoolInstance.Add(instance);
        Event_OutPool.Raise(instance);
        return instance;
    }

    public virtual T CreateInstance() => Activator.CreateInstance<T>();

    /// <summary>Takes an instance back. A second return is reported and changes nothing.</summary>
    public virtual void RecycleInstance(T instance)
    {
        if (!allOutPoolInstance.Remove(instance))
        {
            Debug.LogError("要回收的对象不属于当前池管理，可能是二次回收：" + instance);
            return;
        }
        Event_ReturnPool.Raise(instance);
        pool.Enqueue(instance);
    }

    public virtual void RecycleAllInstance()
    {
        foreach (var instance in allOutPoolInstance)
        {
            if (instance is ILiving { IsDestroyed: true }) continue;
            Park(instance);
            pool.Enqueue(instance);
        }
        allOutPoolInstance.Clear();
    }

    /// <summary>Makes instances ahead of need.</summary>
    public virtual void EnsureCapacity(int capacity)
    {
        while (pool.Count < capacity)
        {
            var instance = CreateInstance();
            Park(instance);
            pool.Enqueue(instance);
        }
    }

    /// <summary>Puts an instance away that is idle from now on.</summary>
    protected virtual void Park(T instance) { }

    protected T[] TakeIdle()
    {
        var idle = pool.ToArray();
        pool.Clear();
        return idle;
    }

    protected void ForgetOut() => allOutPoolInstance.Clear();
}
