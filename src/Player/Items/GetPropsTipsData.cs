namespace GameFramework;

/// <summary>An item that the player just got, as the reward popup shows it.</summary>
public sealed class GetPropsTipsData : PropsCountData
{
    private static readonly GenericPool<GetPropsTipsData> pool = new();

    public OrginType OrginType;

    /// <summary>Whatever the screen that gave the reward wants to know later.</summary>
    public object? ExtraParam;

    public GetPropsTipsData() { }

    public GetPropsTipsData(int id, long count) : base(id, count) { }

    public static new GetPropsTipsData GetOne(int id, long count) => Take(pool, id, count);

    public static void Recycle(GetPropsTipsData data) => pool.RecycleInstance(data);

    public static new void RecycleAll() => pool.RecycleAllInstance();
}
