namespace Zelk.Tables;

/// <summary>How a hero is unlocked.</summary>
public enum HeroUnlockType
{
    eOther = 0,
    eFree = 1,
    eGold = 2,
    eDiamond = 3,
    eCoin = 4,
    eChapter = 5,
    eHeroPiece = 6,
}
