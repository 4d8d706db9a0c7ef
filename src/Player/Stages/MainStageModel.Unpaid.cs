using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>
/// A battle whose end the server could not keep, as on a full disk. Since another battle takes its place on the server, its end is told
/// again before.
/// </summary>
public static partial class MainStageModel
{
    private static UnpaidBattle? unpaid;

    // Those who wait for the answer.
    private static Action<bool>? settling;

    /// <param name="Difficulty">In which it was fought.</param>
    /// <param name="SubStage">What a victory still has to open behind it; none when that is done.</param>
    /// <param name="Result">What the server is told.</param>
    /// <param name="ReportDoors">Tells it before by which doors the hero came there.</param>
    private sealed record UnpaidBattle(DifficultyLevel Difficulty, SubStageGameData? SubStage, EndBattleReq Result, Action? ReportDoors);

    /// <summary>Notes that the end of the battle just fought still has to be told.</summary>
    /// <param name="result">What the server could not keep.</param>
    /// <param name="reportDoors">Tells it what it could not keep before.</param>
    public static void KeepUnpaid(EndBattleReq result, Action? reportDoors) =>
        unpaid = new(CurrentDifficulty, result.IsWin ? Current.Played : null, result, reportDoors);

    /// <summary>Has the server count the last battle, if it could not before.</summary>
    /// <param name="then">Hears whether another one may begin.</param>
    public static void SettleUnpaid(Action<bool> then)
    {
        if (unpaid is not { } battle)
        {
            then(true);
            return;
        }
        settling += then;
        if (settling != then) return;
        battle.ReportDoors?.Invoke();
        NetworkSystem.Send(battle.Result, data =>
        {
            if (data.IsDecided) unpaid = null;
            if (data.isSucceed)
            {
                Complete(battle);
                TakePay(data.Message<EndBattleResp>());
            }
            var waiting = settling;
            settling = null;
            waiting?.Invoke(data.IsDecided);
        });
    }

    // The player may have chosen something else meanwhile.
    private static void Complete(UnpaidBattle battle)
    {
        if (battle.SubStage == null) return;
        var (difficulty, selected) = (CurrentDifficulty, Current.Selected);
        CurrentDifficulty = battle.Difficulty;
        Current.Played = battle.SubStage;
        CompleteSubStage();
        CurrentDifficulty = difficulty;
        Current.Selected = Current.Played = selected;
    }

    private static void TakePay(EndBattleResp reply)
    {
        UserInfoModel.SetLevelAndExp(reply.Lv, (int)reply.Exp);
        Event_BattlePaid.Raise([.. reply.ItemList, .. reply.BattleBox]);
    }
}
