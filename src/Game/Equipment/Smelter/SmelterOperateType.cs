namespace GameFramework;

/// <summary>What the smelter does.</summary>
public enum SmelterOperateType
{
    eNone = 0,
    eEquipCombine = 1,
    eEquipReset = 2,
    eEquipRecycle = 3,
    ePropsCombine = 4,
}
