namespace GameFramework;

/// <summary>What the hero takes along into battle, out of all that is worn.</summary>
public static class CharacterModel
{
    /// <summary>The worn weapon's item, 0 without one.</summary>
    public static int WeaponID => ItemIn(EquipType.Weapon);

    public static WeaponType WeaponType => In(EquipType.Weapon)?.PropsTableData.WeaponType ?? WeaponType.NoWeapon;

    public static int PetLeftID => ItemIn(EquipType.PetLeft);

    public static int PetRightID => ItemIn(EquipType.PetRight);

    private static PropsEquipData? In(EquipType slot) => EquipModel.WornEquipDict.GetValueOrDefault(slot);

    private static int ItemIn(EquipType slot) => In(slot)?.id ?? 0;
}
