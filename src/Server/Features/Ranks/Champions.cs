/*
 * Keeps one champion for each goal and lets every player fetch the goal's reward once. Prepare and
 * the first Hear notice that a goal is reached and call Reach, which posts the champion on the
 * shared board and sends it to the others who are online; the second Hear turns it into a
 * RedSlotNotify. ListGoals and TakeReward read the board through Find, while what a player has
 * already taken is kept in their own RankState.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Features.Profile;
using Zelk.Server.Features.Stages;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Ranks;

/// <summary>Goals in the main stages. As soon as somebody has reached one, everybody is rewarded, and the first one more than others.</summary>
internal sealed class Champions : Feature
{
    private const int MostGoals = 1000;

    // Who got far before there was a goal may still be its champion.
    public override void Prepare(Player player)
    {
        // This look only spares the check of goals that already have a champion; Reach reads the
        // board again before it posts.
        var champions = Find(player);
        foreach (var goal in TableDataSystem.GetAllRankChampionTableData())
            if (goal.Type == (int)ConditionType.NormalChapterSubStage1053 && !champions.ContainsKey(goal.ID)
                && TableDataSystem.GetSingleMainStageTableData(goal.Value.value) is { } stage
                && StageFeature.IsCompleted(player, stage))
                Reach(player, goal);
    }

    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        // Type and value both have to match: a goal with value 30 ignores a report with parameter
        // 31.
        foreach (var goal in TableDataSystem.GetAllRankChampionTableData())
            if (goal.Type == (int)type && goal.Value.value == parameter)
                Reach(player, goal);
    }

    [Answers(GameProtocolNumber.CmdChampionInfoReq)]
    public static Answer ListGoals(Player player)
    {
        var champions = Find(player);
        // A goal that nobody has reached goes out with Id 0 and an empty UserHeadShowInfo.
        return Answer.With(new ChampionInfoResp
        {
            ChampionInfos =
            {
                TableDataSystem.GetAllRankChampionTableData().Select(goal => new ChampionProtocal
                {
                    ChampionId = goal.ID, Id = champions.GetValueOrDefault(goal.ID)?.RoleId ?? 0,
                    Info = champions.GetValueOrDefault(goal.ID) ?? new UserHeadShowInfo(), IsReceived = player.State<RankState>().Rewarded.Contains(goal.ID),
                }),
            },
        });
    }

    [Answers(GameProtocolNumber.CmdChampionReceiveReq, ModuleName.Rank)]
    public static Answer TakeReward(Player player, ChampionReceiveReq request)
    {
        if (TableDataSystem.GetSingleRankChampionTableData(request.ChampionId) is not { } goal)
            return ErrorCode.NoConfig;
        if (Find(player).GetValueOrDefault(goal.ID) is not { } champion)
            return ErrorCode.ChampionNotFinish;
        var rewarded = player.State<RankState>().Rewarded;
        if (rewarded.Contains(goal.ID))
            return ErrorCode.ChampionHasReceived;
        rewarded.Add(goal.ID);
        // The champion gets RewardForEveryone and ExtraReward together, anybody else only the
        // former.
        foreach (var reward in champion.RoleId == player.RoleId ? goal.RewardForEveryone.Concat(goal.ExtraReward) : goal.RewardForEveryone)
            player.Gain(reward);
        // The client adds it when the reply comes, and shows it.
        return Answer.With(new ChampionReceiveResp()).BeforePushes();
    }

    /// <summary>A goal has its champion: there is a reward for everybody.</summary>
    [Receives]
    public static void Hear(Player player, Champion champion)
    {
        // A goal that is missing from the table or already rewarded brings no notice.
        if (TableDataSystem.GetSingleRankChampionTableData(champion.Goal) is { } goal && !player.State<RankState>().Rewarded.Contains(goal.ID))
            player.Push(new RedSlotNotify { Type = RedSlotType.ChampionReward, Id = goal.ModelType });
    }

    private static void Reach(Player player, RankChampionTableData goal)
    {
        // Occupy comes before the look at the board, and the look before the post: if the goal
        // already has a champion, this call ends without posting another.
        player.Occupy(Board.Champions);
        if (Find(player).ContainsKey(goal.ID))
            return;
        var champion = new Champion { Goal = goal.ID, Player = player.Profile.ToCard() };
        player.Post(Board.Champions, champion);
        // The loop below leaves this player out, so they are told directly.
        Hear(player, champion);
        // Whoever comes later asks for all goals.
        foreach (var other in player.Others.Online.Where(id => id != player.RoleId))
            player.SendParcel(other, champion);
    }

    private static Dictionary<int, UserHeadShowInfo> Find(Player player)
    {
        var champions = new Dictionary<int, UserHeadShowInfo>();
        // TryAdd keeps the first entry read for a goal and ignores later ones.
        foreach (var (_, champion) in player.Others.Read<Champion>(Board.Champions, most: MostGoals))
            champions.TryAdd(champion.Goal, champion.Player);
        return champions;
    }
}
