namespace GameFramework;

/// <summary>What pools of scene objects and of components share: idle clones of a template wait, inactive, under a container.</summary>
public abstract class ScenePool<T> : GenericPool<T> where T : class
{
    private protected ScenePool(T template, SceneObject source, Transform? parent, Transform? spawnContainer)
    {
        Template = template;
        PoolContainer = new SceneObject(source.Name).Transform;
        if (parent != null) PoolContainer.SetParent(parent);
        SpawnContainer = spawnContainer ?? PoolContainer;
    }

    public T Template { get; set; }

    /// <summary>Idle instances wait here.</summary>
    public Transform PoolContainer { get; set; }

    /// <summary>Instances go here when they are handed out.</summary>
    public Transform SpawnContainer { get; set; }

    public override T GetInstance()
    {
        var instance = base.GetInstance();
        var shown = ObjectOf(instance);
        shown.Transform.SetParent(SpawnContainer);
        Prepare(shown);
        shown.SetActive(true);
        return instance;
    }

    public override void RecycleInstance(T instance)
    {
        if (instance is ILiving { IsDestroyed: true })
        {
            base.RecycleInstance(instance);
            return;
        }
        Park(instance);
        base.RecycleInstance(instance);
    }

    /// <summary>Takes all back, then destroys them. The container stays.</summary>
    public void RecycleAllInstanceAndDestroy()
    {
        RecycleAllInstance();
        foreach (var instance in TakeIdle())
            if (ObjectOf(instance).IsAlive())
                ObjectOf(instance).Destroy();
    }

    /// <summary>Forgets every instance and leaves it as it is.</summary>
    public void RecycleAllInstanceClear()
    {
        ForgetOut();
        TakeIdle();
    }

    protected override void Park(T instance)
    {
        var parked = ObjectOf(instance);
        parked.SetActive(false);
        parked.Transform.SetParent(PoolContainer);
    }

    private protected abstract SceneObject ObjectOf(T instance);

    private protected virtual void Prepare(SceneObject instance) { }
}
