namespace GameFramework;

/// <summary>What the runes bring.</summary>
public static partial class RunesModel
{
    // Only the first group of weapon runes exists in battle.
    private const int FightingGroup = 1;

    public static Attributes AllAttrDataDic { get; } = new();

    public static long TotalAttack => AllAttrDataDic.ValueOf(ConstGameData.AttrIDAttack);

    public static long TotalHP => AllAttrDataDic.ValueOf(ConstGameData.AttrIDHP);

    public static long TotalDefend => AllAttrDataDic.ValueOf(ConstGameData.AttrIDDefend);

    public static long PetTotalAttack => AllAttrDataDic.ValueOf(ConstGameData.PetAttrIDAttack);

    public static long PetTotalHP => AllAttrDataDic.ValueOf(ConstGameData.PetAttrIDHP);

    public static long PetTotalDefend => AllAttrDataDic.ValueOf(ConstGameData.PetAttrIDDefend);

    public static long BattlePower { get; private set; }

    /// <summary>Computes the totals, and with them the hero, the equipment and the player's battle power.</summary>
    /// <param name="isInit">At login the change of the battle power is no news.</param>
    public static void CalculateAttr(bool isInit)
    {
        AllAttrDataDic.Clear();
        var generals = new List<AttributeData>();
        foreach (var rune in generalRuneGameData.Values)
            if (GetGeneralRunesBuffByType(rune.Group) is { } attribute)
                generals.Add(attribute);
        if (weaponRuneGameDatas.TryGetValue(FightingGroup, out var group)) RuneStrength.AddUp(AllAttrDataDic, generals, AttributesOf(group));
        BattlePower = GetAllBattleAttrs().Sum(entry => entry.BattlePower);
        HeroModel.AddUpHeroInUse();
        EquipModel.AddUpWorn();
        UserInfoModel.RefreshBattlePower(!isInit);
        Event_OnTalentRefesh.Raise();
    }

    /// <returns>All but what counts outside battles.</returns>
    public static List<AttributeData> GetAllBattleAttrs() =>
        [.. AllAttrDataDic.Where(RuneStrength.CountsInBattle)];

    private static List<AttributeData> AttributesOf(WeaponRunesGameData group)
    {
        var attributes = new List<AttributeData>();
        foreach (var slot in group.GrowGameDatas.Values)
            if (slot is { IsActived: true, TableData.Attr: { } attr } && AttributeData.GetOne(attr.id, attr.value) is { } attribute)
                attributes.Add(attribute);
        return attributes;
    }

    private static void ClearTotals()
    {
        AllAttrDataDic.Clear();
        BattlePower = 0;
    }
}
