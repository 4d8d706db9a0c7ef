namespace GameFramework;

/// <summary>What a piece would change if it were worn.</summary>
public static partial class EquipModel
{
    /// <returns>What the set would bring with a piece in its place: the halos may rise or sink with it.</returns>
    public static EquipTotals GetTotalsWith(PropsEquipData piece)
    {
        var pieces = wornEquipDict.Values.Where(other => other.EquipType != piece.EquipType).Append(piece).ToList();
        var forgingHalo = EquipTables.ForgingHaloOf(pieces.Sum(static worn => worn.ForgeAttributeValue));
        var washHalo = EquipTables.WashHaloOf(pieces.Sum(static worn => worn.WashPower));
        return AddUp(new(BreakHaloLevel, forgingHalo, washHalo, InlayGemLevel), pieces);
    }
}
