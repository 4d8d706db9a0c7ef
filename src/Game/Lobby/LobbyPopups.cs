namespace GameFramework;

/// <summary>Tells the player in the lobby what has happened, one popup after the other: who has joined, a new level, new features, new skills, a new difficulty.</summary>
public static class LobbyPopups
{
    // In the order in which they are told.
    private static readonly (string Name, Func<bool> IsWaiting)[] popups =
    [
        (nameof(PlayerLevelUpUI), static () => UnlockAnnouncements.HasLevels),
        (nameof(ModuleUnlockUI), static () => UnlockAnnouncements.HasModules),
        (nameof(UnlockSkillUI), static () => UnlockAnnouncements.HasSkills),
        (nameof(DifficultyUnlockUI), static () => UnlockAnnouncements.HasDifficulty),
    ];

    private static readonly Queue<HeroGameData> heroes = new();

    static LobbyPopups() => Statics.Register(typeof(LobbyPopups), heroes.Clear, Connect, isOfAccount: true);

    /// <summary>Nothing is left to tell: the tutorial may go on.</summary>
    public static event Action? Event_AllShown;

    public static bool IsAnyWaiting => heroes.Count > 0 || UnlockAnnouncements.HasAny;

    /// <summary>One of them is open, or waits for its turn.</summary>
    public static bool IsTelling => IsAnyWaiting || Open.Any();

    private static IEnumerable<BaseUI> Open => popups.Select(static popup => UISystem.Get(popup.Name)).OfType<BaseUI>();

    /// <summary>Welcomes a hero at once, or after the battle in which they were won.</summary>
    public static void Welcome(HeroGameData hero)
    {
        if (BattleManager.Mode == BattleMode.None) TipsUIManager.ShowHeroTips(hero);
        else heroes.Enqueue(hero);
    }

    /// <summary>Opens the next popup; each calls this again when it is closed.</summary>
    public static void ShowNext()
    {
        // They stand above what follows.
        while (heroes.TryDequeue(out var hero)) TipsUIManager.ShowHeroTips(hero);
        UnlockAnnouncements.Keep();
        if (popups.FirstOrDefault(static popup => popup.IsWaiting()) is { Name: { } next }) UISystem.Show(next);
        else Event_AllShown.Raise();
    }

    private static void Connect()
    {
        UISystem.Event_UIShow += GiveWay;
        UISystem.Event_UIHide += GiveWay;
    }

    // What was gained is looked at by itself.
    private static void GiveWay(BaseUI panel)
    {
        var isSeen = !UISystem.IsOpen<GetItemTipsUI>();
        foreach (var popup in Open)
            popup.UICanvas.Enabled = isSeen;
    }
}
