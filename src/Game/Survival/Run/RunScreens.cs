namespace GameFramework;

/// <summary>The screens that stop a run. Several may be due at once: wheels and new levels can come in one step.</summary>
internal static class RunScreens
{
    private static readonly Queue<string> waiting = [];

    static RunScreens() => Statics.Register(typeof(RunScreens), waiting.Clear);

    private static bool IsAnyOpen =>
        UISystem.IsOpen<MowSkillExpUpgradeView>() || UISystem.IsOpen<MowBoxWheelSkillView>() || UISystem.IsOpen<MowPauseView>()
        || UISystem.IsOpen<MowRebornUI>() || UISystem.IsOpen<MowGameOverView>();

    /// <summary>Has the player choose. What can be had is drawn when all choices before it are made.</summary>
    public static void Offer<T>() where T : BaseUI
    {
        if (IsAnyOpen) waiting.Enqueue(UISystem.GetUIName<T>());
        else UISystem.Show<T>();
    }

    /// <summary>For a screen that has just closed: the run goes on unless it is decided, or there is still something to choose.</summary>
    public static void GoOn()
    {
        if (IsAnyOpen || MowInGameModel.IsGameOver) return;
        if (waiting.TryDequeue(out var next)) UISystem.Show(next);
        else MowManager.GamePlay();
    }

    /// <summary>The hero who could have chosen is gone.</summary>
    public static void Forget() => waiting.Clear();
}
