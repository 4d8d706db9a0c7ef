namespace GameFramework;

/// <summary>What a large tip is about.</summary>
public enum TipsPanelType
{
    eNone = 0,
    eProps = 1,
    eEquip = 2,
    ePet = 3,
    eMagic = 4,
}
