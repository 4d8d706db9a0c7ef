namespace Zelk.Tables;

/// <summary>The attributes that strength is added up from.</summary>
public static class AttributeIDs
{
    public const int HP = 5;
    public const int HPPercent = 6;
    public const int Attack = 9;
    public const int AttackPercent = 10;
    public const int Defend = 11;
    public const int DefendPercent = 12;

    /// <summary>Raises all worn equipment.</summary>
    public const int AllEquipment = 102;

    /// <summary>Raises the hero in use.</summary>
    public const int HeroInUse = 103;

    public const int BabyBonus = 104;
    public const int BoxExperience = 130;
    public const int PetHP = 131;
    public const int PetHPPercent = 132;
    public const int PetAttack = 133;
    public const int PetAttackPercent = 134;
    public const int PetDefend = 135;
    public const int PetDefendPercent = 136;
}
