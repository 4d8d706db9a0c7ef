namespace GameFramework;

/// <summary>What the equipment is worth. Sums are formed in single precision and each term is rounded up by itself.</summary>
public static partial class EquipModel
{
    private const float Whole = ConstGameData.PercentAttrBasicValue;

    private static readonly Attributes wornAttrDataDic = new();
    private static readonly Attributes wornBaseAttrDataDic = new();

    public static long TotalAttack { get; private set; }

    public static long TotalHP { get; private set; }

    public static long TotalDefend { get; private set; }

    public static long BattlePower { get; private set; }

    /// <returns>Every attribute of what is worn, gems included.</returns>
    public static List<AttributeData> GetAllAttrs() => [.. wornAttrDataDic];

    /// <returns>What the worn pieces have by themselves and through their levels.</returns>
    public static List<AttributeData> GetAllBaseAttrs() => [.. wornBaseAttrDataDic];

    /// <summary>Adds up what is worn, and with it the player's battle power.</summary>
    public static void CalculateAttr()
    {
        AddUpWorn();
        UserInfoModel.RefreshBattlePower(true);
    }

    internal static void AddUpWorn()
    {
        wornAttrDataDic.Clear();
        wornBaseAttrDataDic.Clear();
        long power = 0;
        foreach (var piece in wornEquipDict.Values)
        {
            var single = CalculateSingleAttr(piece, true);
            RefreshOneEquipAttrData(piece, single);
            piece.RefreshUpgradeAttr(GetUpgradeAttrValue(piece, true));
            wornAttrDataDic.Add(single);
            wornBaseAttrDataDic.Add(CalculateBaseAttr(piece, true));
            power += piece.BattlePower;
        }
        // The rune raises the pieces only; gems come on top.
        power += RunesModel.RaisedBattlePower(ConstGameData.GlobalUPEquipAll, wornAttrDataDic);
        var (gemAttack, gemHP, gemDefend) = GetStoneAttrValue();
        power += AddGems(ConstGameData.AttrIDAttack, gemAttack) + AddGems(ConstGameData.AttrIDHP, gemHP) + AddGems(ConstGameData.AttrIDDefend, gemDefend);
        TotalAttack = wornAttrDataDic.ValueOf(ConstGameData.AttrIDAttack);
        TotalHP = wornAttrDataDic.ValueOf(ConstGameData.AttrIDHP);
        TotalDefend = wornAttrDataDic.ValueOf(ConstGameData.AttrIDDefend);
        BattlePower = power;
    }

    /// <returns>The attributes of one piece, whose battle power is set with them.</returns>
    public static Attributes CalculateSingleAttr(PropsEquipData equipData, bool includeHalo)
    {
        var all = CalculateBaseAttr(equipData, includeHalo);
        var power = all.BattlePower;
        var (quality, qualityPower) = GetQualityAttrValue(equipData);
        all.Add(quality);
        var forging = GetForgingAttrValue(equipData, includeHalo);
        Add(all, forging);
        var (wash, washPower) = GetWashAttrValue(equipData, includeHalo);
        all.Add(wash);
        equipData.SetBattlePower(power + qualityPower + forging.BattlePower + washPower);
        return all;
    }

    public static void RefreshOneEquipAttrData(PropsEquipData equipData, Attributes singleAttrData) => equipData.RefreshAttr((
        singleAttrData.ValueOf(ConstGameData.AttrIDAttack),
        singleAttrData.ValueOf(ConstGameData.AttrIDHP),
        singleAttrData.ValueOf(ConstGameData.AttrIDDefend)));

    public static Attributes CalculateBaseAttr(PropsEquipData equipData, bool includeHalo)
    {
        var all = new Attributes();
        Add(all, GetBasicAttrValue(equipData));
        Add(all, GetUpgradeAttrValue(equipData, includeHalo));
        return all;
    }

    public static EquipAttrValue GetBasicAttrValue(PropsEquipData equipData) => equipData.BasicAttributeData is { } basic
        ? EquipAttrValue.Of(basic.id, (long)MathF.Ceiling(basic.value), basic.BattlePower)
        : default;

    /// <summary>What the piece's level brings, raised by the break halo.</summary>
    public static EquipAttrValue GetUpgradeAttrValue(PropsEquipData equipData, bool isCalHalo)
    {
        if (equipData.UpgradeAttributeData is not { } upgrade) return default;
        float value = upgrade.value;
        if (isCalHalo && EquipTables.Break(BreakHaloLevel) is { } halo)
        {
            var flat = upgrade.id switch
            {
                ConstGameData.AttrIDAttack => halo.Num1,
                ConstGameData.AttrIDHP => halo.Num2,
                ConstGameData.AttrIDDefend => halo.Num3,
                _ => 0,
            };
            value = (float)(upgrade.value * halo.UpNum) / Whole + flat + value;
        }
        return Rounded(upgrade.id, value);
    }

