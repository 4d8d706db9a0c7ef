namespace GameFramework;

/// <summary>The attributes of the player's hero, with all that the player owns.</summary>
public sealed class HeroAttributeData : EntityAttributeData
{
    // What everybody has is worth no power.
    private const int PlainHitBack = 10000;

    private readonly EquipTotals equipment;

    /// <param name="equipment">What else the hero could wear.</param>
    public HeroAttributeData(int characterID, EquipTotals? equipment = null) : base(characterID)
    {
        this.equipment = equipment ?? EquipModel.Worn;
        HitBack.InitValuePercent(PlainHitBack);
        Apply(this.equipment.All);
        Apply(HeroModel.GetAllAttrs());
        Apply(MagicRingModel.GetAllAttrs());
        var runes = RunesModel.GetAllBattleAttrs();
        foreach (var rune in runes)
            if (!IsGlobal(rune.id)) ApplyAttribute(rune.name, rune.Value);
        foreach (var rune in runes)
            if (IsGlobal(rune.id)) ApplySpecificRune(rune.id, rune.Value);
    }

    /// <summary>Runes that raise everything the equipment or the hero gives by itself, if only by one.</summary>
    /// <returns>False for any other.</returns>
    public bool ApplySpecificRune(int id, long value)
    {
        if (!IsGlobal(id)) return false;
        IEnumerable<AttributeData> raised = id == ConstGameData.GlobalHeroLevel ? HeroModel.GetAllBaseAttrs() : equipment.Basics;
        foreach (var entry in raised)
            ApplyAttribute(entry.name, (long)MathF.Ceiling(value / AttributeData.PERCENT_BASE * entry.Value));
        return true;
    }

    private void Apply(IEnumerable<AttributeData> attributes)
    {
        foreach (var entry in attributes)
            ApplyAttribute(entry.name, entry.Value);
    }

    private static bool IsGlobal(int id) => id is ConstGameData.GlobalHeroLevel or ConstGameData.GlobalUPEquipAll;
}
