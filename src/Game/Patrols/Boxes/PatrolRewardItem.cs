/*
 * Shows one possible drop of a box: its count, its chance and the bonus on it. Init picks the
 * entry by index and asks GetBonus, which adds up what the owned month cards and the reached
 * patron ranks give for that box.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>Something that a patrol box may bring, and how likely it is.</summary>
public sealed class PatrolRewardItem : ListViewItem
{
    private PropsCountItem propsBasicItem = null!;
    private Label countAndDesc = null!;
    private Label rateText = null!;

    public void Init(WeightRandomIDCount drop, int index, int boxID)
    {
        var entry = drop.DataList[index];
        var (item, bonus) = (new PropsCountData(entry.data.id, entry.data.count), GetBonus(boxID));
        propsBasicItem.Data = item;
        countAndDesc.Text = bonus == 0
            ? $"<color=#1FD8A1>x{item.count}</color>  {item.Name}"
            : $"<color=#1FD8A1>x{item.count}(+{bonus}%)</color>  {item.Name}";
        // A weight of 25 in a sum of 200 is a share of 0.125; a sum of 0 is divided as 1.
        rateText.Text = $"<color=#1FD8A1>({AttributeText.Percent((float)entry.weight / Math.Max(drop.WeightSum, 1))})</color>";
    }

    /// <returns>By how many percent month cards and patron ranks fill a box more.</returns>
    public static int GetBonus(int boxID)
    {
        var bonus = 0;
        if (MonthCardModel.IsHasMonthCard && MonthCardModel.monthCardTableData is { } card) bonus += Of(card.ExpBoxEarn, card.CoinBoxEarn);
        if (MonthCardModel.IsHasSuperMonthCard && MonthCardModel.superMonthCardTableData is { } great) bonus += Of(great.ExpBoxEarn, great.CoinBoxEarn);
        if (VipModel.VipLevel < 1) return bonus;
        // Ranks add up: at rank 3 the rows of ranks 1, 2 and 3 all count, not just the third.
        foreach (var row in TableDataSystem.GetAllVipTableData())
            if (row.Level <= VipModel.VipLevel)
                bonus += Of(row.ExpBoxEarn, row.CoinBoxEarn);
        return bonus;

        // Takes the experience value if its ID is this box, else the coin value if that one is,
        // else 0. Tables hold hundredths of a percent, and each value is cut to whole percents
        // before adding, so 150 and 150 give 2, not 3.
        int Of(IDIntValue exp, IDIntValue coin) => (exp.id == boxID ? exp.value : coin.id == boxID ? coin.value : 0) / 100;
    }
}
