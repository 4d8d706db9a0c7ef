namespace GameFramework;

/// <summary>The attributes that talents and skills of the survival mode add to, by their numbers in the tables.</summary>
public enum MowAttributeType
{
    Attribute_AddMaxHPValue = 5,
    Attribute_AddMaxHPRate = 6,
    Attribute_AddDamageValue = 9,
    Attribute_AddDamageRate = 10,
    Attribute_AddMoveSpeedRate = 14,
    Attribute_AddReduceDamageRate = 16,
    Attribute_AddCriticalRate = 19,
    Attribute_AddCriticalDamageRate = 22,
    Attribute_AddAttackSpeedRate = 23,
    Attribute_AddExpRate = 53,
    Attribute_AddReduceDamageValue = 105,
    Attribute_AddCryoDamageValue = 1000,
    Attribute_AddCryoDamageRate = 1001,
    Attribute_AddPyroDamageValue = 1002,
    Attribute_AddPyroDamageRate = 1003,
    Attribute_AddElectroDamageValue = 1004,
    Attribute_AddElectroDamageRate = 1005,
    Attribute_AddAnemoDamageValue = 1006,
    Attribute_AddAnemoDamageRate = 1007,
    Attribute_AddToxDamageValue = 1008,
    Attribute_AddToxDamageRate = 1009,
    Attribute_AddExpRangeRate = 1010,
    Attribute_AddHealthRegenRate = 1011,
}

/// <summary>The element of a skill's damage.</summary>
public enum SkillDamageType
{
    Cryo = 1,
    Anemo = 2,
    Electro = 3,
    Tox = 4,
    Pyro = 5,
}

/// <summary>The weapons a run can be played with.</summary>
public enum Weapons
{
    None = 0,
    Arch = 1,
    Sword = 2,
    Spear = 3,
    Boomerang = 4,
    MagicWand = 5,
}
