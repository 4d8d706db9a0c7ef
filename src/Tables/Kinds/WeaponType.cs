namespace Zelk.Tables;

/// <summary>The weapon classes; the worn weapon's decides how the hero fights.</summary>
public enum WeaponType
{
    NoWeapon = 0,
    Arch = 1,
    Sword = 2,
    Spear = 3,
    Boomerang = 4,
    MagicWand = 5,
}
