/*
 * Gives gems a pool of their own, so that RecycleAll called here takes back gem records and leaves
 * those of other item types alone.
 */
namespace GameFramework;

/// <summary>An amount of a gem.</summary>
public sealed class PropsStoneData : PropsCountData
{
    private static readonly GenericPool<PropsStoneData> pool = new();

    public PropsStoneData() { }

    public PropsStoneData(int id, long count) : base(id, count) { }

    public static new PropsStoneData GetOne(int id, long count) => Take(pool, id, count);

    public static void Recycle(PropsStoneData data) => pool.RecycleInstance(data);

    public static new void RecycleAll() => pool.RecycleAllInstance();
}
