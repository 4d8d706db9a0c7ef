namespace GameFramework;

/// <summary>What the hero wears, and what makes it stronger.</summary>
internal sealed class EquipmentFeature : GameFeature
{
    private const int WearMoreFirst = 1905045;

    public override void Register()
    {
        Way(LobbyWay.Equip, static () => UISystem.Show<EquipUI>());
        Serves(ModuleName.Equip, ModuleName.EquipUpgrade, ModuleName.EquipForging, ModuleName.EquipWash, ModuleName.EquipStone);
        Badges(RedDotDefine.Equip, RedDotDefine.EquipUIForge);
        Jump(ModuleName.Equip, static () => UISystem.Get<MainUI>()?.ToEquipUI());
        Serves(ModuleName.Smelter1006);
        Badges(RedDotDefine.Forging);
        Jump(ModuleName.Smelter1006, static () => SmelterUI.Open(SmelterOperateType.eEquipCombine));
        Jump(ModuleName.EquipCombine1007, static () => SmelterUI.Open(SmelterOperateType.eEquipCombine));
        Jump(ModuleName.PropsCombine1010, static () => SmelterUI.Open(SmelterOperateType.ePropsCombine));
        foreach (var module in (ModuleName[])[ModuleName.EquipUpgrade, ModuleName.EquipForging, ModuleName.EquipWash, ModuleName.EquipStone])
            Jump(module, () => OpenStove(module));
    }

    private static void OpenStove(ModuleName module)
    {
        if (ModuleUnlockSystem.IsModuleLockedAndTips(ModuleName.EquipUpgrade)) return;
        if (module == ModuleName.EquipUpgrade && HasOnlySpareWork)
        {
            GotoTargetFunction.GotoByFunction(ModuleName.Equip);
            TipsUIManager.ShowByTextID(WearMoreFirst);
        }
        else UISystem.Show<StoveUI>()?.InitSelelctToggle(module);
    }

    // What is worn can't rise now, and something in the bag could be worn as well.
    private static bool HasOnlySpareWork => !Enum.GetValues<EquipType>().Any(static slot => RedDotManager.IsValid(EquipModel.BadgeOf(RedDotDefine.StoveUIUpgrade, slot)))
        && EquipModel.EquipDataList.Any(static piece => !EquipModel.WornEquipDict.ContainsKey(piece.EquipType));
}
