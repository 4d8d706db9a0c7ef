namespace GameFramework;

/// <summary>The ids of the attributes that the models know by themselves.</summary>
public static class ConstGameData
{
    /// <summary>A percent attribute of this value stands for 100 %.</summary>
    public const float PercentAttrBasicValue = AttributeData.PERCENT_BASE;

    public const int AttrIDHP = AttributeIDs.HP;
    public const int AttrIDHPPercent = AttributeIDs.HPPercent;
    public const int AttrIDAttack = AttributeIDs.Attack;
    public const int AttrIDAttackPercent = AttributeIDs.AttackPercent;
    public const int AttrIDDefend = AttributeIDs.Defend;
    public const int AttrIDDefendPercent = AttributeIDs.DefendPercent;
    public const int PetAttrIDHP = AttributeIDs.PetHP;
    public const int PetAttrIDHPPercent = AttributeIDs.PetHPPercent;
    public const int PetAttrIDAttack = AttributeIDs.PetAttack;
    public const int PetAttrIDAttackPercent = AttributeIDs.PetAttackPercent;
    public const int PetAttrIDDefend = AttributeIDs.PetDefend;
    public const int PetAttrIDDefendPercent = AttributeIDs.PetDefendPercent;

    /// <summary>Raises all worn equipment.</summary>
    public const int GlobalUPEquipAll = AttributeIDs.AllEquipment;

    /// <summary>Raises the hero in use.</summary>
    public const int GlobalHeroLevel = AttributeIDs.HeroInUse;

    public const int BabyAttrAdd = AttributeIDs.BabyBonus;
    public const int BoxExpAdd = AttributeIDs.BoxExperience;

    private const int NumberTexts = 1150508;

    public static readonly IReadOnlyList<int> BasicAttrList =
    [
        AttrIDAttack, AttrIDAttackPercent, AttrIDHP, AttrIDHPPercent, AttrIDDefend, AttrIDDefendPercent,
        PetAttrIDAttack, PetAttrIDAttackPercent, PetAttrIDHP, PetAttrIDHPPercent, PetAttrIDDefend, PetAttrIDDefendPercent,
    ];

    /// <returns>The word for a number from 1 to 7.</returns>
    public static string NumberText(int number) => TextSystem.GetText(NumberTexts + number);
}
