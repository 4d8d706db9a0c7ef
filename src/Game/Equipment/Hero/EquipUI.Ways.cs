/*
 * Connects each button of the equipment screen to the screen it opens. `CreateWays` runs once and
 * wires the buttons through `LeadTo`, which hides those whose screen is absent and checks the
 * module lock at each tap. The pairs in `gates` serve only the looks: `RefreshLocks` goes through
 * them at each full refresh to grey out what is locked. `RegisterBadges` ties the red dots to the
 * same buttons.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The ways from the equipment to everything else that makes the hero stronger. Those without a screen are not there.</summary>
public sealed partial class EquipUI
{
    private const int NotOpenYet = 1000419;

    /// <summary>
    /// A null module counts as locked for good. The smelter's button is not in here, so its lock
    /// shows only when it is tapped.
    /// </summary>
    private readonly List<(Button Button, ModuleName? Module)> gates = [];
    private Button smelterButton = null!;
    private Button detailButton = null!;
    private Button powerNumber = null!;
    private Button runeButton = null!;
    private Button upgradeButton = null!;
    private Button heroButton = null!;
    private Button petButton = null!;
    private Button ringButton = null!;

    private void RegisterBadges()
    {
        RedDotManager.Register(RedDotDefine.RunesLevelUpBtn, runeButton.SceneObject, false);
        RedDotManager.Register(RedDotDefine.StoveLevelUpBtn, upgradeButton.SceneObject, false);
        RedDotManager.Register(RedDotDefine.HeroLevelUpBtn, heroButton.SceneObject, false);
        RedDotManager.Register(RedDotDefine.MagicLevelUpBtn, ringButton.SceneObject, false);
        RedDotManager.Register(RedDotDefine.EquipUIForge, upgradeButton.SceneObject, false);
    }

    /// <summary>
    /// The pet button skips `LeadTo`: it has no screen, stays visible and answers with a notice.
    /// `powerNumber` must be switched on after its `LeadTo`, which would hide it if the detail
    /// screen were absent.
    /// </summary>
    private void CreateWays()
    {
        LeadTo(smelterButton, nameof(SmelterUI), ModuleName.Smelter1006);
        LeadTo(upgradeButton, nameof(StoveUI), ModuleName.EquipUpgrade);
        LeadTo(detailButton, "HeroDetailUI");
        LeadTo(powerNumber, "HeroDetailUI");
        LeadTo(runeButton, "RunesUI", ModuleName.Rune, "weaponToggle");
        LeadTo(heroButton, "HeroUI", ModuleName.Hero);
        LeadTo(ringButton, "MagicRingBookUI", ModuleName.RingUI);
        petButton.OnClick.AddListener(static () => TipsUIManager.ShowByTextID(NotOpenYet));
        gates.AddRange([(runeButton, ModuleName.Rune), (upgradeButton, ModuleName.EquipUpgrade), (heroButton, ModuleName.Hero),
            (ringButton, ModuleName.RingUI), (petButton, null)]);
        // The number itself is no button to hide.
        powerNumber.SceneObject.SetActive(true);
    }

    /// <param name="page">A toggle of the screen to switch on.</param>
    private static void LeadTo(Button button, string screen, ModuleName gate = ModuleName.None, string? page = null)
    {
        // Decided once, at wiring.
        button.SceneObject.SetActive(AssetSystem.Have(screen));
        button.OnClick.AddListener(() =>
        {
            // Asked at each tap, so a module unlocked meanwhile opens without new wiring.
            // `ModuleName.None` skips the lock.
            if (!AssetSystem.Have(screen) || (gate != ModuleName.None && ModuleUnlockSystem.IsModuleLockedAndTips(gate))) return;
            // If the screen has no child named `page`, it still opens, on whatever page it shows
            // by itself.
            if (UISystem.Show(screen) is { } shown && page != null && TransformUtil.RecursiveFindChild(shown.Transform, page) is { } toggle)
                toggle.GetComponent<ToggleButton>()!.IsOn = true;
        });
    }

    // Pets are promised only.
    private void RefreshLocks()
    {
        foreach (var (button, module) in gates)
        {
            var isLocked = module is not { } known || !ModuleUnlockSystem.IsModuleUnlocked(known);
            // Every button in `gates` needs a first child, the picture to grey out; the `Lock`
            // below it is optional.
            var picture = button.Transform.Children[0].SceneObject;
            picture.GetComponent<SetGrayMat>()?.SetGray(isLocked);
            picture.FindChild("Lock")?.SetActive(isLocked);
        }
    }
}
