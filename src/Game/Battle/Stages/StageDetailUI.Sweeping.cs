/*
 * Lets the player collect the drops of a won sub-stage without fighting, either the selected one
 * or the last one won. ShowSweeping decides which buttons are there and fits the popup to them. A
 * click runs through Sweep, which checks the allowance and the energy, locks the buttons and asks
 * the server; SweepRespCallBack unlocks them and leaves a message in sweepsLeft. TellSweepsLeft
 * shows that message once nothing lies in its way, and OnHide throws away one that was not shown.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Sweeping gives what a cleared sub-stage drops without a fight.</summary>
public sealed partial class StageDetailUI
{
    private const float SweepingHeight = 108;
    private const float DropRowHeight = 160;
    private const int DropsOfRow = 5;
    /// <summary>
    /// A SweepMaxNum of exactly this value means that sweeps are not counted; the label and the
    /// message then leave the number out.
    /// </summary>
    private const int NoLimit = 99999;
    private const int NotEnoughEnergyText = 1051919;
    private const int SweptText = 1051923;
    private const int SweptWithLimitText = 1051918;
    private const int NoneLeftText = 1051920;
    private const int LeftText = 1051924;

    private Button sweepButton = null!;
    private Button fastSweepButton = null!;
    private Label sweepEnergy = null!;
    private Label fastSweepEnergy = null!;
    private Label maxChapterText = null!;
    private Label sweepsLeftText = null!;
    private RectTransform window = null!;
    private RectTransform drops = null!;
    private float fullHeight;
    private float dropsBottom;
    /// <summary>
    /// True from sending a sweep until its answer, or until the popup is shown anew.
    /// </summary>
    private bool isAsking;
    /// <summary>
    /// The finished message that waits to be shown; null when there is nothing to tell.
    /// </summary>
    private string? sweepsLeft;

    /// <summary>The last sub-stage that was won in this difficulty; none before the first victory.</summary>
    private static SubStageGameData? FastSweepTarget =>
        MainStageModel.UnlockedSubStageGameData is { } open
        && TableDataSystem.GetSingleMainStageTableData(MainStageModel.IsSubStageCompleted(open.StageID, open.SubStageID) ? open.ID : open.ID - 1) is { } row
        && MainStageModel.GetStage(row.StageID)?.GetSubStageByID(row.SubStageID) is { } target && target.ID == row.ID ? target : null;

    protected override void OnUpdate()
    {
        if (Countdowns.IsDue) ShowSweepsLeft();
    }

    /// <summary>
    /// Runs once, while the layout is still untouched. Fit subtracts from the sizes remembered
    /// here, so calling it repeatedly does not shrink the window further each time.
    /// </summary>
    private void CreateSweeping()
    {
        (fullHeight, dropsBottom) = (window.Height, drops.OffsetMin.Y);
        // Both targets are looked up at the click, so they follow the current selection and
        // progress.
        sweepButton.OnClick.AddListener(() => Sweep(MainStageModel.SelectedSubStageGameData?.RowID ?? 0));
        fastSweepButton.OnClick.AddListener(() => Sweep(FastSweepTarget?.RowID ?? 0));
        GetItemTipsUI.Event_AllSeen += TellSweepsLeft;
        LobbyPopups.Event_AllShown += TellSweepsLeft;
    }

    private void ShowSweepsLeft() => sweepsLeftText.Text = TextSystem.Format(LeftText, MainStageModel.SweepsLeft);

    private void ShowSweeping()
    {
        SetAsking(false);
        var isUnlocked = ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Sweep);
        // The unlocked sub-stage itself if it has been won, otherwise the row before it: with 12
        // unlocked but not won, this is 11. Null when no such row exists in the stage data.
        var target = FastSweepTarget;
        sweepButton.SceneObject.SetActive(isUnlocked && MainStageModel.SelectedSubStageGameData is { } selected
            && MainStageModel.IsSubStageCompleted(selected.StageID, selected.SubStageID));
        fastSweepButton.SceneObject.SetActive(isUnlocked && target != null);
        var canSweep = sweepButton.SceneObject.IsActive || fastSweepButton.SceneObject.IsActive;
        Fit(canSweep ? 0 : SweepingHeight);
        sweepsLeftText.Enabled = canSweep && MainStageModel.SweepingNotify.SweepMaxNum != NoLimit;
        var cost = isUnlocked ? $"-{TableDataSystem.GetConstantRow(Constant.EnergyOfSweep)?.IntValue}" : "";
        sweepEnergy.Text = fastSweepEnergy.Text = cost;
        maxChapterText.Text = isUnlocked && target != null ? $"{target.StageID}-{target.SubStageID}" : "";
    }

    // Without these buttons the popup has no place for them. All drops are seen at once: the last ones are what a difficulty is played for.
    private void Fit(float lowerBy)
    {
        // The full height has room for a second row of drops. Five drops without sweeping take 160
        // + 108 = 268 off the window, six take only 108. With nothing selected the comparison is
        // false, and the second row goes as well.
        var spareRow = MainStageModel.SelectedSubStageGameData?.DropItem.Count > DropsOfRow ? 0 : DropRowHeight;
        window.Size = window.Size with { Y = fullHeight - lowerBy - spareRow };
        drops.OffsetMin = drops.OffsetMin with { Y = dropsBottom - lowerBy };
    }

    private bool CheckCanSweep()
    {
        if (MainStageModel.SweepsLeft == 0)
        {
            TipsUIManager.ShowByTextID(NoneLeftText);
            // A month card brings more of them.
            if (GotoTargetFunction.CanGoto(ModuleName.MonthCard))
            {
                // The popup closes first, so that it does not stay open behind the month card.
                Close();
                GotoTargetFunction.GotoByFunction(ModuleName.MonthCard);
            }
            return false;
        }
        // Without a row for the cost, sweeping is not held back by energy.
        if (TableDataSystem.GetConstantRow(Constant.EnergyOfSweep) is not { } cost || UserInfoModel.ActionPoint >= cost.IntValue) return true;
        TipsUIManager.ShowByTextID(NotEnoughEnergyText);
        return false;
    }

    private void Sweep(int mainStageID)
    {
        if (isAsking || !CheckCanSweep()) return;
        // Locked before the request leaves, so a second click cannot send another one.
        SetAsking(true);
        NetworkSystem.Send(new BattleSweepingReq { MainStageId = mainStageID }, SweepRespCallBack);
    }

    private void SetAsking(bool asking)
    {
        isAsking = asking;
        // Entering the stage is locked too, so no battle begins while a sweep is unanswered.
        sweepButton.Interactable = fastSweepButton.Interactable = enterStageButton.Interactable = !asking;
    }

    private void SweepRespCallBack(NetworkGameData data)
    {
        // Comes before the check, so a refused sweep leaves the buttons usable.
        SetAsking(false);
        if (!data.IsGranted()) return;
        sweepsLeft = MainStageModel.SweepingNotify.SweepMaxNum == NoLimit ? TextSystem.GetText(SweptText) : TextSystem.Format(SweptWithLimitText, MainStageModel.SweepsLeft);
        MainStageModel.RefreshDrops(RefreshStageInfo);
        if (LobbyPopups.IsAnyWaiting) LobbyPopups.ShowNext();
        // Tells at once if nothing is in the way. Otherwise the message stays, and the events
        // wired in CreateSweeping try again.
        TellSweepsLeft();
    }

    private void TellSweepsLeft()
    {
        // It would lie over what was won, or over a new level.
        if (sweepsLeft == null || UISystem.IsOpen<GetItemTipsUI>() || LobbyPopups.IsTelling) return;
        TipsUIManager.Show(sweepsLeft);
        // Emptied once shown, because several callers come here and the message should appear once
        // per sweep.
        sweepsLeft = null;
    }
}
