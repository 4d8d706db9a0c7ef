namespace Zelk.Tables;

/// <summary>What the wallet holds. The same numbers are item ids in prices and rewards.</summary>
public enum Currency
{
    Gold = 1,
    Diamond = 2,
    ActionPoint = 3,
    PlayerExp = 4,
    ActiveScore = 9,
    PetHandbookExp = 21,
    BattleExp = 22,
    VIPExp = 23,
    MowTalentPoint = 24,
    Coin = 25,
    LifeCoin = 26,
    Cup = 27,
}
