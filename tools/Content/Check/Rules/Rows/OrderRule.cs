using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Rows that are walked from the first to the last stand in ascending order.</summary>
public sealed class OrderRule : IRule
{
    public IEnumerable<Finding> Check(GameContent content) =>
    [
        .. Falls<Stage_Award>(content, row => row.ID),
        .. Falls<MainStageTableData>(content, row => (row.Mode * 1000 + row.StageID) * 100 + row.SubStageID),
        .. Falls<MainStageChapterTableData>(content, row => row.Mode * 100_000 + row.ChapterID),
        .. RuneTotals(content),
    ];

    private static IEnumerable<Finding> Falls<T>(GameContent content, Func<T, int> place) where T : TableDataBase =>
        from pair in content.Rows<T>().Zip(content.Rows<T>().Skip(1))
        where place(pair.First) >= place(pair.Second)
        select new Finding(typeof(T).Name, pair.Second.ID, "ID", $"belongs before the row {pair.First.ID}");

    /// <summary>The weapon runes' total level has a cost for each step and one more row at the top.</summary>
    private static IEnumerable<Finding> RuneTotals(GameContent content)
    {
        var needed = content.Tables[typeof(RunesWeaponGrowupTableData)].Count + 1;
        if (content.Tables[typeof(RunesWeaponGrowupCostTableData)].Count != needed)
            yield return new Finding(nameof(RunesWeaponGrowupCostTableData), 0, "ID", $"has not {needed} rows");
    }
}
