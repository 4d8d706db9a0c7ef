/*
 * Lends out the enemies, pickups, orbs and hit numbers of a run and takes them back for reuse. The
 * orb and number pools are made by InitPool, those of enemies and pickups when first asked for.
 * The pools stay from run to run while the nodes they hand out into are replaced, so InitPool has
 * to run once the new run's nodes exist. ClearAllPool takes the instances back but keeps the
 * pools.
 */
namespace GameFramework;

public sealed partial class DataManager
{
    private const float NumberSpread = 0.3f;
    private const float NumberHeight = 1;

    // More can't be read, and would only cover the fight.
    private const int MostNumbers = 120;

    /// <summary>Enemies by the name of their template.</summary>
    public Dictionary<string, SceneObjectPool> EnemyPoolDict { get; } = [];

    /// <summary>Pickups by the name of their template, which is their class's.</summary>
    public Dictionary<string, SceneObjectPool> MowItemPoolDict { get; } = [];

    public SceneObjectPool? ExpPool { get; private set; }

    public BehaviourPool<UIDamageText>? DamageTextPool { get; private set; }

    /// <summary>Makes the pools at the first run, and has them hand out into the nodes of this one.</summary>
    public void InitPool()
    {
        // A template that failed to load leaves null, so the next run tries again.
        ExpPool ??= Load<SceneObject>("MowExp") is { } orb ? new(orb, GameNode.MowPoolRoot) : null;
        DamageTextPool ??= Load<UIDamageText>("MowDamageText") is { } number ? new(number, GameNode.MowPoolRoot) : null;
        if (ExpPool != null) ExpPool.SpawnContainer = GameNode.MowItemNode;
        if (DamageTextPool != null) DamageTextPool.SpawnContainer = GameNode.MowDamageNumberNode;
        // These pools were made during earlier runs and still point to the nodes of those.
        foreach (var pool in EnemyPoolDict.Values)
            pool.SpawnContainer = GameNode.MowMonsterNode;
        foreach (var pool in MowItemPoolDict.Values)
            pool.SpawnContainer = GameNode.MowItemNode;
    }

    public SceneObject? GetInstanceFromMonsterId(int monsterId) => EnemyPoolOf(monsterId)?.GetInstance();

    public void EnsureMonsterPoolCapacity(int monsterID, int count) => EnemyPoolOf(monsterID)?.EnsureCapacity(count);

    /// <summary>
    /// Asking is enough to load the template and make the pool. A monster without a row or template
    /// answers int.MaxValue, so it never seems short of room.
    /// </summary>
    public int GetMonsterPoolCapacity(int monsterID) => EnemyPoolOf(monsterID)?.Capacity ?? int.MaxValue;

    public void RecycleInstanceEnemyPoolDict(int monsterId, SceneObject? instance)
    {
        if (!instance.IsAlive()) return;
        // An id of 0 stands for no pool: the instance is destroyed without an error being logged.
        if (monsterId != 0)
        {
            var prefab = TableDataSystem.GetSingleMowMonsterTableData(monsterId)?.Prefab ?? "";
            if (EnemyPoolDict.TryGetValue(prefab, out var pool))
            {
                pool.RecycleInstance(instance);
                return;
            }
            // The instance is still destroyed below, so that it doesn't stay in the scene.
            Debug.LogError("缺少对象池：" + prefab);
        }
        instance.Destroy();
    }

    public SceneObject? GetInstanceFromItemClassName(string itemClassName)
    {
        if (!MowItemPoolDict.TryGetValue(itemClassName, out var pool))
        {
            // A failure isn't remembered; each further call tries to load, and logs, again.
            if (Load<SceneObject>(itemClassName) is not { } template) return null;
            MowItemPoolDict[itemClassName] = pool = new(template, GameNode.MowPoolRoot, GameNode.MowItemNode);
        }
        return pool.GetInstance();
    }

    /// <summary>Takes a pickup or chest back; one without a pool is destroyed.</summary>
    public void RecycleItem(string itemClassName, SceneObject instance)
    {
        if (MowItemPoolDict.TryGetValue(itemClassName, out var pool)) pool.RecycleInstance(instance);
        else instance.Destroy();
    }

    public int GetDamageTextPoolCapacity() => DamageTextPool?.Capacity ?? int.MaxValue;

    /// <summary>
    /// Does nothing as long as there is no number pool.
    /// </summary>
    public void EnsureDamageTextPoolCapacity(int capacity) => DamageTextPool?.EnsureCapacity(capacity);

    /// <summary>Shows a hit, unless the player has switched numbers off.</summary>
    public void CreateDamageText(int damage, Vector3 pos, bool isCritical)
    {
        if (SettingModel.DamageVisible) PlaceNumber(pos)?.OnInit(damage, isCritical, false);
    }

    /// <summary>
    /// Healing is shown whatever the setting for damage numbers says.
    /// </summary>
    public void CreateHealText(int hpRecover, Vector3 pos) => PlaceNumber(pos)?.OnInit(hpRecover, false, true);

    public void RecycleDamageText(UIDamageText text) => DamageTextPool?.RecycleInstance(text);

    /// <summary>Takes everything back that the run has handed out.</summary>
    public void ClearAllPool()
    {
        foreach (var pool in EnemyPoolDict.Values)
            pool.RecycleAllInstance();
        foreach (var pool in MowItemPoolDict.Values)
            pool.RecycleAllInstance();
        ExpPool?.RecycleAllInstance();
        DamageTextPool?.RecycleAllInstance();
    }

    private UIDamageText? PlaceNumber(Vector3 at)
    {
        // Counts the numbers now on show, not the pool's size. With 120 out the new one is
        // dropped, and the callers' null checks skip its OnInit.
        if (DamageTextPool == null || DamageTextPool.AllOutPoolInstance.Count >= MostNumbers) return null;
        var number = DamageTextPool.GetInstance();
        // Scatters numbers so that hits on one spot don't cover each other: up to 0.3 to either
        // side, and 0.7 to 1.3 above the point.
        number.Transform.Position = new(
            at.X + Chance.Range(-NumberSpread, NumberSpread), at.Y + NumberHeight + Chance.Range(-NumberSpread, NumberSpread), 0);
        return number;
    }

    /// <summary>
    /// Pools go by the row's Prefab and not by the id, so monsters that share a prefab share a
    /// pool. RecycleInstanceEnemyPoolDict must look up the same key.
    /// </summary>
    private SceneObjectPool? EnemyPoolOf(int monsterId)
    {
        if (TableDataSystem.GetSingleMowMonsterTableData(monsterId) is not { } row) return null;
        if (EnemyPoolDict.TryGetValue(row.Prefab, out var pool)) return pool;
        if (Load<SceneObject>(row.Prefab) is not { } template) return null;
        return EnemyPoolDict[row.Prefab] = new(template, GameNode.MowPoolRoot, GameNode.MowMonsterNode);
    }

    private static T? Load<T>(string name) where T : class
    {
        var template = AssetSystem.Load<T>(name);
        // Logged here for all callers, which only have to deal with the null.
        if (template == null) Debug.LogError($"缺少模板：{name}");
        return template;
    }
}
