/*
 * Adds an amount to an item and lends such records from a pool: GetOne fills one through Take, and
 * Recycle or RecycleAll hands them back.
 */
namespace GameFramework;

/// <summary>An amount of an item. Lists take their records from a pool and give them back.</summary>
public class PropsCountData : PropsBasicData
{
    private static readonly GenericPool<PropsCountData> pool = new();

    public long count;

    public PropsCountData() { }

    public PropsCountData(int id, long count) : base(id) => this.count = count;

    public static PropsCountData GetOne(int id, long count) => Take(pool, id, count);

    public static void Recycle(PropsCountData data) => pool.RecycleInstance(data);

    public static void RecycleAll() => pool.RecycleAllInstance();

    protected static T Take<T>(GenericPool<T> from, int id, long count) where T : PropsCountData
    {
        var data = from.GetInstance();
        try
        {
            data.Init(id);
        }
        catch
        {
            // Init throws for an id without a row, so the record goes back before the exception
            // travels on.
            from.RecycleInstance(data);
            throw;
        }
        data.count = count;
        return data;
    }
}
