namespace Zelk.Tables;

/// <summary>The tabs of the bag.</summary>
public enum BagTabType
{
    NotDisplay = 0,
    Equip = 1,
    Stuff = 2,
    Pieces = 3,
}
