namespace Zelk.Tables;

public static partial class TableDataSystem
{
    private const int FirstPacks = 3;
    private const int BossesDefeated = 1057;
    private const int AnyBossText = 1924004;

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

    /// <returns>The text that says what a season's task asks for: {0} is how much. The condition's own words may be about one foe.</returns>
    public static int GetBattlePassQuestTextID(BattlePassQuestTableData task) =>
        task is { Condition: BossesDefeated, Num.id: <= 0 } ? AnyBossText : GetSingleTaskConditionTableData(task.Condition)?.DescTextID ?? 0;

    public static VipTableData? GetSingleVipTableDataByLv(int lv) =>
        GetAllVipTableData().FirstOrDefault(row => row.Level == lv);

    /// <returns>The patron points of a login day in a row; the last entry goes on for ever.</returns>
    public static int GetDailyVipExp(int day)
    {
        var days = GetConstantItems(Constant.DailyPatronPoints);
        return days is [.., var last] && day > days.Length ? last.value : Array.Find(days, entry => entry.id == day)?.value ?? 0;
    }

    /// <returns>What a golden touch brings at a player level.</returns>
    public static Coin_Double? GetCoin_DoubleByLv(int lv) => GetAllCoin_Double().Where(row => row.Level <= lv).MaxBy(static row => row.CoinNum);

    /// <returns>By what it may be multiplied, in hundredths, each with its weight.</returns>
    public static (int Factor, int Weight)[] GetFactors(Coin_Double? row)
    {
        return [.. Numbers(row?.Double_Random).Zip(Numbers(row?.Weight))];

        static IEnumerable<int> Numbers(string? list) => (list ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse);
    }
}
