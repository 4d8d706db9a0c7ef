namespace GameFramework;

/// <summary>Tells the player in the lobby what has happened, one popup after the other: a new level, then new features, then new skills.</summary>
public static class LobbyPopups
{
    static LobbyPopups() => Statics.Register(typeof(LobbyPopups), static () => { });

    /// <summary>Nothing is left to tell: the tutorial may go on.</summary>
    public static event Action? Event_AllShown;

    public static bool IsAnyWaiting => UnlockAnnouncements.HasLevels || UnlockAnnouncements.HasModules || UnlockAnnouncements.HasSkills;

    /// <summary>Opens the next popup; each calls this again when it is closed.</summary>
    public static void ShowNext()
    {
        if (UnlockAnnouncements.HasLevels) UISystem.Show<PlayerLevelUpUI>();
        else if (UnlockAnnouncements.HasModules) UISystem.Show<ModuleUnlockUI>();
        else if (UnlockAnnouncements.HasSkills) UISystem.Show<UnlockSkillUI>();
        else Event_AllShown.Raise();
    }
}
