/*
 * Pairs a table row with the two claim states of its step, one for the free reward and one for the
 * bought one. The rewards are built once from the row, while the condition is asked anew at each
 * reading. FundModel makes the steps, reads the condition and writes the states back.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A step of an adventure fund: a reward for everybody, and one for those who bought the fund.</summary>
public sealed class AdventureFundGameData(AdventureFundTableData tableData)
{
    public int ID => tableData.ID;

    public AdventureFundTableData TableData => tableData;

    public ReceiveAwardStatus FreeReceiveStatus { get; private set; }

    public ReceiveAwardStatus BuyReceiveStatus { get; private set; }

    /// <summary>The condition in words.</summary>
    public Func<string> ConditionTextFunc { get; } = () => Condition(tableData).Text;

    public bool IsFullCondition => Condition(tableData).IsMet;

    public IReadOnlyList<PropsRewardData> FreePropsRewardDatas { get; } = [.. tableData.FreeReward.Select(static reward => new PropsRewardData(reward.id, reward.count))];

    public IReadOnlyList<PropsRewardData> BuyPropsRewardDatas { get; } = [.. tableData.UnlockReward.Select(static reward => new PropsRewardData(reward.id, reward.count))];

    /// <summary>
    /// Raises no event; FundModel.UpdateAdventrue does so after its loop over the steps.
    /// </summary>
    public void UpdateReceivedStatus(ReceiveAwardStatus freeReceive, ReceiveAwardStatus buyReceive) =>
        (FreeReceiveStatus, BuyReceiveStatus) = (freeReceive, buyReceive);

    private static (string Text, bool IsMet) Condition(AdventureFundTableData row) => UnlockConditions.Describe((ConditionType)row.UnlockType, row.Num);
}
