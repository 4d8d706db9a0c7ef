namespace Zelk.Tables;

/// <summary>What runes bring. Of several runes with one attribute one counts: runes replace each other and don't add up.</summary>
public static class RuneStrength
{
    private static readonly int[] raisable =
        [AttributeIDs.Attack, AttributeIDs.HP, AttributeIDs.Defend, AttributeIDs.PetAttack, AttributeIDs.PetHP, AttributeIDs.PetDefend];

    public static void AddUp(Attributes all, List<AttributeData> generals, List<AttributeData> weapons)
    {
        foreach (var entry in weapons)
            if (!raisable.Contains(entry.id - 1) && CountsInBattle(entry))
                all.Set(entry);
        foreach (var entry in generals)
            all.Set(entry);
        foreach (var id in raisable)
            all.Set(AttributeData.GetOne(id, Raised(generals, id) + Raised(weapons, id)));
    }

    public static bool CountsInBattle(AttributeData attribute) => attribute.id is not (AttributeIDs.BabyBonus or AttributeIDs.BoxExperience);

    extension(Attributes runes)
    {
        /// <returns>What a rune that raises the attack, health and defence of others adds to their battle power.</returns>
        public long PowerRaisedBy(int runeAttribute, Attributes raised)
        {
            if (runes[runeAttribute] is not { } rune) return 0;
            long power = 0;
            foreach (var id in (ReadOnlySpan<int>)[AttributeIDs.Attack, AttributeIDs.HP, AttributeIDs.Defend])
                if (raised[id] is { } entry)
                    power += AttributeData.GetOne(id, rune.percentValue * entry.value)!.BattlePower;
            return power;
        }
    }

    // Each has its percentage under the next id; it raises only what stands in the same list.
    private static long Raised(List<AttributeData> list, int id)
    {
        if (list.Find(entry => entry.id == id) is not { } flat) return 0;
        var percent = list.Find(entry => entry.id == id + 1);
        return flat.value + (percent == null ? 0 : (long)(percent.percentValue * flat.value));
    }
}
