namespace Zelk.Tables;

/// <summary>What a magic ring brings.</summary>
public static class RingStrength
{
    /// <returns>How often a star's passive attribute counts.</returns>
    public static int ActivationsOf(RingStarTableData? star, int count) => star?.SpecialNum is [> 0 and var interval, ..] ? count / interval : 0;

    /// <returns>What the ring's level brings, raised by its star, and the star's passive attribute.</returns>
    public static Attributes Of(RingUpgradeTableData? level, RingStarTableData? star, int activations)
    {
        var all = new Attributes();
        if (level == null || star == null) return all;
        var percentages = star.RingAttrPer ?? star.PetAttrPer ?? [];
        foreach (var entry in level.CharacterBasicAttr ?? level.PetBasicAttr ?? [])
        {
            // Each of the three basic attributes has its percentage under the next id.
            var raisedBy = entry.id is AttributeIDs.Attack or AttributeIDs.HP or AttributeIDs.Defend
                ? Array.Find(percentages, percent => percent.id == entry.id + 1) : null;
            float value = entry.value;
            if (raisedBy != null) value = raisedBy.value / AttributeData.PERCENT_BASE * value + value;
            if (all[entry.id] == null) all.Set(AttributeData.GetOne(entry.id, value));
            else all.Add(entry.id, (long)value);
        }
        all.Add(star.PassiveType, (long)star.PassiveNum * activations);
        return all;
    }
}
