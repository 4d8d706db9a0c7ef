namespace Zelk.Tables;

/// <summary>What one cause brings to attack, health and defence, and the battle power that is worth.</summary>
public readonly record struct EquipAttrValue(long Attack, long HP, long Defend, long BattlePower)
{
    /// <summary>The value counts for the one of the three that the attribute names, if any.</summary>
    public static EquipAttrValue Of(int attributeID, long value, long battlePower) => new(
        attributeID == AttributeIDs.Attack ? value : 0,
        attributeID == AttributeIDs.HP ? value : 0,
        attributeID == AttributeIDs.Defend ? value : 0,
        battlePower);
}
