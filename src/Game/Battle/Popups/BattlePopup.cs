namespace GameFramework;

/// <summary>The base of popups over a battle, which stands still while one is open.</summary>
public abstract class BattlePopup : BaseUI
{
    /// <summary>Stops the fight and takes the stick away.</summary>
    protected void Freeze()
    {
        HoldPause();
        BattleManager.EnableJoy(false);
    }

    /// <summary>The fight goes on; a cleared room may have waited for that to open its door.</summary>
    protected void GoOn()
    {
        ReleasePause();
        if (BattleManager.HeroEntity == null) return;
        BattleManager.EnableJoy(true);
        BattleManager.RoomGenerate.CheckToOpenDoor(0);
    }

    /// <summary>The lesson of the first battle gives way to the popup.</summary>
    protected static void HideLesson()
    {
        if (!GuideSystem.IsGuideEnd(GuideSection.MainStageBattle)) UISystem.Get<GuideUI>()?.HideCurrentStep();
    }

    protected static void ShowLesson()
    {
        if (!GuideSystem.IsGuideEnd(GuideSection.MainStageBattle)) UISystem.Get<GuideUI>()?.ShowCurrentStep();
    }
}
