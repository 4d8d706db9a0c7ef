using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Desktop.Playing;
using Zelk.Tables;

namespace Zelk.Road;

/// <summary>
/// A new player who goes from stage to stage with what battles pay. Who loses twice in a row gathers strength in the next difficulty,
/// where the first stages are open by then, or where all is won already; who is out of energy comes back another time.
/// </summary>
internal sealed class Traveller(Session session, Notes notes)
{
    private const int LossesToTurnAside = 2;
    private const int BattlesAside = 3;
    private const int SweepCostRow = 152;

    private static readonly TimeSpan absence = TimeSpan.FromHours(6);

    private readonly Spender spender = new(session.Ask);
    private int losses;
    private int aside;

    /// <summary>The furthest place of the road: all stages, and all again in the next difficulty.</summary>
    public Place Goal
    {
        get
        {
            var normal = Place.FurthestIn(DifficultyLevel.Normal);
            return notes.HasWon(normal) ? Place.FurthestIn(DifficultyLevel.Hard) : normal;
        }
    }

    /// <summary>Fights once, and does all that belongs to it.</summary>
    public Battle GoOn()
    {
        var (goal, earned, spent) = (Goal, session.GoldEarned, session.GoldSpent);
        // The first battle begins by itself.
        if (Session.IsInLobby) Prepare();
        var watch = new Watch();
        session.PlayUntil("a battle", static () => UISystem.IsOpen<BattleUI>() && BattleManager.HeroEntity != null);
        session.PlayUntil("its end", static () => UISystem.IsOpen<BattleSettlementUI>(), watch.Look);
        var battle = watch.Tell();
        notes.Battles.Add(battle);
        session.PlayUntil("the lobby", static () => Session.IsInLobby);
        session.CountGold();
        notes.Earn(goal, session.GoldEarned - earned, session.GoldSpent - spent);
        if (aside > 0) aside = battle.IsWon ? aside - 1 : 0;
        else losses = battle.IsWon ? 0 : losses + 1;
        return battle;
    }

    private void Prepare()
    {
        spender.Spend();
        if (losses >= LossesToTurnAside) TurnAside();
        while (UserInfoModel.ActionPoint < GameConfig.GetEnterStageActionPointCost())
        {
            session.Leave(absence);
            notes.Absences++;
            spender.Spend();
        }
        // Some screens take up only what they have asked for themselves.
        session.LogIn();
        session.Choose(aside > 0 ? DifficultyLevel.Hard : Goal.Difficulty);
    }

    private void TurnAside()
    {
        losses = 0;
        if (Goal.Difficulty == DifficultyLevel.Normal && ModuleUnlockSystem.IsModuleUnlocked(ModuleName.MainStageHard))
        {
            aside = BattlesAside;
            return;
        }
        var last = MainStageModel.UnlockedSubStageGameData!.ID - 1;
        while (UserInfoModel.ActionPoint >= TableDataSystem.GetSingleConstValueTableData(SweepCostRow)!.IntValue && session.Ask(new BattleSweepingReq { MainStageId = last }))
            notes.Sweeps++;
        spender.Spend();
    }
}
