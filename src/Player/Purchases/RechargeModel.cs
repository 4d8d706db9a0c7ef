namespace GameFramework;

/// <summary>The diamond packs that were bought before: the others still bring their first bonus.</summary>
public static class RechargeModel
{
    private static readonly List<int> firstRecordIds = [];

    static RechargeModel() => Statics.Register(typeof(RechargeModel), firstRecordIds.Clear, isOfAccount: true);

    public static event Action? Event_OnRefreshDiamondRecharge;

    public static void UpdateFristRecordData(IEnumerable<int> ids)
    {
        firstRecordIds.Clear();
        firstRecordIds.AddRange(ids);
        Event_OnRefreshDiamondRecharge.Raise();
    }

    public static bool isFirstRecharge(int id) => firstRecordIds.Contains(id);
}
