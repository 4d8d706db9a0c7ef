/*
 * Shows the current difficulty and mode and lets the player change them. A choice in SelectModeUI
 * comes back through UIOnSelectModeEvent, which sets the mode first and then switches between the
 * main lobby and the survival lobby. ShowSurvival does that switch, turning the two sets of
 * objects on and off against each other. RefreshMode brings the labels, the survival button and
 * the cup hint up to date.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Which difficulty and which game mode the lobby offers.</summary>
public sealed partial class HomeUI
{
    private Button stageDiffButton = null!;
    private Label diffText = null!;
    private Button stageModeButton = null!;
    private Label modeText = null!;
    private SceneObject cupValueObj = null!;
    private Label cupValueText = null!;
    private Button mowButton = null!;
    private SceneObject mowBG = null!;
    private SceneObject mowMask = null!;

    public void RefreshMode()
    {
        diffText.Text = GamePlaySystem.DifficultyName;
        modeText.Text = GamePlaySystem.Current is { } mode ? TextSystem.GetText(mode.TableData.Name) : "";
        mowButton.SceneObject.SetActive(LobbyWays.Has(LobbyWay.Survival) && GamePlaySystem.GetStatus(GamePlaySystem.MowMode) == GamePlayItem.Status.Unlock);
        // Takes the first offered mode, in list order, that still waits for cups. With none, the
        // hint is switched off and its text emptied.
        var next = GamePlaySystem.GamePlayItems.FirstOrDefault(static item => item.ItemStatus == GamePlayItem.Status.ShowCup && SelectModeUI.IsOffered(item));
        cupValueObj.SetActive(next != null);
        cupValueText.Text = next == null ? "" : TextSystem.Format(1010055, next.NeedCup, SelectModeUI.CupIcon);
    }

    public void StageModeButtonClick()
    {
        if (UISystem.Show<SelectModeUI>() is { } choice) choice.SelectModeEvent += UIOnSelectModeEvent;
    }

    public void UIOnSelectModeEvent(int modeId)
    {
        GamePlaySystem.SetGamePlay(modeId);
        // Current is read after SetGamePlay, so it is the mode now in force. A mode that is
        // neither of these two changes only what RefreshMode shows.
        if (GamePlaySystem.Current is { Id: GamePlaySystem.MowMode })
        {
            OnMowBtnClick();
        }
        else if (GamePlaySystem.Current is { Id: GamePlaySystem.AdvMode })
        {
            OnMowMainBackBtnClick();
            LobbyPopups.ShowNext();
        }
        RefreshMode();
    }

    /// <summary>Gives the screen to the survival mode's own lobby.</summary>
    public void OnMowBtnClick()
    {
        ShowSurvival(true);
        LobbyWays.Open(LobbyWay.Survival);
    }

    /// <summary>Takes the screen back from it.</summary>
    public void OnMowMainBackBtnClick()
    {
        ShowSurvival(false);
        // The entries and columns are worked out again, as features may have opened while the main
        // lobby was hidden.
        RefreshModuleUnlockState(ModuleName.None);
    }

    private void CreateModes()
    {
        stageDiffButton.OnClick.AddListener(StageDiffButtonClick);
        stageModeButton.OnClick.AddListener(StageModeButtonClick);
        mowButton.OnClick.AddListener(OnMowBtnClick);
        // Starts in the main lobby, whatever was active in the loaded objects.
        ShowSurvival(false);
    }

    private void StageDiffButtonClick()
    {
        // When the difficulty can't change, the name and the chosen stage stay as they are.
        if (!GamePlaySystem.SetNextDifficulty()) return;
        diffText.Text = GamePlaySystem.DifficultyName;
        MainStageModel.SelectStage(MainStageModel.UnlockedStageID);
    }

    private void ShowSurvival(bool isShown)
    {
        mainObj.SetActive(!isShown);
        stageContainer.SceneObject.SetActive(!isShown);
        // The whole column of offers belongs to the main mode.
        ringButton.SceneObject.Parent?.SetActive(!isShown);
        mowBG.SetActive(isShown);
        mowMask.SetActive(isShown);
    }
}
