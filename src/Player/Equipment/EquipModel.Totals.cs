/*
 * Turns the pieces, halos, rune and gems into attributes and battle power. CalculateAttr has
 * AddUpWorn refresh each worn piece and then store the sum in Worn, before the player's battle
 * power is refreshed. The halo levels are read through Strength at the moment of use, so callers
 * set them first. Unworn pieces are valued separately, without halos. AddUp takes the strength and
 * pieces as arguments, so the comparison of a piece not yet worn uses the same sum without
 * touching Worn.
 */
namespace GameFramework;

/// <summary>What the equipment is worth.</summary>
public static partial class EquipModel
{
    /// <summary>What is worn.</summary>
    public static EquipTotals Worn { get; private set; } = new(new(), new(), 0);

    /// <summary>
    /// This and the next two read the last stored sum; a changed halo or gem shows only after
    /// AddUpWorn has run again.
    /// </summary>
    public static long TotalAttack => Worn.All.ValueOf(ConstGameData.AttrIDAttack);

    public static long TotalHP => Worn.All.ValueOf(ConstGameData.AttrIDHP);

    public static long BattlePower => Worn.BattlePower;

    /// <summary>
    /// Made anew at each reading, so it can't hold outdated halo levels.
    /// </summary>
    private static EquipStrength Strength => new(BreakHaloLevel, ForgeHaloLevel, WashHaloLevel, InlayGemLevel);

    /// <summary>Adds up what is worn, and with it the player's battle power.</summary>
    public static void CalculateAttr()
    {
        AddUpWorn();
        UserInfoModel.RefreshBattlePower(true);
    }

    internal static void AddUpWorn()
    {
        foreach (var piece in wornEquipDict.Values)
        {
            // Valued with halos, unlike the pieces in the bag. This also sets the piece's own
            // battle power.
            RefreshOneEquipAttrData(piece, CalculateSingleAttr(piece, true));
            piece.RefreshUpgradeAttr(GetUpgradeAttrValue(piece, true));
        }
        Worn = AddUp(Strength, wornEquipDict.Values);
    }

    /// <returns>The attributes of one piece, whose battle power is set with them.</returns>
    public static Attributes CalculateSingleAttr(PropsEquipData equipData, bool includeHalo)
    {
        var (all, power) = Strength.Of(equipData, includeHalo);
        equipData.SetBattlePower(power);
        return all;
    }

    /// <summary>
    /// Only attack, health and defence are copied to the piece; other attributes count in the
    /// totals alone.
    /// </summary>
    public static void RefreshOneEquipAttrData(PropsEquipData equipData, Attributes singleAttrData) => equipData.RefreshAttr((
        singleAttrData.ValueOf(ConstGameData.AttrIDAttack),
        singleAttrData.ValueOf(ConstGameData.AttrIDHP),
        singleAttrData.ValueOf(ConstGameData.AttrIDDefend)));

    public static Attributes CalculateBaseAttr(PropsEquipData equipData, bool includeHalo) => Strength.BaseOf(equipData, includeHalo);

    /// <summary>
    /// Takes no halo levels into account, so it is asked of the type and not of the current
    /// Strength.
    /// </summary>
    public static EquipAttrValue GetBasicAttrValue(PropsEquipData equipData) => EquipStrength.BasicOf(equipData);

    /// <inheritdoc cref="EquipStrength.LevelOf"/>
    public static EquipAttrValue GetUpgradeAttrValue(PropsEquipData equipData, bool isCalHalo) => Strength.LevelOf(equipData, isCalHalo);

    /// <inheritdoc cref="EquipStrength.QualityOf"/>
    public static (Attributes Values, long BattlePower) GetQualityAttrValue(PropsEquipData equipData) => Strength.QualityOf(equipData);

    /// <inheritdoc cref="EquipStrength.ForgingOf"/>
    public static EquipAttrValue GetForgingAttrValue(PropsEquipData equipData, bool isCalHalo) => Strength.ForgingOf(equipData, isCalHalo);

    /// <inheritdoc cref="EquipStrength.WashingOf"/>
    public static (Attributes Values, long BattlePower) GetWashAttrValue(PropsEquipData equipData, bool isCalHalo) => Strength.WashingOf(equipData, isCalHalo);

    private static void RefreshUnworn()
    {
        foreach (var piece in EquipDataList)
            RefreshUnworn(piece);
    }

    // Worn pieces have their values from the sum of all, with the halos.
    private static void RefreshUnworn(PropsEquipData data)
    {
        // Without this return, a worn piece would lose its halo share here.
        if (data.isWorn) return;
        RefreshOneEquipAttrData(data, CalculateSingleAttr(data, false));
        data.RefreshUpgradeAttr(GetUpgradeAttrValue(data, false));
    }

    private static EquipTotals AddUp(EquipStrength strength, IEnumerable<PropsEquipData> pieces)
    {
        // The basics gather only the pieces' base values, while the other sum also gets the gems
        // at the end.
        var (all, basics) = (new Attributes(), new Attributes());
        long power = 0;
        foreach (var piece in pieces)
        {
            var (values, worth) = strength.Of(piece, true);
            all.Add(values);
            basics.Add(strength.BaseOf(piece, true));
            power += worth;
        }
        // The rune raises the pieces only; gems come on top.
        power += RunesModel.AllAttrDataDic.PowerRaisedBy(ConstGameData.GlobalUPEquipAll, all);
        // Gems belong to the slots and not to the pieces, so they count the same whichever pieces
        // are passed in. Empty sockets come along as item 0.
        var (attack, hp, defend) = strength.GemsOf(stoneDic.Values.Select(static sockets => sockets.Select(static gem => gem.ItemId)));
        foreach (var (attribute, value) in (ReadOnlySpan<(int, long)>)[(ConstGameData.AttrIDAttack, attack), (ConstGameData.AttrIDHP, hp), (ConstGameData.AttrIDDefend, defend)])
        {
            all.Add(attribute, value);
            // Gem values bring power by attribute: 100 attack at a power of 2 each would add 200.
            // The pieces' own power is already in the sum.
            power += value * EquipStrength.PowerOf(attribute);
        }
        return new(all, basics, power);
    }

    /// <summary>
    /// Puts back the same empty totals that Worn starts with, so nothing worn before remains in the
    /// figures.
    /// </summary>
    private static void ClearTotals() => Worn = new(new(), new(), 0);
}
