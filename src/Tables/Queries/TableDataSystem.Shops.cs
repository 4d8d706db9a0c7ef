namespace Zelk.Tables;

public static partial class TableDataSystem
{
    private const int FirstPacks = 3;

    /// <param name="isLastThree">Leaves out the first three packs.</param>
    public static List<RechargeTableData> GetSpecialRecharge_Collect(bool isLastThree) =>
        [.. GetAllRechargeTableData().Skip(isLastThree ? FirstPacks : 0)];

    /// <returns>The store's product ids, joined by commas.</returns>
    public static string GetProductList() => string.Join(",", GetAllRechargeTableData().Select(row => row.ProductID));

    /// <returns>The reward of a level in the current season.</returns>
    public static BattlePassRewardTableData? GetCurLevelPassRewardTableData(int level) =>
        GetAllBattlePassRewardTableData().FirstOrDefault(row => row.BelongBP == Host.CurrentSeasonPassOrder && row.Lv == level);

    /// <returns>The rewards of the current season.</returns>
    public static List<BattlePassRewardTableData> GetCurPassportRewardTableData() =>
        [.. GetAllBattlePassRewardTableData().Where(row => row.BelongBP == Host.CurrentSeasonPassOrder)];

    /// <returns>The highest level of the season pass, the same in every season.</returns>
    public static int GetCurPassportMaxLevel() => GetAllBattlePassRewardTableData() is [.., var last] ? last.Lv : 0;

    public static VipTableData? GetSingleVipTableDataByLv(int lv) =>
        GetAllVipTableData().FirstOrDefault(row => row.Level == lv);
}
