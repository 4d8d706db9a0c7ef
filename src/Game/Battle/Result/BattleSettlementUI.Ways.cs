/*
 * Wires the buttons that lead out of a finished battle and carries the player to the lobby or on
 * to another module. CreateWays attaches the handlers once, and ShowWays sets visibility, grey
 * look and badges each time the result is shown. Continue and the shortcuts both end in
 * BattleEndUIControl, which swaps the battle screens for MainUI and, after an accepted answer,
 * starts opening boxes. Whatever follows in the lobby is started after that and waits a frame.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Task = System.Threading.Tasks.Task;

namespace GameFramework;

/// <summary>The ways out of a battle that is over: to the lobby, or to where a beaten hero grows stronger.</summary>
public sealed partial class BattleSettlementUI
{
    private Button continueButton = null!;
    private SceneObject shortcuts = null!;
    private Button equipBtn = null!;
    private Button heroBtn = null!;
    private Button recruitBtn = null!;
    private SceneObject equipRedDot = null!;
    private SceneObject heroRedDot = null!;
    private SceneObject recruitRedDot = null!;

    private void CreateWays()
    {
        continueButton.OnClick.AddListener(OnContinueButtonClick);
        // Who can't forge yet strengthens.
        equipBtn.OnClick.AddListener(static () => LeaveTo(ModuleUnlockSystem.IsModuleUnlocked(ModuleName.EquipForging) ? ModuleName.EquipForging : ModuleName.EquipUpgrade));
        heroBtn.OnClick.AddListener(static () => LeaveTo(ModuleName.Hero));
        recruitBtn.OnClick.AddListener(static () => LeaveTo(ModuleName.Call));
    }

    private void ShowWays()
    {
        shortcuts.SetActive(HasShortcuts);
        // Whether the button exists depends on forging, but its grey look depends on EquipUpgrade,
        // the module its click falls back on while forging is locked.
        ShowWay(equipBtn, GotoTargetFunction.CanGoto(ModuleName.EquipForging), ModuleName.EquipUpgrade, equipRedDot, "EquipUIForge.StoveUIForging");
        ShowWay(heroBtn, GotoTargetFunction.CanGoto(ModuleName.Hero), ModuleName.Hero, heroRedDot, "EquipBtn.HeroLevelUp");
        ShowWay(recruitBtn, LobbyWays.Has(LobbyWay.Call), ModuleName.Call, recruitRedDot, "CallBtn");
    }

    private static void ShowWay(Button button, bool exists, ModuleName module, SceneObject badge, string badgeKey)
    {
        button.SceneObject.SetActive(exists);
        button.GetComponent<SetGrayMat>()?.SetGray(!ModuleUnlockSystem.IsModuleVisible(module));
        badge.SetActive(RedDotManager.IsValid(badgeKey));
    }

    private void OnContinueButtonClick()
    {
        // Settled before the screens change. A missing sub-stage compares as false and a missing
        // constant row counts as int.MaxValue, so neither leads to an offer.
        var mayOfferRecharge = !IsWin && LocalSaveSystem.LoadShowFirstRecharge() && LobbyWays.Has(LobbyWay.FirstRecharge) && FirstRechargeModel.HasOffer
            && MainStageModel.CurrentSubStageGameData?.RowID >= (TableDataSystem.GetConstantRow(Constant.SubStageOfFirstOffer)?.IntValue ?? int.MaxValue);
        // The shortcuts need no such step, as HasShortcuts hides them after a victory.
        if (answer == Answer.Accepted && IsWin) MainStageModel.CompleteSubStage();
        BattleEndUIControl();
        if (mayOfferRecharge) OfferRecharge().Forget();
    }

    private static async Task OfferRecharge()
    {
        await Wait.NextFrame();
        LocalSaveSystem.SaveShowFirstRecharge();
        LobbyWays.Open(LobbyWay.FirstRecharge);
    }

    private static void LeaveTo(ModuleName module)
    {
        // A locked module stops here with the result still open, so another way can be chosen.
        if (ModuleUnlockSystem.IsModuleLockedAndTips(module)) return;
        UISystem.Get<BattleSettlementUI>()?.BattleEndUIControl();
        GoTo(module).Forget();
    }

    private static async Task GoTo(ModuleName module)
    {
        await Wait.NextFrame();
        // The call screen is reached through MainUI, which BattleEndUIControl has shown a frame
        // earlier.
        if (module == ModuleName.Call) UISystem.Get<MainUI>()?.ToCallUI();
        else GotoTargetFunction.GotoByFunction(module);
    }

    private void BattleEndUIControl()
    {
        MainStageModel.JustBattled = true;
        Close();
        UISystem.Hide<BattleUI>();
        UISystem.Show<MainUI>();
        // The rewards are copied into an array first: OpenBoxes goes on a frame later and must not
        // depend on rewardList, which the next result clears.
        if (answer == Answer.Accepted) OpenBoxes([.. rewardList.Select(static reward => (reward.id, reward.count))]).Forget();
    }

    /// <summary>Opens what a battle has brought in boxes.</summary>
    internal static async Task OpenBoxes((int ID, long Count)[] rewards)
    {
        await Wait.NextFrame();
        var boxes = TableDataSystem.GetConstantRow(Constant.BoxesOpenedAfterBattle)?.IntArray ?? [];
        // The request takes an int, so a larger count is capped rather than wrapped: 3,000,000,000
        // goes out as 2,147,483,647.
        foreach (var (id, count) in rewards)
            if (boxes.Contains(id))
                NetworkSystem.Send(new OpenItemBoxReq { ItemId = id, Count = (int)Math.Min(count, int.MaxValue) });
    }
}
