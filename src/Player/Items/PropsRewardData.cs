/*
 * Adds a claim status to an item amount and lends its records from a pool of its own.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A reward, and whether the player can have it.</summary>
public sealed class PropsRewardData : PropsCountData
{
    private static readonly GenericPool<PropsRewardData> pool = new();

    public ReceiveAwardStatus status;

    public PropsRewardData() { }

    public PropsRewardData(int id, long count) : base(id, count) { }

    /// <summary>
    /// Take fills in the item and the count; status is left to the caller.
    /// </summary>
    public static new PropsRewardData GetOne(int id, long count) => Take(pool, id, count);

    public static void Recycle(PropsRewardData data) => pool.RecycleInstance(data);

    public static new void RecycleAll() => pool.RecycleAllInstance();
}
