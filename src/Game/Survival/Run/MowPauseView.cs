using Zelk.Controls;

namespace GameFramework;

/// <summary>The run stands still: its skills, the settings, and the ways on and out.</summary>
public sealed class MowPauseView : BaseUI
{
    private const int LeaveTitle = 1060033;
    private const int LeaveText = 1060034;

    private readonly MowSkillSlots slots = new();
    private SceneObject MainSkillPanelContent = null!;
    private SceneObject PassiveSkillPanelContent = null!;
    private Button exitBtn = null!;
    private Button backBtn = null!;
    private Button settingsBtn = null!;

    /// <summary>A run goes on.</summary>
    public static bool CanOpen => MowInGameModel.IsStartGame && !MowInGameModel.IsGameOver && !MowInGameModel.IsGamePause;

    public override void OnCreate()
    {
        exitBtn.OnClick.AddListener(OnExitBtnClick);
        backBtn.OnClick.AddListener(Close);
        settingsBtn.OnClick.AddListener(static () => UISystem.Show("SettingsUI"));
        slots.Collect(MainSkillPanelContent, PassiveSkillPanelContent);
    }

    public override void OnShow()
    {
        MowManager.GamePause();
        slots.Reset();
        slots.Show(withLevels: true);
        if (!GuideSystem.IsGuideEnd(GuideSection.Mow)) UISystem.Get<GuideUI>()?.HideCurrentStep();
    }

    public override void OnHide()
    {
        if (!GuideSystem.IsGuideEnd(GuideSection.Mow)) UISystem.Get<GuideUI>()?.ShowCurrentStep();
        RunScreens.GoOn();
    }

    private void OnExitBtnClick() => ConfirmUI.Ask(TextSystem.GetText(LeaveTitle), TextSystem.GetText(LeaveText), ConfirmBackToHomeCallback,
        red: ConfirmUI.RedButton.Confirm);

    // A run that was left counts as lost: what was gathered stays. It stands still until the server has counted it.
    private void ConfirmBackToHomeCallback(bool isConfirmed)
    {
        if (!isConfirmed) return;
        MowInGameModel.OnMowBattleEndReq(false);
        Close();
    }
}
