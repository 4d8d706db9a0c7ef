/*
 * Gives each kind of item an explicit number, so reordering the names changes no value.
 */
namespace Zelk.Tables;

/// <summary>The kinds of items.</summary>
public enum ItemType
{
    None = 0,
    Currency = 1,
    BoxKey = 2,
    Stuff = 3,
    Pet = 4,
    Gem = 5,
    Box = 6,
    Equip = 7,
    Energy = 8,
    PlayerExp = 9,
    Head = 10,
    HeadFrame = 11,
    VipExp = 12,
    ChatBox = 13,
    SelectBox = 14,
}
