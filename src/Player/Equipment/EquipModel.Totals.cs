namespace GameFramework;

/// <summary>What the equipment is worth.</summary>
public static partial class EquipModel
{
    private static readonly Attributes wornAttrDataDic = new();
    private static readonly Attributes wornBaseAttrDataDic = new();

    public static long TotalAttack { get; private set; }

    public static long TotalHP { get; private set; }

    public static long TotalDefend { get; private set; }

    public static long BattlePower { get; private set; }

    private static EquipStrength Strength => new(BreakHaloLevel, ForgeHaloLevel, WashHaloLevel, InlayGemLevel);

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
        power += RunesModel.AllAttrDataDic.PowerRaisedBy(ConstGameData.GlobalUPEquipAll, wornAttrDataDic);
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
        var (all, power) = Strength.Of(equipData, includeHalo);
        equipData.SetBattlePower(power);
        return all;
    }

    public static void RefreshOneEquipAttrData(PropsEquipData equipData, Attributes singleAttrData) => equipData.RefreshAttr((
        singleAttrData.ValueOf(ConstGameData.AttrIDAttack),
        singleAttrData.ValueOf(ConstGameData.AttrIDHP),
        singleAttrData.ValueOf(ConstGameData.AttrIDDefend)));

    public static Attributes CalculateBaseAttr(PropsEquipData equipData, bool includeHalo) => Strength.BaseOf(equipData, includeHalo);

    public static EquipAttrValue GetBasicAttrValue(PropsEquipData equipData) => EquipStrength.BasicOf(equipData);

    /// <inheritdoc cref="EquipStrength.LevelOf"/>
    public static EquipAttrValue GetUpgradeAttrValue(PropsEquipData equipData, bool isCalHalo) => Strength.LevelOf(equipData, isCalHalo);

    /// <inheritdoc cref="EquipStrength.QualityOf"/>
    public static (Attributes Values, long BattlePower) GetQualityAttrValue(PropsEquipData equipData) => Strength.QualityOf(equipData);

    /// <inheritdoc cref="EquipStrength.ForgingOf"/>
    public static EquipAttrValue GetForgingAttrValue(PropsEquipData equipData, bool isCalHalo) => Strength.ForgingOf(equipData, isCalHalo);

    /// <inheritdoc cref="EquipStrength.WashingOf"/>
    public static (Attributes Values, long BattlePower) GetWashAttrValue(PropsEquipData equipData, bool isCalHalo) => Strength.WashingOf(equipData, isCalHalo);

    /// <inheritdoc cref="EquipStrength.GemsOf"/>
    public static (long Attack, long HP, long Defend) GetStoneAttrValue() =>
        Strength.GemsOf(stoneDic.Values.Select(static sockets => sockets.Select(static gem => gem.ItemId)));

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
        return value * EquipStrength.PowerOf(attributeID);
    }

    private static void ClearTotals()
    {
        wornAttrDataDic.Clear();
        wornBaseAttrDataDic.Clear();
        (TotalAttack, TotalHP, TotalDefend, BattlePower) = (0, 0, 0, 0);
    }
}
