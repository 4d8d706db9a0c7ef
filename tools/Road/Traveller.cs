using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Desktop.Playing;
using Zelk.Tables;

namespace Zelk.Road;

/// <summary>
/// A new player who comes once a day, goes from stage to stage with what play pays, and uses up all that the day gives. Who has lost often
/// enough for a day sweeps what was won, and tries again on the next.
/// </summary>
internal sealed class Traveller(int player, Session session, Habits habits, Notes notes, Plan? plan)
{
    private const int LossesOfDay = 3;

    // A video brings the first one.
    private const int PaidRevivalsOfDay = LossesOfDay - 1;

    private readonly Spender spender = new(session.Send, habits);
    private readonly SideWays sideWays = new(session);

    /// <summary>The furthest open place of the road, which leads through all stages of one difficulty after the other.</summary>
    public Place Goal
    {
        get
        {
            var place = Place.FurthestIn(DifficultyLevel.Normal);
            while (place.Difficulty < DifficultyLevel.Abyss && notes.HasWon(place)) place = Place.FurthestIn(place.Difficulty + 1);
            return place;
        }
    }

    private bool IsOutOfEnergy => UserInfoModel.ActionPoint < GameConfig.GetEnterStageActionPointCost();

    /// <summary>Fights once, and does all that belongs to it.</summary>
    public Battle GoOn()
    {
        var (goal, earned, spent) = (Goal, session.GoldEarned, session.GoldSpent);
        // The first battle begins by itself.
        if (Session.IsInLobby) Prepare();
        var watch = new Watch(player, notes.Day);
        session.PlayUntil("a battle", static () => UISystem.IsOpen<BattleUI>() && BattleManager.HeroEntity != null);
        session.PlayUntil("its end", static () => UISystem.IsOpen<BattleSettlementUI>(), watch.Look);
        var battle = watch.Tell();
        notes.Battles.Add(battle);
        session.PlayUntil("the lobby", static () => Session.IsInLobby);
        session.CountGold();
        notes.Earn(goal, session.GoldEarned - earned, session.GoldSpent - spent);
        if (!battle.IsWon) notes.Losses++;
        return battle;
    }

    // Who falls again and again at one battle pays for revivals, with diamonds that others put into chests.
    private int DiamondsForRevivals =>
        notes.LossesAt(Goal) < LossesOfDay ? 0 : Enumerable.Range(0, PaidRevivalsOfDay).Sum(static bought => GameConfig.GetRebornCostDiamond(GameConfig.GetDiamondRebornMaxCount() - bought));

    private void Prepare()
    {
        spender.DiamondsToKeep = DiamondsForRevivals;
        spender.Spend(notes.Day);
        if (TableDataSystem.GetSingleMainTaskTableData(TaskModel.MainTaskID) is { Type: (int)ConditionType.BattleSweepNum1062 } task) Sweep(task.Condition.value);
        while (notes.Losses >= LossesOfDay || IsOutOfEnergy || plan?.Allows(Goal, notes.Day) == false)
        {
            Sweep(int.MaxValue);
            Console.WriteLine($"Player {player}, {Means.Now(notes.Day).Tell()}");
            session.LeaveUntilTomorrow();
            (notes.Day, notes.Losses) = (notes.Day + 1, 0);
            spender.Spend(notes.Day);
            if (habits.Remembers("dungeons", notes.Day)) sideWays.Go();
            spender.Spend(notes.Day);
        }
        // Some screens take up only what they have asked for themselves.
        session.LogIn();
        session.Choose(Goal.Difficulty);
    }

    private void Sweep(int times)
    {
        // The row before the furthest one is the last that was won, also from one difficulty to the next.
        var last = MainStageModel.GetUnlockedSubStageGameData(Goal.Difficulty)!.RowID - 1;
        if (TableDataSystem.GetSingleMainStageTableData(last) == null) last = MainStageModel.GetUnlockedSubStageGameData(Goal.Difficulty - 1)!.RowID;
        for (var i = 0; i < times && session.Ask(new BattleSweepingReq { MainStageId = last }); i++)
            notes.Sweeps++;
        spender.Spend(notes.Day);
    }
}
