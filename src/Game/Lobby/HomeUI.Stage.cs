/*
 * Shows the selected stage and leads on from it. RefreshStage first settles whether the button to
 * a new stage replaces the one into battle, then shows scenery, sub-stages and name. Choosing
 * another stage raises an event that drops the way to the new stage and runs RefreshStage again.
 * The row of sub-stages works both ways: the code moves it to a sub-stage, and whatever comes to
 * its centre becomes the selected one.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The chosen stage: its scenery, its name, and the row of its sub-stages.</summary>
public sealed partial class HomeUI
{
    /// <summary>
    /// Each scenery is made once for its stage and difficulty, then kept and only switched on or
    /// off.
    /// </summary>
    private readonly Dictionary<(int Stage, DifficultyLevel Difficulty), SceneObject> sceneries = [];
    private Label stageNameText = null!;
    private Transform stageContainer = null!;
    private ListView subStageListView = null!;
    private Button enterStageButton = null!;
    private Button enterNextStageButton = null!;
    private SceneObject? shownScenery;
    private int stageID;
    private int maxUnlockChildChapterIndex;
    private bool leadsToNewStage;

    /// <summary>
    /// Shows the chosen stage anew. After a battle that opened another stage, the way there takes the place of the way into battle, until the
    /// player has been there or chooses a stage.
    /// </summary>
    public void RefreshStage()
    {
        // These marks count once: they are read and then cleared, so a later refresh does not take
        // the same battle for a new one.
        if (MainStageModel.JustBattled)
        {
            leadsToNewStage = MainStageModel.UnlockNewStage && LobbyWays.Has(LobbyWay.World);
            (MainStageModel.JustBattled, MainStageModel.UnlockNewStage) = (false, false);
            if (leadsToNewStage)
            {
                WorldMapUI.ShouldPlayUnlockAnimation = true;
                GuideSystem.UnlockGuide(GuideSection.UnlockNewStage, true);
            }
        }
        // Once the world map's mark is gone, the way to the new stage goes too. The &= can only
        // take it away, never bring it back.
        leadsToNewStage &= WorldMapUI.ShouldPlayUnlockAnimation;
        ShowWayOn();
        // What was shown before the battle stays until then; after a new start there is nothing yet.
        if (leadsToNewStage && shownScenery != null) return;
        var id = MainStageModel.SelectedStageID;
        ShowScenery(id);
        RefreshSubStage(id);
        ShowStageName(id);
    }

    public void RefreshSubStage(int stageID)
    {
        // Kept for OnRefreshSubStageItem, which gets only a row and an index, so it must be set
        // before the list refreshes.
        this.stageID = stageID;
        var count = MainStageModel.GetStage(stageID)?.SubStageCount ?? 0;
        // An earlier stage is open to its last sub-stage, the newest one up to the unlocked
        // sub-stage, and a later one stands at its first. With stage 5 and sub-stage 3 unlocked
        // and 8 sub-stages each, stage 4 gives 7, stage 5 gives 2 and stage 6 gives 0.
        maxUnlockChildChapterIndex = stageID.CompareTo(MainStageModel.UnlockedStageID) switch
        {
            < 0 => count - 1,
            0 => MainStageModel.UnlockedSubStageID - 1,
            _ => 0,
        };
        subStageListView.Refresh(count, false);
        // An unknown stage has a count of 0 and leaves the row empty, with nothing to move to. Max
        // keeps the index from falling below 0 when no sub-stage is unlocked.
        if (count > 0) GotoSubChapterByIndex(Math.Max(maxUnlockChildChapterIndex, 0));
    }

    public void GotoSubChapterByIndex(int index) => subStageListView.MoveTargetToCenterAnimated(index);

    private void CreateStage()
    {
        subStageListView.Event_OnRefreshScrollViewItem += OnRefreshSubStageItem;
        subStageListView.Event_OnChildCenterOn += OnSubStageItemCenterOn;
        enterStageButton.OnClick.AddListener(OnEnterStageButtonClick);
        enterNextStageButton.OnClick.AddListener(static () => UISystem.Get<MainUI>()?.ToWorldUI());
        MainStageModel.Event_SelectedStageIDChanged += () =>
        {
            // Cleared before the refresh, which would otherwise return early and keep the old
            // scenery.
            leadsToNewStage = false;
            RefreshStage();
        };
    }

    private void ShowWayOn()
    {
        stageDiffButton.SceneObject.SetActive(!leadsToNewStage);
        enterStageButton.SceneObject.SetActive(!leadsToNewStage && LobbyWays.Has(LobbyWay.StageDetail));
        enterNextStageButton.SceneObject.SetActive(leadsToNewStage);
        // Its lesson may have been left at another step.
        var step = leadsToNewStage ? GuideStep.NewStageBegin : GuideStep.NewStageFight;
        // Only a lesson already between these steps is moved. One that has not begun or is over
        // stays untouched.
        if (GuideSystem.CurrentStep is >= GuideStep.NewStageBegin and < GuideStep.NewStageEnd && GuideSystem.CurrentStep != step) GuideSystem.SetStep(step);
    }

    private void ShowScenery(int id)
    {
        var difficulty = MainStageModel.CurrentDifficulty;
        if (!sceneries.TryGetValue((id, difficulty), out var scenery))
        {
            // Without a scenery the one shown before stays, and nothing is stored, so the next
            // call tries again.
            if (SceneryLight.MakeScenery(id, difficulty, stageContainer) is not { } made) return;
            sceneries[(id, difficulty)] = scenery = made;
            // Behind everything else of the lobby, and redrawn without it.
            if (scenery.GetComponent<Canvas>() is { } canvas) canvas.SortingOrder = UICanvas.SortingOrder - 1;
            scenery.GetComponentInTree<Button>(true)?.OnClick.AddListener(static () => UISystem.Show<StageChooseUI>());
        }
        // The old scenery is hidden only when another takes its place.
        if (shownScenery != scenery) shownScenery?.SetActive(false);
        shownScenery = scenery;
        scenery.SetActive(true);
    }

    private void ShowStageName(int id) => stageNameText.Text = $"<size=36>{id}</size>.{MainStageModel.GetStageName(id)}";

    private void OnRefreshSubStageItem(SceneObject row, int index)
    {
        if (MainStageModel.GetStage(stageID)?.GetSubStageByIndex(index) is { } subStage)
            row.GetComponent<SubStageItem>()?.Refresh(stageID, subStage.SubStageID);
    }

    /// <summary>
    /// Rows count from 0 and sub-stages from 1: row 2 selects sub-stage 3.
    /// </summary>
    private void OnSubStageItemCenterOn(int index) => MainStageModel.SelectSubStage(index + 1);

    private void OnEnterStageButtonClick()
    {
        // The pattern also catches null, so having no selected sub-stage gives the same tip as a
        // locked one.
        if (MainStageModel.SelectedSubStageGameData is not { IsLocked: false }) TipsUIManager.ShowByTextID(1051505);
        else LobbyWays.Open(LobbyWay.StageDetail);
    }
}
