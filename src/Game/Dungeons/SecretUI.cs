/*
 * Shows the page's adventures and leads on to the daily dungeons. The other buttons are locked
 * once in OnCreate and answer with a text, while the lock of the daily one is worked out at each
 * OnShow, because the module may be unlocked between two visits.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The lobby's page of rarer adventures. Only the daily dungeons can be entered.</summary>
public sealed class SecretUI : BaseUI
{
    private const int ClosedText = 1000419;

    private SceneObject vfx = null!;
    private Button unionBtn = null!;
    private Button towerBtn = null!;
    private Button dailyBtn = null!;
    private Button timeBtn = null!;
    private Button arenaBtn = null!;
    private Button activityBtn = null!;

    public override void OnCreate()
    {
        dailyBtn.OnClick.AddListener(OpenDungeons);
        foreach (var button in (Button[])[unionBtn, towerBtn, timeBtn, arenaBtn, activityBtn])
        {
            ShowLock(button, true);
            button.OnClick.AddListener(static () => TipsUIManager.ShowByTextID(ClosedText));
        }
    }

    public override void OnShow()
    {
        vfx.SetActive(true);
        ShowLock(dailyBtn, !ModuleUnlockSystem.IsModuleUnlocked(ModuleName.SecretDaily));
    }

    public void OpenDungeons()
    {
        // Checked here as well as in OnShow, because the lock drawn on the button doesn't stop a
        // click.
        if (ModuleUnlockSystem.IsModuleUnlockAndTips(ModuleName.SecretDaily)) UISystem.Show<DungeonUI>();
    }

    /// <summary>
    /// Both parts are optional: a button without a "lock" child or without SetGrayMat just goes
    /// without that sign.
    /// </summary>
    private static void ShowLock(Button place, bool isLocked)
    {
        place.SceneObject.FindInTree("lock")?.SetActive(isLocked);
        place.GetComponent<SetGrayMat>()?.SetGray(isLocked);
    }
}
