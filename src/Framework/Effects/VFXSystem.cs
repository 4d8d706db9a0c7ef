using Zelk.Graphics;
using Zelk.Graphics.Particles;

namespace GameFramework;

/// <summary>
/// Hands out the effects of battles from pools, one for each name. An effect returns by itself when its time is over, or stays until its
/// owner returns it; one that is destroyed along with what it hangs on is forgotten.
/// </summary>
public static partial class VFXSystem
{
    private const float DefaultLifeTime = 1;

    private static readonly Dictionary<Kind, (SceneObjectPool Pool, float LifeTime)> vfxPoolDic = [];
    private static readonly Dictionary<SceneObject, (SceneObjectPool Pool, int Timer)> usingVFX = [];
    private static readonly List<SceneObject> tempList = [];

    /// <summary>An effect and what it differs in from its template. Each has a pool of its own, so that no effect comes back changed.</summary>
    private readonly record struct Kind(string Name, string SortingLayer = "", int SortingOrder = -1, float Duration = -1);

    static VFXSystem() => Statics.Register(typeof(VFXSystem), () =>
    {
        vfxPoolDic.Clear();
        usingVFX.Clear();
        doorOpenedVFX = null;
        foreach (var effects in new[] { dizzyEffectDict, bleedEffectDict, invincibleEffectDict })
            effects.Clear();
    });

    /// <summary>Gets an effect ready before it is first shown.</summary>
    /// <param name="vfxName">The effect's template.</param>
    /// <param name="setTime">Seconds that it lasts if it has no particles to tell.</param>
    public static void InitializeVFX(string vfxName, float setTime) => TryMakePool(new(vfxName), setTime, out _);

    /// <param name="vfxName">The effect's template.</param>
    /// <param name="autoRecycle">Whether it returns by itself at the end of its time.</param>
    /// <param name="sortingLayer">A layer to draw it on; empty for its own.</param>
    /// <param name="sortingOrder">Lifts it above its own order; -1 leaves it there.</param>
    /// <param name="duration">Seconds in which its particles come, once; -1 for its own.</param>
    /// <returns>A running effect; none when there is no such template.</returns>
    public static SceneObject? GetVFXInstance(string vfxName, bool autoRecycle, string sortingLayer = "", int sortingOrder = -1, float duration = -1)
    {
        var kind = new Kind(vfxName, sortingLayer, sortingOrder, duration);
        // A pool goes with the scene it parks its effects in.
        if ((!vfxPoolDic.TryGetValue(kind, out var source) || !source.Pool.PoolContainer.IsAlive()) && !TryMakePool(kind, DefaultLifeTime, out source)) return null;
        var instance = source.Pool.GetInstance();
        usingVFX[instance] = (source.Pool, autoRecycle ? TimerSystem.StartTimerWithTimeInterval(source.LifeTime, VFXEndCallback, instance) : 0);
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

    private static bool TryMakePool(Kind kind, float setTime, out (SceneObjectPool Pool, float LifeTime) source)
    {
        source = default;
        if (AssetSystem.Load<SceneObject>(kind.Name) is not { } template) return false;
        var pool = new SceneObjectPool(template, GameNode.PoolRoot);
        if (kind != new Kind(kind.Name)) pool.OnCreateTemplate += made => Change(made, kind);
        // Only what is shown knows which of its systems run.
        var first = pool.GetInstance();
        var lifeTime = VFXUtil.GetLifeTime(first);
        pool.RecycleInstance(first);
        source = vfxPoolDic[kind] = (pool, lifeTime > 0 ? lifeTime : setTime);
        return true;
    }

    private static void Change(SceneObject made, Kind kind)
    {
        var systems = new List<Particles>();
        made.GetComponentsInTree(systems, includeInactive: true);
        foreach (var system in systems)
        {
            if (kind.SortingLayer.Length > 0) system.SortingLayer = SortingLayers.Index(kind.SortingLayer);
            if (kind.SortingOrder != -1) system.Order += kind.SortingOrder;
            if (kind.Duration < 0) continue;
            (system.Loops, system.Duration) = (false, kind.Duration);
            system.Clear();
            system.Play();
        }
    }

    private static void VFXEndCallback(object? param) => RecycleVFXInstance((SceneObject?)param);
}
