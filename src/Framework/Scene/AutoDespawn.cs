namespace GameFramework;

/// <summary>Returns its object to the pool of its name some time after it was activated.</summary>
public sealed class AutoDespawn : Component
{
    private float left;

    /// <summary>Seconds.</summary>
    [Authored] public float DespawnTime { get; set; } = 2;

    /// <summary>Counts anew from here.</summary>
    public void SetDespawnTime(float value) => DespawnTime = left = value;

    protected override void OnEnabled() => left = DespawnTime;

    protected override void OnUpdate()
    {
        if (left <= 0) return;
        left -= Updater.delta;
        if (left <= 0) GameLogic.RecycleInstance(SceneObject);
    }
}
