namespace GameFramework;

/// <summary>What a piece would change if it were worn.</summary>
public static partial class EquipModel
{
    /// <returns>How the worth of the whole set changes when a piece takes its place in it: the halos may rise or sink with it.</returns>
    public static EquipAttrValue GetChangeByWearing(PropsEquipData piece)
    {
        var old = wornEquipDict.GetValueOrDefault(piece.EquipType);
        var before = WorthOf(old);
        var (forged, washed) = (piece.ForgeAttributeValue, piece.WashPower);
        foreach (var other in wornEquipDict.Values)
        {
            if (other == old) continue;
            before += WorthOf(other);
            (forged, washed) = (forged + other.ForgeAttributeValue, washed + other.WashPower);
        }
        var strength = new EquipStrength(BreakHaloLevel, EquipTables.ForgingHaloOf(forged), EquipTables.WashHaloOf(washed), InlayGemLevel);
        var after = WorthUnder(strength, piece);
        foreach (var other in wornEquipDict.Values)
            if (other != old)
                after += WorthUnder(strength, other);
        return (after - before) with { BattlePower = after.BattlePower + RaisedByRune(after) - before.BattlePower - RaisedByRune(before) };
    }

    private static EquipAttrValue WorthOf(PropsEquipData? worn) => worn == null ? default : new(worn.Attack, worn.Hp, worn.Defend, worn.BattlePower);

    private static EquipAttrValue WorthUnder(EquipStrength strength, PropsEquipData piece)
    {
        var (values, power) = strength.Of(piece, true);
        return new(values.ValueOf(ConstGameData.AttrIDAttack), values.ValueOf(ConstGameData.AttrIDHP), values.ValueOf(ConstGameData.AttrIDDefend), power);
    }

    private static long RaisedByRune(EquipAttrValue pieces)
    {
        var sums = new Attributes();
        sums.Add(ConstGameData.AttrIDAttack, pieces.Attack);
        sums.Add(ConstGameData.AttrIDHP, pieces.HP);
        sums.Add(ConstGameData.AttrIDDefend, pieces.Defend);
        return RunesModel.AllAttrDataDic.PowerRaisedBy(ConstGameData.GlobalUPEquipAll, sums);
    }
}
