namespace Zelk.Tables;

/// <summary>
/// What equipment is worth under the halos of the whole set. Sums are formed in single precision and each term is rounded up by itself.
/// </summary>
public readonly struct EquipStrength(int breakHalo, int forgingHalo, int washHalo, int gemHalo)
{
    private const float Whole = AttributeData.PERCENT_BASE;

    /// <returns>The battle power that one of an attribute is worth.</returns>
    public static int PowerOf(int attributeID) => TableDataSystem.GetSingleAttributeTableData(attributeID)?.Power ?? 0;

    /// <returns>What a roll of the forge, in 1/10000 of the basic attribute, adds to a piece: never nothing, for it was paid for.</returns>
    public static AttributeData? Forged(AttributeData? basic, int roll) =>
        basic == null ? null : AttributeData.GetOne(basic.id, Math.Max((long)((float)(basic.value * roll) / Whole), Math.Min(roll, 1)));

    /// <returns>All attributes of a piece, and its battle power.</returns>
    public (Attributes Values, long BattlePower) Of(IStrongPiece piece, bool includeHalo)
    {
        var all = BaseOf(piece, includeHalo);
        var power = all.BattlePower;
        var (quality, qualityPower) = QualityOf(piece);
        all.Add(quality);
        var forging = ForgingOf(piece, includeHalo);
        Add(all, forging);
        var (wash, washPower) = WashingOf(piece, includeHalo);
        all.Add(wash);
        return (all, power + qualityPower + forging.BattlePower + washPower);
    }

    /// <returns>What a piece has by itself and through its level.</returns>
    public Attributes BaseOf(IStrongPiece piece, bool includeHalo)
    {
        var all = new Attributes();
        Add(all, BasicOf(piece));
        Add(all, LevelOf(piece, includeHalo));
        return all;
    }

    public static EquipAttrValue BasicOf(IStrongPiece piece) => piece.BasicAttributeData is { } basic
        ? EquipAttrValue.Of(basic.id, (long)MathF.Ceiling(basic.value), basic.BattlePower)
        : default;

    /// <summary>What the piece's level brings, raised by the break halo.</summary>
    public EquipAttrValue LevelOf(IStrongPiece piece, bool includeHalo)
    {
        if (piece.UpgradeAttributeData is not { } upgrade) return default;
        float value = upgrade.value;
        if (includeHalo && EquipTables.Break(breakHalo) is { } halo)
        {
            var flat = upgrade.id switch
            {
                AttributeIDs.Attack => halo.Num1,
                AttributeIDs.HP => halo.Num2,
                AttributeIDs.Defend => halo.Num3,
                _ => 0,
            };
            value = (float)(upgrade.value * halo.UpNum) / Whole + flat + value;
        }
        return Rounded(upgrade.id, value);
    }

    /// <summary>What the piece's quality brings; its percentages are of what the piece has by itself and through its level.</summary>
    public (Attributes Values, long BattlePower) QualityOf(IStrongPiece piece)
    {
        var own = BaseOf(piece, true);
        var sums = new EquipSums();
        var others = new Attributes();
        long power = 0;
        foreach (var entry in piece.QualityAttributeData)
        {
            power += entry.BattlePower;
            switch (entry.id)
            {
                case AttributeIDs.AttackPercent:
                    sums.Attack += (float)(entry.value * own.ValueOf(AttributeIDs.Attack)) / Whole;
                    break;
                case AttributeIDs.HPPercent:
                    sums.HP += (float)(entry.value * own.ValueOf(AttributeIDs.HP)) / Whole;
                    break;
                case AttributeIDs.DefendPercent:
                    sums.Defend += (float)(entry.value * own.ValueOf(AttributeIDs.Defend)) / Whole;
                    break;
                default:
                    if (!sums.Add(entry.id, entry.value)) others.Add(entry.id, entry.value);
                    break;
            }
        }
        return (sums.RoundInto(others), power);
    }

    /// <summary>What forging added, raised by the forging halo.</summary>
    public EquipAttrValue ForgingOf(IStrongPiece piece, bool includeHalo)
    {
        if (piece.ForgingProperty is not { } forging) return default;
        float value = forging.value;
        if (includeHalo && EquipTables.ForgingHalo(forgingHalo) is { } halo) value = (float)(forging.value * halo.Addition) / Whole + value;
        return Rounded(forging.id, value);
    }

    /// <summary>What washing rolled, raised by the wash halo.</summary>
    public (Attributes Values, long BattlePower) WashingOf(IStrongPiece piece, bool includeHalo)
    {
        var halo = includeHalo ? EquipTables.WashHalo(washHalo) : null;
        var sums = new EquipSums();
        var others = new Attributes();
        long power = 0;
        foreach (var wash in piece.WashPropertys)
        {
            if (wash.AttributeData is not { } entry) continue;
            power += entry.BattlePower;
            if (!sums.Add(entry.id, halo == null ? entry.value : entry.value + (float)(entry.value * halo.Addition) / Whole))
                others.Add(entry.id, entry.value);
        }
        return (sums.RoundInto(others), power);
    }

    /// <summary>What the gems, by slots, bring, raised by the soul gem of each slot and by the gem halo.</summary>
    public (long Attack, long HP, long Defend) GemsOf(IEnumerable<IEnumerable<int>> slots)
    {
        var halo = EquipTables.GemHalo(gemHalo);
        var total = new EquipSums();
        foreach (var sockets in slots)
        {
            var slot = new EquipSums();
            var soulBonus = 0;
            foreach (var gem in sockets)
            {
                if (gem == 0 || TableDataSystem.GetSingleProps_Props(gem) is not { } item) continue;
                if ((GemStoneType)item.ItemSubtype == GemStoneType.eSoul) soulBonus = EquipTables.SoulBonus(item.Quality);
                else slot.Add((GemStoneType)item.ItemSubtype, TableDataSystem.GetEquipBasicAttributeData(item)?.value ?? 0);
            }
            slot.Add(slot.Times(soulBonus / Whole));
            total.Add(halo == null ? slot : slot.Times(halo.Addition / Whole + 1));
        }
        return ((long)MathF.Ceiling(total.Attack), (long)MathF.Ceiling(total.HP), (long)MathF.Ceiling(total.Defend));
    }

    private static void Add(Attributes all, EquipAttrValue value)
    {
        all.Add(AttributeIDs.Attack, value.Attack);
        all.Add(AttributeIDs.HP, value.HP);
        all.Add(AttributeIDs.Defend, value.Defend);
    }

    private static EquipAttrValue Rounded(int attributeID, float value)
    {
        var whole = (long)MathF.Ceiling(value);
        return EquipAttrValue.Of(attributeID, whole, whole * PowerOf(attributeID));
    }
}
