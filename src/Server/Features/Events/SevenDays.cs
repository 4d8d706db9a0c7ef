/*
 * Runs the gifts and goals of a player's first week from two messages that are at once the stored
 * state and what the client gets. Prepare lines the goals up with the table at login; Greet and
 * Hear then bring their progress up to date while FirstWeek is open. The three claims check the
 * stored state only, so they still work after the week has ended. Each claim writes down that it
 * was made before it gives the reward, and a second one is refused by that mark.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Tasks;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Events;

/// <summary>A player's first seven days: a gift for each of them, and goals whose points bring more.</summary>
internal sealed class SevenDays : Feature
{
    public override void Prepare(Player player)
    {
        // The lookup is complete before the list is cleared, so kept goals come back with their
        // progress and their Received mark. A goal whose row is gone from the table is dropped,
        // and a new row starts an empty goal.
        var goals = player.State<SevenGoalListNotify>();
        player.State<SevenLoginGiftNotify>().LoginGiftOpenTimeMs = goals.SevenGoalOpenTimeMs = FirstWeek.BeginningOf(player);
        // The client finds the goals by their places in the table.
        var known = goals.SevenGoal.ToLookup(static goal => goal.Id);
        goals.SevenGoal.Clear();
        foreach (var row in TableDataSystem.GetAllObject_Task())
            goals.SevenGoal.Add(known[row.ID].FirstOrDefault() ?? new SevenGoalProtocol { Id = row.ID });
    }

    /// <summary>
    /// Nothing is counted anew here. The pushes only let a player who stays past midnight see what
    /// the new day opens.
    /// </summary>
    public override void BeginDay(Player player, bool isNewWeek)
    {
        player.Push(player.State<SevenLoginGiftNotify>());
        player.Push(player.State<SevenGoalListNotify>());
    }

    public override IEnumerable<IMessage> Greet(Player player)
    {
        // After the week the progress stays as it last was, and only claims can still change the
        // goals.
        if (FirstWeek.IsOpen(player))
            foreach (var goal in player.State<SevenGoalListNotify>().SevenGoal)
                Refresh(player, goal);
        return [player.State<SevenLoginGiftNotify>(), player.State<SevenGoalListNotify>()];
    }

    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        if (!FirstWeek.IsOpen(player))
            return;
        // What was reported isn't looked at: every goal not yet claimed is worked out again, and
        // only those whose number moved are pushed.
        foreach (var goal in player.State<SevenGoalListNotify>().SevenGoal)
            if (!goal.Received && Refresh(player, goal))
                player.Push(new UpdateSevenGoalNotify { SevenGoal = goal });
    }

    [Answers(GameProtocolNumber.CmdSevenLoginGiftReceiveReq, ModuleName.SevenLogin)]
    public static Answer ClaimDay(Player player, SevenLoginGiftReceiveReq request)
    {
        var state = player.State<SevenLoginGiftNotify>();
        if (TableDataSystem.GetSingleLogin_Gift(request.SevenLoginGiftId) is not { } row)
            return ErrorCode.NoConfig;
        if (state.SevenLogin.Contains(request.SevenLoginGiftId))
            return ErrorCode.HadReceiveAward;
        // The count of rows before this one is its place from 0, which is compared with the
        // midnights passed. The third row gives 2, so it can be claimed from the third day on.
        if (FirstWeek.DayOf(player) < TableDataSystem.GetAllLogin_Gift().TakeWhile(earlier => earlier.ID != row.ID).Count())
            return ErrorCode.LoginGiftReceiveDayNotArrire;
        state.SevenLogin.Add(request.SevenLoginGiftId);
        player.Push(state);
        // A doubled claim gives the row's DoubleReward, or twice the plain Reward where the row
        // has none.
        player.GainAndShow(request.IsDouble ? row.DoubleReward is { } twice ? twice : (Goods)row.Reward * 2 : row.Reward);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdSevenGoalReceiveAwardReq, ModuleName.SevenGoal)]
    public static Answer ClaimGoal(Player player, SevenGoalReceiveAwardReq request)
    {
        var state = player.State<SevenGoalListNotify>();
        if (state.SevenGoal.FirstOrDefault(goal => goal.Id == request.Id) is not { } goal || TableDataSystem.GetSingleObject_Task(request.Id) is not { } row)
            return ErrorCode.NoConfig;
        if (goal.Received)
            return ErrorCode.HadReceiveAward;
        // Day counts from 1 in the table and DayOf from 0: a goal of day 3 needs DayOf to be at
        // least 2.
        if (FirstWeek.DayOf(player) < row.Day - 1)
            return ErrorCode.DayAwardNotLock;
        if (goal.Progress < row.Condition.value)
            return ErrorCode.CannotReceiveAward;
        goal.Received = true;
        state.Score += row.ScoreReward;
        // The whole state goes out, since both the goal and the score have changed.
        player.Push(state);
        player.GainAndShow(Goods.Of(row.Reward));
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdSevenGoalReceiveScoreReq, ModuleName.SevenGoal)]
    public static Answer ClaimScore(Player player, SevenGoalReceiveScoreReq request)
    {
        var state = player.State<SevenGoalListNotify>();
        if (TableDataSystem.GetSingleObject_Active(request.Id) is not { } row)
            return ErrorCode.NoConfig;
        if (state.SevenGoalScoreRewardId.Contains(row.ID))
            return ErrorCode.HadReceiveAward;
        // The score is a threshold and isn't spent: with 50 points, rows that ask for 20 and 50
        // can both be claimed.
        if (state.Score < row.Score)
            return ErrorCode.CannotReceiveAward;
        state.SevenGoalScoreRewardId.Add(row.ID);
        player.GainAndShow(row.Reward);
        return ErrorCode.NoError;
    }

    /// <summary>
    /// Sets the progress from the player's totals instead of adding to it, so running it twice does
    /// no harm and a missed report is made up for later. True only when the number has changed.
    /// </summary>
    private static bool Refresh(Player player, SevenGoalProtocol goal)
    {
        if (TableDataSystem.GetSingleObject_Task(goal.Id) is not { } row)
            return false;
        // Progress in chapters is asked for with the goal's target value, all other kinds by type
        // and the condition's id.
        var progress = row.Type == (int)ConditionType.PassNormalChapter1021
            ? Goals.RoomReached(player, row.Condition.value)
            : Goals.Total(player, row.Type, row.Condition.id);
        var hasChanged = progress != goal.Progress;
        goal.Progress = progress;
        return hasChanged;
    }
}
