namespace GameFramework;

/// <summary>The screens that stop a run. Several may lie over each other: a wheel and a new level can come in one step.</summary>
internal static class RunScreens
{
    private static bool IsAnyOpen =>
        UISystem.IsOpen<MowSkillExpUpgradeView>() || UISystem.IsOpen<MowBoxWheelSkillView>() || UISystem.IsOpen<MowPauseView>()
        || UISystem.IsOpen<MowRebornUI>() || UISystem.IsOpen<MowGameOverView>();

    /// <summary>For a screen that has just closed: the run goes on unless another one still stops it.</summary>
    public static void GoOn()
    {
        if (!IsAnyOpen) MowManager.GamePlay();
    }
}
