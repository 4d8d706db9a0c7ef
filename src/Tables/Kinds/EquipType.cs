/*
 * Numbers the equipment slots, with one for each of two pets.
 */
namespace Zelk.Tables;

/// <summary>The equipment slots.</summary>
public enum EquipType
{
    None = 0,
    Weapon = 1,
    Helmet = 2,
    Necklace = 3,
    Armor = 4,
    Belt = 5,
    Shoes = 6,
    PetLeft = 7,
    PetRight = 8,
}
