namespace GameFramework;

/// <summary>What a slot invites the player to do.</summary>
public enum EquipExchangeMode
{
    eNone = 0,
    eNotOperate = 1,
    eCanEquip = 2,
    eCanExchange = 3,
}
