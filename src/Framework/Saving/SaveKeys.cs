namespace GameFramework;

/// <summary>Values that every account on this device shares.</summary>
public enum NoAccountKey
{
    ServerIndex,
    Platform,
    PlatformUID,
    LoginUsername,
    LoginPassword,
    IsPoorDevice,
}

/// <summary>Values that each account has for itself.</summary>
public enum AccountKey
{
    LastLoginServerID,
    ShowDamage,
    Setting,
    MusicVolume,
    SoundVolume,
    WeaponType,
    EmojiHistory,
    MoviePopupTime,
    AutoLeaveRoom,
    Difficulty,
}

/// <summary>Where an account comes from.</summary>
public enum AccountPlatform
{
    Guest = 0,
    Google = 1,
    Pelvix = 2,
    Apple = 3,
    Tirn = 4,
}
