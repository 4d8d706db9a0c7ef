/*
 * Shows the one child button that fits the current kind of work and writes the matching halo level
 * on it. `Refresh` picks a name and a level, and `Show` switches the children by that name, so
 * names in the scene must match the strings here. The clicks are wired once in `OnStarted`.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace Kit.UI.Equip;

/// <summary>The button beside the equipment that shows how far the current kind of work has come with all pieces, and opens the glow it gives.</summary>
public sealed class OperateLevel : BindableBehaviour
{
    private Button stoneButton = null!;
    private Button tupoButton = null!;
    private Button forgingButton = null!;
    private Button washButton = null!;
    private Button stoveButton = null!;

    public void Refresh(BagOperateType type)
    {
        // A level of -1 means there is none to write, while 0 is written. Forging with
        // `ForgeHaloLevel` 3 shows `forgingButton` and puts "3" on it; an unlisted kind looks for
        // a child called `default`.
        var (name, level) = type switch
        {
            BagOperateType.eBagEquip => ("stoveButton", -1),
            BagOperateType.eUpgradeEquip => ("tupoButton", EquipModel.BreakHaloLevel),
            BagOperateType.eForging => ("forgingButton", EquipModel.ForgeHaloLevel),
            BagOperateType.eWash => ("washButton", EquipModel.WashHaloLevel),
            BagOperateType.eGemstone => ("stoneButton", EquipModel.InlayGemLevel),
            _ => ("default", -1),
        };
        var shown = Show(name);
        // A missing child or label is passed over without an error.
        if (level >= 0) shown?.SceneObject.FindChild("ButtonAnimation/level")?.GetComponent<Label>()?.SetText($"{level}");
    }

    /// <summary>Shows the child of that name alone.</summary>
    public Transform? Show(string name)
    {
        // Stays null if no child has the name, and then all children are hidden.
        Transform? shown = null;
        foreach (var child in Transform.Children)
        {
            var isShown = child.SceneObject.Name == name;
            child.SceneObject.SetActive(isShown);
            if (isShown) shown = child;
        }
        return shown;
    }

    protected override void OnStarted()
    {
        OpensHalo(stoneButton, BagOperateType.eGemstone);
        OpensHalo(tupoButton, BagOperateType.eUpgradeEquip);
        OpensHalo(forgingButton, BagOperateType.eForging);
        OpensHalo(washButton, BagOperateType.eWash);
        // Opens the smelter, not a halo, and only once its module is unlocked.
        stoveButton.OnClick.AddListener(static () =>
        {
            if (!ModuleUnlockSystem.IsModuleLockedAndTips(ModuleName.Smelter1006)) UISystem.Show("SmelterUI");
        });
    }

    /// <summary>
    /// The kind is fixed at wiring and handed to the panel as its argument.
    /// </summary>
    private static void OpensHalo(Button button, BagOperateType type) =>
        button.OnClick.AddListener(() => UISystem.Show("HaloPanel", ValueTuple.Create(type)));
}
