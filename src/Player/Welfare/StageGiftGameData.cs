using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A gift for the player's progress in the stages.</summary>
public sealed class StageGiftGameData
{
    public StageGiftGameData(int id)
    {
        TableData = TableDataSystem.GetSingleStage_Award(id)!;
        RewardData = [.. TableData.Award.Select(static item => new PropsRewardData(item.id, item.count))];
    }

    public Stage_Award TableData { get; }

    public PropsRewardData[] RewardData { get; }

    /// <summary>What has to be done for it, in the language of the moment.</summary>
    public string Desc => Condition.Text;

    public ReceiveAwardStatus GetAwardStatus { get; private set; }

    internal (string Text, bool IsMet) Condition => UnlockConditions.Describe((ConditionType)TableData.AwardType, TableData.GetCondition.count);

    public void SetServerData(ReceiveAwardStatus awardStatus) => GetAwardStatus = awardStatus;
}
