namespace GameFramework;

/// <summary>What a view does with equipment.</summary>
public enum BagOperateType
{
    eNone = 0,
    eBagEquip = 1,
    eUpgradeEquip = 2,
    eForging = 3,
    eWash = 4,
    eGemstone = 5,
}
