/*
 * Lists the levels of the forging, washing or gem halo and tells the total reached beside what the
 * next level needs. CreateCommon hooks up the list once; RefreshCommonPanel then rebuilds the rows
 * for curOperateType, refreshes the list and scrolls to the reached level. The list's handlers
 * read the rows by index, so both must change together. Forging totals and the additions are kept
 * in parts of PERCENT_BASE and become percentages only in the texts.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>The halos of forging, washing and gems: all their levels, and how far the next one is.</summary>
public sealed partial class HaloPanel
{
    /// <summary>
    /// How much of a raw value makes one percent; Goal rounds up to multiples of it.
    /// </summary>
    private const float OnePercent = AttributeData.PERCENT_BASE / 100;

    private static readonly Vector2 rowPadding = new(36, 24);

    private readonly List<(int Level, string Text)> rows = [];
    private Label panelName = null!;
    private Label desText = null!;
    private ListView haloAttrList = null!;
    private Label descTemplete = null!;

    private void CreateCommon()
    {
        haloAttrList.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<HaloRow>()!.Show(rows[index].Text, rows[index].Level == LevelOf(curOperateType));
        // Texts differ in height, so each is laid out in the template label first. Its width
        // stays, its preferred height becomes the row's, and the padding is added to both.
        haloAttrList.Event_OnCalculateItemSize += index =>
        {
            descTemplete.Text = rows[index].Text;
            return new Vector2(descTemplete.Rect.Width, descTemplete.PreferredHeight) + rowPadding;
        };
    }

    private void RefreshCommonPanel()
    {
        rows.Clear();
        // A kind of work without a case leaves the list and the total empty.
        var (name, total) = (0, "");
        switch (curOperateType)
        {
            case BagOperateType.eGemstone:
                // Next takes the reached level as an index, so the rows must be in order from
                // level 1: at level 3 it picks index 3, the fourth row. An empty table would throw
                // there.
                var gems = TableDataSystem.GetAllEquip_GemRing();
                rows.AddRange(gems.Select(static row => (row.Level, TextSystem.Format(1080326, row.Level, row.Condition, Percent(row.Addition)))));
                (name, total) = (1080325, TextSystem.Format(1080324, GemLevels(), Next(gems).Condition));
                break;
            case BagOperateType.eWash:
                var washes = TableDataSystem.GetAllEquip_WashRing();
                rows.AddRange(washes.Select(static row => (row.Level, TextSystem.Format(1080313, row.Level, row.Condition, Percent(row.Addition)))));
                (name, total) = (1080310, TextSystem.Format(1080311, WashedPower(), Next(washes).Condition));
                break;
            case BagOperateType.eForging:
                var forgings = TableDataSystem.GetAllEquip_ForgingRing();
                // The goal is rounded up to whole percents, so a condition worth 2.5 percent is
                // told as 3 and a player who reaches the number shown has enough.
                rows.AddRange(forgings.Select(static row => (row.Level, TextSystem.Format(1080209, row.Level, Goal(row), Percent(row.Addition)))));
                (name, total) = (1080522, TextSystem.Format(1080207, Percent(Forged()), Goal(Next(forgings))));
                break;
        }
        TextSystem.SetText(panelName, name);
        desText.Text = total;
        // The rows must be in the list before it can scroll to one. With 10 rows, level 5 goes to
        // index 3 and level 1 is held at index 0.
        haloAttrList.Refresh(rows.Count, true);
        // The reached level, below one that fades out at the edge.
        if (rows.Count > 0) haloAttrList.MoveToTargetPosition(Math.Clamp(LevelOf(curOperateType) - 2, 0, rows.Count - 1), true);
    }

    // At the top there is none: the last one is told once more.
    private T Next<T>(IReadOnlyList<T> levels) => levels[Math.Min(LevelOf(curOperateType), levels.Count - 1)];

    // Soul gems have no share in it.
    private static int GemLevels() =>
        EquipModel.StoneDic.Values.Sum(static sockets => sockets.Skip(1).Sum(static gem => PropsBasicData.GetOne(gem.ItemId)?.PropsTableData.Level ?? 0));

    /// <summary>
    /// Adds the battle power of each washed attribute on the worn pieces. One without attribute
    /// data counts as 0.
    /// </summary>
    private static long WashedPower() =>
        EquipModel.WornEquipDict.Values.Sum(static piece => piece.WashPropertys.Sum(static wash => wash.AttributeData?.BattlePower ?? 0));

    private static int Forged() => EquipModel.WornEquipDict.Values.Sum(static piece => piece.ForgeAttributeValue);

    // Whole, and no less than it takes.
    private static string Goal(Equip_ForgingRing row) => Percent(MathF.Ceiling(row.Condition / OnePercent) * OnePercent);

    /// <summary>
    /// Takes a raw value, so don't hand it one already divided by PERCENT_BASE.
    /// </summary>
    private static string Percent(float value) => AttributeText.Percent(value / AttributeData.PERCENT_BASE);
}
