namespace GameFramework;

/// <summary>What the runes bring. Of several runes with one attribute one counts: runes replace each other and don't add up.</summary>
public static partial class RunesModel
{
    // Only the first group of weapon runes exists in battle.
    private const int FightingGroup = 1;

    public static Attributes AllAttrDataDic { get; } = new();

    public static long TotalAttack { get; private set; }

    public static long TotalHP { get; private set; }

    public static long TotalDefend { get; private set; }

    public static long PetTotalAttack { get; private set; }

    public static long PetTotalHP { get; private set; }

    public static long PetTotalDefend { get; private set; }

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
        if (weaponRuneGameDatas.TryGetValue(FightingGroup, out var group)) AddUp(generals, AttributesOf(group));
        BattlePower = GetAllBattleAttrs().Sum(entry => entry.BattlePower);
        HeroModel.AddUpHeroInUse();
        EquipModel.AddUpWorn();
        UserInfoModel.RefreshBattlePower(!isInit);
        Event_OnTalentRefesh.Raise();
    }

    /// <returns>All but what counts outside battles.</returns>
    public static List<AttributeData> GetAllBattleAttrs() =>
        [.. AllAttrDataDic.Where(entry => entry.id is not (ConstGameData.BabyAttrAdd or ConstGameData.BoxExpAdd))];

    /// <returns>What a rune that raises the attack, health and defence of others adds to their battle power.</returns>
    internal static long RaisedBattlePower(int runeAttribute, Attributes raised)
    {
        if (AllAttrDataDic[runeAttribute] is not { } rune) return 0;
        long power = 0;
        foreach (var id in (ReadOnlySpan<int>)[ConstGameData.AttrIDAttack, ConstGameData.AttrIDHP, ConstGameData.AttrIDDefend])
            if (raised[id] is { } entry)
                power += AttributeData.GetOne(id, rune.percentValue * entry.value)!.BattlePower;
        return power;
    }

    private static List<AttributeData> AttributesOf(WeaponRunesGameData group)
    {
        var attributes = new List<AttributeData>();
        foreach (var slot in group.GrowGameDatas.Values)
            if (slot is { IsActived: true, TableData.Attr: { } attr } && AttributeData.GetOne(attr.id, attr.value) is { } attribute)
                attributes.Add(attribute);
        return attributes;
    }

    private static void AddUp(List<AttributeData> generals, List<AttributeData> weapons)
    {
        foreach (var entry in weapons)
            if (!IsPercent(entry.id) && entry.id is not (ConstGameData.BabyAttrAdd or ConstGameData.BoxExpAdd))
                AllAttrDataDic.Set(entry);
        foreach (var entry in generals)
            AllAttrDataDic.Set(entry);
        TotalAttack = Total(ConstGameData.AttrIDAttack);
        TotalHP = Total(ConstGameData.AttrIDHP);
        TotalDefend = Total(ConstGameData.AttrIDDefend);
        PetTotalAttack = Total(ConstGameData.PetAttrIDAttack);
        PetTotalHP = Total(ConstGameData.PetAttrIDHP);
        PetTotalDefend = Total(ConstGameData.PetAttrIDDefend);

        long Total(int id)
        {
            var total = Raised(generals, id) + Raised(weapons, id);
            AllAttrDataDic.Set(AttributeData.GetOne(id, total));
            return total;
        }
    }

    // Each of the six has its percentage under the next id; it raises only what stands in the same list.
    private static long Raised(List<AttributeData> list, int id)
    {
        if (list.Find(entry => entry.id == id) is not { } flat) return 0;
        var percent = list.Find(entry => entry.id == id + 1);
        return flat.value + (percent == null ? 0 : (long)(percent.percentValue * flat.value));
    }

    private static bool IsPercent(int id) => id is ConstGameData.AttrIDAttackPercent or ConstGameData.AttrIDHPPercent
        or ConstGameData.AttrIDDefendPercent or ConstGameData.PetAttrIDAttackPercent or ConstGameData.PetAttrIDHPPercent
        or ConstGameData.PetAttrIDDefendPercent;

    private static void ClearTotals()
    {
        AllAttrDataDic.Clear();
        (TotalAttack, TotalHP, TotalDefend) = (0, 0, 0);
        (PetTotalAttack, PetTotalHP, PetTotalDefend, BattlePower) = (0, 0, 0, 0);
    }
}
