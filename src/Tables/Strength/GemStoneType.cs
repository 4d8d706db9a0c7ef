namespace Zelk.Tables;

/// <summary>What a gem strengthens.</summary>
public enum GemStoneType
{
    eNone = 0,
    eAttack = 1,
    eHP = 2,
    eDefend = 3,

    /// <summary>Strengthens the other gems of its slot.</summary>
    eSoul = 4,
}
