namespace GameFramework;

/// <summary>The ids of the attributes that the models know by themselves.</summary>
public static class ConstGameData
{
    /// <summary>A percent attribute of this value stands for 100 %.</summary>
    public const float PercentAttrBasicValue = AttributeData.PERCENT_BASE;

    public const int AttrIDHP = 5;
    public const int AttrIDHPPercent = 6;
    public const int AttrIDAttack = 9;
    public const int AttrIDAttackPercent = 10;
    public const int AttrIDDefend = 11;
    public const int AttrIDDefendPercent = 12;
    public const int PetAttrIDHP = 131;
    public const int PetAttrIDHPPercent = 132;
    public const int PetAttrIDAttack = 133;
    public const int PetAttrIDAttackPercent = 134;
    public const int PetAttrIDDefend = 135;
    public const int PetAttrIDDefendPercent = 136;

    /// <summary>Raises all worn equipment.</summary>
    public const int GlobalUPEquipAll = 102;

    /// <summary>Raises the hero in use.</summary>
    public const int GlobalHeroLevel = 103;

    public const int BabyAttrAdd = 104;
    public const int BoxExpAdd = 130;

    private const int NumberTexts = 1150508;

    public static readonly IReadOnlyList<int> BasicAttrList =
    [
        AttrIDAttack, AttrIDAttackPercent, AttrIDHP, AttrIDHPPercent, AttrIDDefend, AttrIDDefendPercent,
        PetAttrIDAttack, PetAttrIDAttackPercent, PetAttrIDHP, PetAttrIDHPPercent, PetAttrIDDefend, PetAttrIDDefendPercent,
    ];

    /// <returns>The word for a number from 1 to 7.</returns>
    public static string NumberText(int number) => TextSystem.GetText(NumberTexts + number);
}
