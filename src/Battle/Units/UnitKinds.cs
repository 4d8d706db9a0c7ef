namespace GameFramework;

/// <summary>What a unit is, as its row says.</summary>
public enum EntityType
{
    Hero = 1,
    Pet = 2,
    Monster = 3,
    Elite = 4,
    Boss = 5,
    PartBody = 6,
    NPC = 9,
}

/// <summary>What a unit is doing.</summary>
public enum EntityLogicState
{
    Idle = 0,
    Move = 1,
    Roll = 2,
    Attack = 3,
    AttackWait = 4,
    PerformSkill = 5,
    Dead = 6,
}

/// <summary>What is being done to a unit, on top of what it does.</summary>
public enum EntityLogicStackState
{
    Normal = 0,
    InSky = 1,
    UnderGround = 2,
    Hitted = 3,
    Dizzy = 4,
    MoveDisable = 5,
}

public enum EntityMoveState
{
    Running = 0,
    ThroughingDoor = 1,
}
