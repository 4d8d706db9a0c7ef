/*
 * Shows the player's battle power behind a translated caption. RefreshText looks the caption up
 * anew each time, so the same method serves both a change of power and a change of language.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>How strong the player is, all in all.</summary>
public sealed class BattlePowerBar : BindableBehaviour
{
    private Label battlePowerText = null!;

    public void RefreshText() => battlePowerText.SetText($"{TextSystem.GetText(1000208)}{UserInfoModel.BattlePower}");

    protected override void OnCreated() => SettingModel.Event_LanguageChanged += RefreshText;

    protected override void OnStarted()
    {
        UserInfoModel.Event_BattlePowerChanged += UserInfoModel_Event_BattlePowerChanged;
        RefreshText();
    }

    /// <summary>
    /// The two subscriptions are made at different moments, in OnCreated and OnStarted, but both
    /// end here.
    /// </summary>
    protected override void OnDestroyed()
    {
        SettingModel.Event_LanguageChanged -= RefreshText;
        UserInfoModel.Event_BattlePowerChanged -= UserInfoModel_Event_BattlePowerChanged;
    }

    private void UserInfoModel_Event_BattlePowerChanged(long old, long change) => RefreshText();
}
