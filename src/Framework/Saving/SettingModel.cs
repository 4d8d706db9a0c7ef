using Zelk.Platform;

namespace GameFramework;

[Flags]
public enum SwitchSettingEnum
{
    Vibrate = 1,
    Damage = 2,
    Joy = 4,
    HighFrameRate = 8,
}

/// <summary>The player's settings on this device: language, switches, volumes. Each change is kept at once.</summary>
public static class SettingModel
{
    // One number holds the language's row in its low byte and the switches above it; 0 means that nothing was saved.
    private const int LanguageBit = 8;
    private const int Low8Bit = 255;
    private const SwitchSettingEnum Defaults = SwitchSettingEnum.Vibrate | SwitchSettingEnum.Damage | SwitchSettingEnum.Joy;

    private static SwitchSettingEnum options = Defaults;

    static SettingModel() => Statics.Register(typeof(SettingModel), () => (options, CurrentLanguage) = (Defaults, null));

    public static event Action? Event_LanguageChanged;

    public static LanguageTableData? CurrentLanguage { get; private set; }

    public static float MusicVolume { get; private set; } = 1;

    public static float SoundVolume { get; private set; } = 1;

    public static bool VibrateEnabled => Has(SwitchSettingEnum.Vibrate);

    public static bool DamageVisible => Has(SwitchSettingEnum.Damage);

    public static bool JoyVisible => Has(SwitchSettingEnum.Joy);

    public static bool HighFrameRate => Has(SwitchSettingEnum.HighFrameRate);

    /// <summary>Reads what was saved and puts it to work; once, before the sign-in.</summary>
    public static void InitializeLocalData()
    {
        var saved = LocalSaveSystem.LoadSetting();
        options = saved == 0 ? Defaults : (SwitchSettingEnum)(saved >> LanguageBit);
        CurrentLanguage = (saved == 0 ? null : TableDataSystem.GetSingleLanguageTableData(saved & Low8Bit)) ?? TextSystem.GetDeviceLanguageData();
        SoundSystem.MusicVolume = MusicVolume = LocalSaveSystem.LoadMusicVolume();
        SoundSystem.SoundVolume = SoundVolume = LocalSaveSystem.LoadSoundVolume();
        UpdateFrameRate();
    }

    public static void SetLanguage(LanguageTableData choiceLanguage)
    {
        CurrentLanguage = choiceLanguage;
        SaveSetting();
        Event_LanguageChanged.Raise();
    }

    /// <summary>Shows everything anew in the same language, after an update of the texts.</summary>
    public static void RenewLanguage()
    {
        if (CurrentLanguage != null) CurrentLanguage = TableDataSystem.GetSingleLanguageTableData(CurrentLanguage.ID) ?? CurrentLanguage;
        Event_LanguageChanged.Raise();
    }

    public static void SetMusicVolume(float volume)
    {
        SoundSystem.MusicVolume = MusicVolume = volume;
        LocalSaveSystem.SaveMusicVolume(volume);
    }

    public static void SetSoundVolume(float volume)
    {
        SoundSystem.SoundVolume = SoundVolume = volume;
        LocalSaveSystem.SaveSoundVolume(volume);
    }

    public static void SetVibrateEnabled(bool enabled) => Switch(SwitchSettingEnum.Vibrate, enabled);

    public static void SetDamageVisible(bool visible) => Switch(SwitchSettingEnum.Damage, visible);

    public static void SetJoyVisible(bool visible) => Switch(SwitchSettingEnum.Joy, visible);

    public static void SetHighFrameRate(bool high)
    {
        Switch(SwitchSettingEnum.HighFrameRate, high);
        UpdateFrameRate();
    }

    // Asked with every hit: the enumeration's own question makes objects in builds for debugging.
    private static bool Has(SwitchSettingEnum option) => (options & option) != 0;

    private static void Switch(SwitchSettingEnum option, bool isOn)
    {
        options = isOn ? options | option : options & ~option;
        SaveSetting();
    }

    private static void SaveSetting() => LocalSaveSystem.SaveSetting((CurrentLanguage?.ID ?? 0) | (int)options << LanguageBit);

    private static void UpdateFrameRate()
    {
        Application.TargetFrameRate = HighFrameRate ? 60 : 30;
        Debug.Log("将帧率设置为：" + Application.TargetFrameRate);
    }
}
