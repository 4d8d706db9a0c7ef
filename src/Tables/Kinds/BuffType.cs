namespace Zelk.Tables;

/// <summary>What a buff does to the unit that carries it.</summary>
public enum BuffType
{
    Damage = 0,
    MoveAndAttackDisabled = 1,
    WalkingPath = 2,
    MoveDisabled = 3,
    Bleed = 4,
}
