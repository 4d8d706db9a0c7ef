namespace GameFramework;

/// <summary>
/// Hands out the effects of battles from pools, one for each name. An effect returns by itself when its time is over, or stays until its
/// owner returns it; one that is destroyed along with what it hangs on is forgotten.
/// </summary>
public static partial class VFXSystem
{
    private const float DefaultLifeTime = 1;

    private static readonly Dictionary<string, (SceneObjectPool Pool, float LifeTime)> vfxPoolDic = [];
    private static readonly Dictionary<SceneObject, (SceneObjectPool Pool, int Timer)> usingVFX = [];
    private static readonly List<SceneObject> tempList = [];

    static VFXSystem() => Statics.Register(typeof(VFXSystem), () =>
    {
        vfxPoolDic.Clear();
        usingVFX.Clear();
        doorOpenedVFX = null;
        foreach (var effects in new[] { dizzyEffectDict, bleedEffectDict, invincibleEffectDict })
            effects.Clear();
    });

    /// <param name="vfxName">The effect's template.</param>
    /// <param name="autoRecycle">Whether it returns by itself at the end of its time.</param>
    /// <returns>A running effect; none when there is no such template.</returns>
    public static SceneObject? GetVFXInstance(string vfxName, bool autoRecycle)
    {
        // A pool goes with the scene it parks its effects in.
        if ((!vfxPoolDic.TryGetValue(vfxName, out var kind) || !kind.Pool.PoolContainer.IsAlive()) && !TryMakePool(vfxName, out kind)) return null;
        var instance = kind.Pool.GetInstance();
        usingVFX[instance] = (kind.Pool, autoRecycle ? TimerSystem.StartTimerWithTimeInterval(kind.LifeTime, VFXEndCallback, instance) : 0);
        return instance;
    }

    /// <summary>Returns an effect to its pool; none, or one that has returned already, is ignored.</summary>
    public static void RecycleVFXInstance(SceneObject? instance)
    {
        if (instance is null || !usingVFX.Remove(instance, out var use)) return;
        TimerSystem.Close(use.Timer);
        use.Pool.RecycleInstance(instance);
    }

    /// <summary>Returns every effect that would return by itself.</summary>
    public static void ClearAllAutoRecycleVFX()
    {
        foreach (var (instance, use) in usingVFX)
            if (use.Timer != 0)
                tempList.Add(instance);
        foreach (var instance in tempList)
            RecycleVFXInstance(instance);
        tempList.Clear();
    }

    private static bool TryMakePool(string vfxName, out (SceneObjectPool Pool, float LifeTime) kind)
    {
        kind = default;
        if (AssetSystem.Load<SceneObject>(vfxName) is not { } template) return false;
        var pool = new SceneObjectPool(template, GameNode.PoolRoot);
        // Only what is shown knows which of its systems run.
        var first = pool.GetInstance();
        var lifeTime = VFXUtil.GetLifeTime(first);
        pool.RecycleInstance(first);
        kind = vfxPoolDic[vfxName] = (pool, lifeTime > 0 ? lifeTime : DefaultLifeTime);
        return true;
    }

    private static void VFXEndCallback(object? param) => RecycleVFXInstance((SceneObject?)param);
}
