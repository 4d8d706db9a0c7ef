using Com.Zelk.Protocol;
using ConditionType = Com.Zelk.Protocol.ConditionType;

namespace GameFramework;

/// <summary>A goal in the main stages, and who was the first to reach it.</summary>
public sealed class ChampionRewardGameData(ChampionProtocal championProtocal)
{
    private const int MobChaptersOfStage = 1000;

    public readonly ChampionProtocal championProtocal = championProtocal;
    public readonly RankChampionTableData? rankChampionTableData = TableDataSystem.GetSingleRankChampionTableData(championProtocal.ChampionId);

    /// <summary>A player was there, so that the reward can be taken.</summary>
    public bool HasChampion => championProtocal.Id != 0;

    public bool IsOwn => HasChampion && championProtocal.Id == UserInfoModel.RoleID;

    public int Reward => rankChampionTableData?.RewardForEveryone is [var first, ..] ? first.value : 0;

    public int ExtraReward => rankChampionTableData?.ExtraReward is [var first, ..] ? first.value : 0;

    /// <summary>What the player gets: the champion both.</summary>
    public int Gain => IsOwn ? Reward + ExtraReward : Reward;

    public string RequirementText => rankChampionTableData is not { } row ? "" : (ConditionType)row.Type switch
    {
        ConditionType.NormalChapterSubStage1053 when TableDataSystem.GetSingleMainStageTableData(row.Value.value) is { } stage =>
            TextSystem.Format(row.DesText, stage.StageID, stage.SubStageID),
        ConditionType.MobChapter1023 => TextSystem.Format(row.DesText, row.Value.value / MobChaptersOfStage, row.Value.value % MobChaptersOfStage + 1),
        _ => "",
    };
}
