/*
 * Looks at the quality attributes of each piece of equipment and reports percentages whose whole
 * the piece gets neither from its basic attribute nor from its upgrades.
 */
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>A quality's percentage counts from what the piece has itself: of nothing it would give nothing.</summary>
public sealed class ShareRule : IRule
{
    /// <summary>
    /// From each percentage to the attribute it is taken of. Quality attributes that are not among
    /// the keys pass unchecked.
    /// </summary>
    private static readonly Dictionary<int, int> wholes = new()
    {
        [AttributeIDs.AttackPercent] = AttributeIDs.Attack, [AttributeIDs.HPPercent] = AttributeIDs.HP, [AttributeIDs.DefendPercent] = AttributeIDs.Defend,
    };

    public IEnumerable<Finding> Check(GameContent content)
    {
        // A lookup gives an empty sequence for an unknown group, so a piece without upgrades is
        // judged by its basic attribute alone.
        var grown = content.Rows<Equip_Upgrade>().ToLookup(static level => level.Group, static level => level.AttriType1);
        return from piece in content.Rows<Props_Props>()
               where piece.ItemType == ItemType.Equip
               from entry in piece.QualityAttributes ?? []
               where wholes.TryGetValue(entry.id, out var whole) && piece.BasicAttribute.id != whole && !grown[piece.GrowUp].Contains(whole)
               select new Finding(nameof(Props_Props), piece.ID, nameof(piece.QualityAttributes), $"{entry.id} is a percentage of an attribute that the piece doesn't have");
    }
}
