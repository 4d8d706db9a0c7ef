using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Desktop.Playing;
using Zelk.Tables;

namespace Zelk.Road;

/// <summary>
/// A new player who goes from stage to stage with what battles pay. Who loses twice in a row gathers strength where it is easy, and who is
/// out of energy comes back another time.
/// </summary>
internal sealed class Traveller(int player, Session session, Notes notes)
{
    private const int LossesToGather = 2;
    private const int SweepsToGather = 8;

    private static readonly TimeSpan absence = TimeSpan.FromHours(6);

    private readonly Spender spender = new(session.Ask);
    private int losses;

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

    /// <summary>Fights once, and does all that belongs to it.</summary>
    public Battle GoOn()
    {
        var (goal, earned, spent) = (Goal, session.GoldEarned, session.GoldSpent);
        // The first battle begins by itself.
        if (Session.IsInLobby) Prepare();
        var watch = new Watch(player);
        session.PlayUntil("a battle", static () => UISystem.IsOpen<BattleUI>() && BattleManager.HeroEntity != null);
        session.PlayUntil("its end", static () => UISystem.IsOpen<BattleSettlementUI>(), watch.Look);
        var battle = watch.Tell();
        notes.Battles.Add(battle);
        session.PlayUntil("the lobby", static () => Session.IsInLobby);
        session.CountGold();
        notes.Earn(goal, session.GoldEarned - earned, session.GoldSpent - spent);
        losses = battle.IsWon ? 0 : losses + 1;
        return battle;
    }

    private void Prepare()
    {
        spender.Spend();
        if (losses >= LossesToGather)
        {
            losses = 0;
            Sweep(SweepsToGather);
        }
        if (TableDataSystem.GetSingleMainTaskTableData(TaskModel.MainTaskID) is { Type: (int)ConditionType.BattleSweepNum1062 } task) Sweep(task.Condition.value);
        while (UserInfoModel.ActionPoint < GameConfig.GetEnterStageActionPointCost())
        {
            session.Leave(absence);
            notes.Absences++;
            spender.Spend();
        }
        // Some screens take up only what they have asked for themselves.
        session.LogIn();
        session.Choose(Goal.Difficulty);
    }

    private void Sweep(int times)
    {
        var last = MainStageModel.GetUnlockedSubStageGameData(Goal.Difficulty)!.ID - 1;
        for (var i = 0; i < times && session.Ask(new BattleSweepingReq { MainStageId = last }); i++)
            notes.Sweeps++;
        spender.Spend();
    }
}
