/*
 * Starts or resumes a battle of the main mode. Start and Resume each prepare BattleModel, then
 * launch EnterBattle without waiting for it. BuildBattle does the work in a fixed order behind the
 * loading screen, and EnterBattle turns a failure there into a return to the main screen with a
 * message.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace GameFramework;

/// <summary>Leads from the lobby into a battle of the main mode, and back.</summary>
internal sealed class BattleEntry : IBattleEntry
{
    private const int CannotBeginText = 1931046;

    // Its place is settled before there is anything of it.
    private bool isEntering;

    /// <summary>
    /// isEntering bridges the time in which the battle is being built, so a caller sees it as
    /// running before the mode is set.
    /// </summary>
    public bool IsRunning => isEntering || BattleManager.Mode == BattleMode.MainStage;

    public long HeroMaxHP => HeroModel.CurUseHeroGameData is { } hero ? new HeroAttributeData(hero.ID).HPMax.Value : 0;

    public void Start(StartBattleResp counters)
    {
        BattleModel.Initialize(counters.ReliveCountInBattle, counters.TodayReliveLeftCount, counters.TodayFreeReliveLeftCount,
            counters.TodayRouletteLeftCount, counters.WatchAdvAcquireAllSkillsCount);
        EnterBattle().Forget();
    }

    public void Resume(UncompletedBattleGameData battle)
    {
        BattleModel.ResumeUncompletedBattle();
        EnterBattle().Forget();
    }

    private async Task EnterBattle()
    {
        isEntering = true;
        try
        {
            // A cancellation passes by the recovery below; only the flag is cleared then.
            await BuildBattle();
        }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            Debug.LogError($"The battle can't begin: {exception}");
            BattleManager.DeInit();
            UISystem.Hide<LoadingUI>();
            UISystem.Show<MainUI>();
            TipsUIManager.ShowByTextID(CannotBeginText);
        }
        finally
        {
            isEntering = false;
        }
    }

    // The rooms are built behind the loading screen, and the hero falls into the first when it has gone.
    private static async Task BuildBattle()
    {
        UISystem.HideAll();
        UISystem.Show<LoadingUI>();
        Foresight.PrepareBattle().Forget();
        await Wait.NextFrame();
        BattleManager.Init(BattleMode.MainStage);
        BattleModel.RestoreUncompleteBattleData();
        await BattleManager.SwitchMode();
        // Comes after SwitchMode, so an exception there skips it.
        BattleModel.ClearUncompletedBattleData();
        await Wait.Until(static () => RoomControl.instance != null);
        await Wait.NextFrame();
        UISystem.Hide<LoadingUI>();
        // BattleUI follows a battle only if BattleManager has a hero when it is shown, so it comes
        // after the mode has been switched.
        UISystem.Show<BattleUI>();
        await Wait.NextFrame();
        BattleManager.PlayHeroDropAnimation();
    }
}
