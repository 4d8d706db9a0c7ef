/*
 * Wires the buttons of the hall once, in OnCreate, and keeps no state afterwards. Four buttons
 * carry red dots, and four go through LeadTo, which puts an unlock check before the screen they
 * open. The ring button only shows a text, and the runes button opens the forge by its name
 * through OpenForge.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The hall behind the lobby's second tab: the ways to everything that is drawn by luck, and to the shop.</summary>
public sealed class CallUI : BaseUI
{
    private const int NotOpenText = 1000419;
    private const string Smelter = "SmelterUI";

    private Button specialOfferBtn = null!;
    private Button runesBoxBtn = null!;
    private Button magicRingBoxBtn = null!;
    private Button heroBoxBtn = null!;
    private Button equipBoxBtn = null!;

    public override void OnCreate()
    {
        RedDotManager.Register(RedDotDefine.DaySelect, specialOfferBtn.SceneObject, false);
        RedDotManager.Register(RedDotDefine.HeroBox, heroBoxBtn.SceneObject, false);
        RedDotManager.Register(RedDotDefine.EquipBox, equipBoxBtn.SceneObject, false);
        RedDotManager.Register(RedDotDefine.Forging, runesBoxBtn.SceneObject, false);
        LeadTo(specialOfferBtn, ModuleName.DailySelect, static () => UISystem.Show<MallUI>());
        LeadTo(heroBoxBtn, ModuleName.HeroBox, static () => UISystem.Show<HeroBoxUI>());
        LeadTo(equipBoxBtn, ModuleName.EquipBox, static () => UISystem.Show<EquipBoxUI>());
        LeadTo(runesBoxBtn, ModuleName.Smelter1006, OpenForge);
        magicRingBoxBtn.OnClick.AddListener(static () => TipsUIManager.ShowByTextID(NotOpenText));
        // OpenForge shows this screen by name, so the button appears only if the asset is there.
        runesBoxBtn.SceneObject.SetActive(AssetSystem.Have(Smelter));
    }

    private static void LeadTo(Button button, ModuleName module, Action open) => button.OnClick.AddListener(() =>
    {
        // Checked at each press, so a module unlocked after OnCreate opens without wiring the
        // button again.
        if (!ModuleUnlockSystem.IsModuleLockedAndTips(module)) open();
    });

    private static void OpenForge()
    {
        if (UISystem.Show(Smelter) is not { } smelter) return;
        // Found by name anywhere below the screen; without a match the forge still opens, on
        // whatever tab it shows by itself.
        if (TransformUtil.RecursiveFindChild(smelter.Transform, "equipCombineToggle")?.GetComponent<ToggleButton>() is { } toggle) toggle.IsOn = true;
    }
}
