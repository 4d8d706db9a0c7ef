using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The goals of the main stages, whose rewards everybody can take as soon as somebody has reached them.</summary>
public static class ChampionRewardModel
{
    private static readonly string[] badges = [RedDotDefine.MainStageRankBtn1, RedDotDefine.MainStageRankBtn2, RedDotDefine.MainStageRankBtn3];
    private static readonly List<ChampionRewardGameData> rewardGameDataList = [];
    private static int curSelectedType = 1;

    static ChampionRewardModel() => Statics.Register(typeof(ChampionRewardModel), Clear, Connect, isOfAccount: true);

    public static event Action? Event_OnRewardUpdate;

    /// <summary>Those of the difficulty that was last chosen.</summary>
    public static List<ChampionRewardGameData> RewardGameDataList =>
        rewardGameDataList.FindAll(static goal => goal.rankChampionTableData?.ModelType == curSelectedType);

    /// <summary>Chooses a difficulty and asks for the goals.</summary>
    public static void Refresh(int type)
    {
        curSelectedType = type;
        Request();
    }

    public static void RefreshRedDot()
    {
        if (!ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Rank)) return;
        for (var difficulty = 1; difficulty <= badges.Length; difficulty++)
            RedDotManager.SetValid(badges[difficulty - 1], HasReward(difficulty), false);
    }

    private static bool HasReward(int difficulty) => RankModel.Get(difficulty).rankItemDataList.Count > 0
        && rewardGameDataList.Exists(goal => goal.rankChampionTableData?.ModelType == difficulty && goal.HasChampion && !goal.championProtocal.IsReceived);

    private static void Request() => NetworkSystem.Send(GameProtocolNumber.CmdChampionInfoReq, null, static data =>
    {
        if (!data.isSucceed) return;
        rewardGameDataList.Clear();
        rewardGameDataList.AddRange(data.Message<ChampionInfoResp>().ChampionInfos.Select(static goal => new ChampionRewardGameData(goal)));
        RefreshRedDot();
        Event_OnRewardUpdate.Raise();
    });

    private static void Clear()
    {
        rewardGameDataList.Clear();
        curSelectedType = 1;
    }

    private static void Connect()
    {
        // The goals that are known may be older than what the server has just said of them.
        RankModel.Event_OnRankUpdate += Request;
        ModuleUnlockSystem.ModuleUnlockedEvent += static module =>
        {
            if (module == ModuleName.Rank) RankModel.Refresh();
        };
    }
}
