using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Desktop.Playing;
using Zelk.Tables;

namespace Zelk.Road;

/// <summary>A new player who goes from stage to stage with what battles pay, and comes back when there is energy again.</summary>
internal sealed class Traveller(Session session, Notes notes)
{
    private const int LossesToGiveUp = 2;
    private const int SweepCostRow = 152;

    private static readonly TimeSpan absence = TimeSpan.FromHours(6);

    private readonly Spender spender = new(session.Ask);
    private int losses;

    /// <summary>The battle that comes next, such as "3-1", or "Hard 1-1".</summary>
    public static string Place => NameOf(MainStageModel.CurrentDifficulty, MainStageModel.UnlockedStageID, MainStageModel.UnlockedSubStageID);

    public static string NameOf(DifficultyLevel difficulty, int stage, int subStage) =>
        $"{(difficulty == DifficultyLevel.Normal ? "" : difficulty + " ")}{stage}-{subStage}";

    /// <summary>Fights the furthest battle once, and does all that belongs to it.</summary>
    /// <returns>Whether it was won.</returns>
    public bool GoOn()
    {
        if (Session.IsInLobby)
        {
            Prepare();
            while (UserInfoModel.ActionPoint < GameConfig.GetEnterStageActionPointCost())
            {
                session.Leave(absence);
                notes.Absences++;
                Prepare();
            }
        }
        var watch = new Watch();
        session.PlayUntil("a battle", static () => UISystem.IsOpen<BattleUI>() && BattleManager.HeroEntity != null);
        session.PlayUntil("its end", static () => UISystem.IsOpen<BattleSettlementUI>(), watch.Look);
        var battle = watch.Tell();
        notes.Battles.Add(battle);
        session.PlayUntil("the lobby", static () => Session.IsInLobby);
        losses = battle.IsWon ? 0 : losses + 1;
        return battle.IsWon;
    }

    private void Prepare()
    {
        var (earned, spent) = (session.GoldEarned, session.GoldSpent);
        spender.Spend();
        if (losses >= LossesToGiveUp) Sweep();
        var place = Place;
        notes.Earned[place] = notes.Earned.GetValueOrDefault(place) + session.GoldEarned - earned;
        notes.Spent[place] = notes.Spent.GetValueOrDefault(place) + session.GoldSpent - spent;
        // Some screens redraw what they have asked for themselves only.
        session.LogIn();
    }

    // Who doesn't get on gathers strength where it is easy, and tries again another day.
    private void Sweep()
    {
        losses = 0;
        var last = MainStageModel.UnlockedSubStageGameData!.ID - 1;
        while (UserInfoModel.ActionPoint >= TableDataSystem.GetSingleConstValueTableData(SweepCostRow)!.IntValue && session.Ask(new BattleSweepingReq { MainStageId = last }))
            notes.Sweeps[Place] = notes.Sweeps.GetValueOrDefault(Place) + 1;
        spender.Spend();
    }
}
