/*
 * Links sliders and pairs of toggles to SettingModel. OnCreate wires each control to its setter
 * once, so a change goes straight to the model and there is no step to confirm. OnShow goes the
 * other way and puts the model's values into the controls; if that raises a change event, the
 * setter merely receives the value that was just read.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Volumes and switches of this device. Each change is kept at once.</summary>
public sealed class SettingsUI : BaseUI
{
    private Button mask = null!;
    private Button closeButton = null!;
    private Slider musicSlider = null!;
    private Slider soundSlider = null!;
    private ToggleButton vibrateToggleOn = null!;
    private ToggleButton vibrateToggleOff = null!;
    private ToggleButton damageToggleOn = null!;
    private ToggleButton damageToggleOff = null!;
    private ToggleButton joyToggleOn = null!;
    private ToggleButton joyToggleOff = null!;
    private ToggleButton frameRateToggleOn = null!;
    private ToggleButton frameRateToggleOff = null!;
    private Label verionText = null!;

    public override void OnCreate()
    {
        mask.OnClick.AddListener(Close);
        closeButton.OnClick.AddListener(Close);
        musicSlider.OnValueChanged.AddListener(SettingModel.SetMusicVolume);
        soundSlider.OnValueChanged.AddListener(SettingModel.SetSoundVolume);
        Wire(vibrateToggleOn, vibrateToggleOff, SettingModel.SetVibrateEnabled);
        Wire(damageToggleOn, damageToggleOff, SettingModel.SetDamageVisible);
        // The order counts: MoveJoy is refreshed only after the setting has changed.
        Wire(joyToggleOn, joyToggleOff, static visible =>
        {
            SettingModel.SetJoyVisible(visible);
            MoveJoy.RefreshVisible();
        });
        Wire(frameRateToggleOn, frameRateToggleOff, SettingModel.SetHighFrameRate);
    }

    public override void OnShow()
    {
        // The version label is filled only there, so the first showing needs this call too.
        OnLanguageChange();
        // Of each pair below, just the toggle that matches the setting is switched on; turning its
        // partner off is left to their group.
        musicSlider.Value = SettingModel.MusicVolume;
        soundSlider.Value = SettingModel.SoundVolume;
        (SettingModel.VibrateEnabled ? vibrateToggleOn : vibrateToggleOff).IsOn = true;
        (SettingModel.DamageVisible ? damageToggleOn : damageToggleOff).IsOn = true;
        (SettingModel.JoyVisible ? joyToggleOn : joyToggleOff).IsOn = true;
        (SettingModel.HighFrameRate ? frameRateToggleOn : frameRateToggleOff).IsOn = true;
    }

    public override void OnLanguageChange() => verionText.Text = TextSystem.Format(1160046, HostCallNative.GetAppVersion());

    // The one that goes off says nothing: its group has switched the other one on.
    private static void Wire(ToggleButton on, ToggleButton off, Action<bool> set)
    {
        // Switching from off to on reports false from one toggle and true from the other. Without
        // the test both would call the setter, and the result would hang on which came last.
        on.onValueChanged.AddListener(isOn =>
        {
            if (isOn) set(true);
        });
        off.onValueChanged.AddListener(isOn =>
        {
            if (isOn) set(false);
        });
    }
}