    /// <summary>What the piece's quality brings; its percentages are of what the piece has by itself and through its level.</summary>
    public static (Attributes Values, long BattlePower) GetQualityAttrValue(PropsEquipData equipData)
    {
        var own = CalculateBaseAttr(equipData, true);
        var sums = new EquipSums();
        var others = new Attributes();
        long power = 0;
        foreach (var entry in equipData.QualityAttributeData)
        {
            power += entry.BattlePower;
            switch (entry.id)
            {
                case ConstGameData.AttrIDAttackPercent:
                    sums.Attack += (float)(entry.value * own.ValueOf(ConstGameData.AttrIDAttack)) / Whole;
                    break;
                case ConstGameData.AttrIDHPPercent:
                    sums.HP += (float)(entry.value * own.ValueOf(ConstGameData.AttrIDHP)) / Whole;
                    break;
                case ConstGameData.AttrIDDefendPercent:
                    sums.Defend += (float)(entry.value * own.ValueOf(ConstGameData.AttrIDDefend)) / Whole;
                    break;
                default:
                    if (!sums.Add(entry.id, entry.value)) others.Add(entry.id, entry.value);
                    break;
            }
        }
        return (sums.RoundInto(others), power);
    }

    /// <summary>What forging added, raised by the forging halo.</summary>
    public static EquipAttrValue GetForgingAttrValue(PropsEquipData equipData, bool isCalHalo)
    {
        if (equipData.ForgingProperty is not { } forging) return default;
        float value = forging.value;
        if (isCalHalo && EquipTables.ForgingHalo(ForgeHaloLevel) is { } halo) value = (float)(forging.value * halo.Addition) / Whole + value;
        return Rounded(forging.id, value);
    }

    /// <summary>What washing rolled, raised by the wash halo. Rare attributes count only while the piece is worn.</summary>
    public static (Attributes Values, long BattlePower) GetWashAttrValue(PropsEquipData equipData, bool isCalHalo)
    {
        var halo = isCalHalo ? EquipTables.WashHalo(WashHaloLevel) : null;
        var sums = new EquipSums();
        var others = new Attributes();
        long power = 0;
        foreach (var wash in equipData.WashPropertys)
        {
            if (wash.AttributeData is not { } entry) continue;
            power += entry.BattlePower;
            if (!sums.Add(entry.id, halo == null ? entry.value : entry.value + (float)(entry.value * halo.Addition) / Whole) && equipData.isWorn)
                others.Add(entry.id, entry.value);
        }
        return (sums.RoundInto(others), power);
    }

    /// <summary>What the gems of all slots bring, raised by the soul gem of each slot and by the gem halo.</summary>
    public static (long Attack, long HP, long Defend) GetStoneAttrValue()
    {
        var halo = EquipTables.GemHalo(InlayGemLevel);
        var total = new EquipSums();
        foreach (var sockets in stoneDic.Values)
        {
            var slot = new EquipSums();
            var soulBonus = 0;
            foreach (var gem in sockets)
            {
                if (gem.ItemId == 0 || PropsBasicData.GetOne(gem.ItemId) is not { } item) continue;
                if (item.StoneType == GemStoneType.eSoul) soulBonus = EquipTables.SoulBonus(item.Quality);
                else slot.Add(item.StoneType, item.BasicAttributeData?.value ?? 0);
            }
            slot.Add(slot.Times(soulBonus / Whole));
            total.Add(halo == null ? slot : slot.Times(halo.Addition / Whole + 1));
        }
        return ((long)MathF.Ceiling(total.Attack), (long)MathF.Ceiling(total.HP), (long)MathF.Ceiling(total.Defend));
    }

    private static void RefreshUnworn()
    {
        foreach (var piece in EquipDataList)
            RefreshUnworn(piece);
    }

    // Worn pieces have their values from the sum of all, with the halos.
    private static void RefreshUnworn(PropsEquipData data)
    {
        if (data.isWorn) return;
        RefreshOneEquipAttrData(data, CalculateSingleAttr(data, false));
        data.RefreshUpgradeAttr(GetUpgradeAttrValue(data, false));
    }

    private static long AddGems(int attributeID, long value)
    {
        wornAttrDataDic.Add(attributeID, value);
        return value * PowerOf(attributeID);
    }

    private static void Add(Attributes all, EquipAttrValue value)
    {
        all.Add(ConstGameData.AttrIDAttack, value.Attack);
        all.Add(ConstGameData.AttrIDHP, value.HP);
        all.Add(ConstGameData.AttrIDDefend, value.Defend);
    }

    private static EquipAttrValue Rounded(int attributeID, float value)
    {
        var whole = (long)MathF.Ceiling(value);
        return EquipAttrValue.Of(attributeID, whole, whole * PowerOf(attributeID));
    }

    private static int PowerOf(int attributeID) => TableDataSystem.GetSingleAttributeTableData(attributeID)?.Power ?? 0;

    private static void ClearTotals()
    {
        wornAttrDataDic.Clear();
        wornBaseAttrDataDic.Clear();
        (TotalAttack, TotalHP, TotalDefend, BattlePower) = (0, 0, 0, 0);
    }
}
