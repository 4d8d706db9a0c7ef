using Task = System.Threading.Tasks.Task;

namespace GameFramework;

/// <summary>Leads from the lobby into a dungeon, and back to the list of dungeons.</summary>
internal static class DungeonEntry
{
    private const float QuestionDelay = 1;

    public static void Enter(int dungeonId)
    {
        DungeonBattleModel.Init(dungeonId);
        EnterBattleScene().Forget();
    }

    /// <summary>Asks whether an interrupted battle goes on, a moment after the lobby has opened.</summary>
    public static void OfferToResume() => Timer.AddDelayFunc(QuestionDelay, ConfirmRestoreBattle, true);

    /// <summary>The player has begun something else meanwhile. A battle of the stages takes the place of the interrupted one.</summary>
    public static void WithdrawOffer()
    {
        ConfirmUI.Withdraw(ConfirmResumeBattle);
        if (BattleManager.Mode == BattleMode.MainStage) DungeonBattleModel.ClearUncompleteBattleData();
    }

    public static void ShowList()
    {
        UISystem.Hide<DungeonBattleUI>();
        UISystem.Show<MainUI>()?.ToSecretUI();
        UISystem.Get<SecretUI>()?.OpenDungeons();
    }

    private static void ConfirmRestoreBattle()
    {
        if (!DungeonBattleModel.HasUncompleteBattleGameData || BattleManager.Mode != BattleMode.None || MowInGameModel.IsStartGame) return;
        ConfirmUI.Ask(TextSystem.GetText(1051400), TextSystem.GetText(1051401), ConfirmResumeBattle, ConfirmUI.ButtonLayout.NoClose, 1051402, 1051403, red: ConfirmUI.RedButton.Cancel);
    }

    private static void ConfirmResumeBattle(bool confirm)
    {
        if (DungeonBattleModel.UncompleteBattleData is not { } battle) return;
        if (confirm && TableDataSystem.GetSingleDailyDungeonTableData(battle.DungeonsId) != null)
        {
            Enter(battle.DungeonsId);
            return;
        }
        DungeonBattleModel.ClearUncompleteBattleData();
        DungeonModel.GiveUpBattleReq();
    }

    private static async Task EnterBattleScene()
    {
        UISystem.HideAll();
        UISystem.Show<LoadingUI>();
        await Wait.NextFrame();
        BattleManager.Init(BattleMode.Dungeon);
        DungeonBattleModel.RestoreUncompleteBattleData();
        await BattleManager.SwitchMode();
        DungeonBattleModel.ClearUncompleteBattleData();
        await Wait.Until(static () => RoomControl.instance != null);
        await Wait.NextFrame();
        UISystem.Hide<LoadingUI>();
        UISystem.Show<DungeonBattleUI>();
        await Wait.NextFrame();
        BattleManager.PlayHeroDropAnimation();
    }
}
