namespace GameFramework;

/// <summary>The number is the drop's row, and that of its template.</summary>
public enum DropItemType
{
    HP = 1001,
    Gold = 1002,
    Exp = 1003,
    ScrollChest = 1004,
    EquipChest = 1005,
}
