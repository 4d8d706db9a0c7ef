using Zelk.Controls;

namespace GameFramework;

/// <summary>Pauses a battle, shows the skills learned in it, and leads out of it.</summary>
public sealed class BattlePauseUI : BattlePopup
{
    private Button resumeButton = null!;
    private Button homeButton = null!;
    private Button settingsButton = null!;
    private SceneObject emptyTip = null!;
    private ListView skillListView = null!;
    private List<int> skillIDList = [];

    /// <summary>A battle goes on, and not only behind the loading screen. One that is decided can't be left any more: its result is on its way.</summary>
    public static bool CanOpen => BattleManager.Mode != BattleMode.None && !BattleManager.IsDecided && !GameLogic.IsHeld && !UISystem.IsOpen<LoadingUI>();

    public override void OnCreate()
    {
        resumeButton.OnClick.AddListener(Close);
        homeButton.OnClick.AddListener(OnHomeButtonClick);
        settingsButton.OnClick.AddListener(OnSettingsButtonClick);
        settingsButton.SceneObject.SetActive(AssetSystem.Have("SettingsUI"));
        skillListView.Event_OnCreateScrollViewItem += static row => row.GetComponent<SkillNameItem>()!.Event_OnClick += static item =>
            SmallTips.SetSkillInfo(item.SkillID, item.Rectangle);
        skillListView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<SkillNameItem>()!.SkillID = skillIDList[index];
    }

    public override void OnShow()
    {
        Freeze();
        HideLesson();
        skillIDList = BattleManager.HeroEntity?.learnSkillList ?? [];
        emptyTip.SetActive(skillIDList.Count == 0);
        skillListView.Refresh(skillIDList.Count, true);
    }

    public override void OnHide()
    {
        ReleasePause();
        if (!BattleManager.RoomGenerate.IsAutoLeavingRoom) BattleManager.EnableJoy(true);
        ShowLesson();
    }

    private static void OnHomeButtonClick() => ConfirmUI.Ask(TextSystem.GetText(1051105), TextSystem.GetText(1051106), ConfirmBackToHomeCallback,
        confirmText: 1051107, cancelText: 1051108, red: ConfirmUI.RedButton.Confirm);

    // The fight rests until the server knows, and the menu closes with it.
    private static void ConfirmBackToHomeCallback(bool confirm)
    {
        if (confirm) BattleManager.BattleHandler?.OnConfirmBackToHome();
    }

    private static void OnSettingsButtonClick() => UISystem.Show("SettingsUI");
}
