/*
 * Adds a line for each skill or attribute that the piece's qualities can bring, and marks it with
 * the quality that unlocks it. While the piece is below that quality, the text is greyed and the
 * mark is a lock instead of a circle.
 */
namespace GameFramework;

/// <summary>The attributes and skills that come with each quality, the locked ones greyed.</summary>
public sealed class TipsQualityAttrPanel : TipsChildBasePanel
{
    private const int HighestQuality = 7;
    private const int OfThisPiece = 1905032;

    public override void RefreshPanel(PropsEquipData data)
    {
        foreach (var entry in data.QualityAllAttrData.Values)
        {
            var quality = entry.isSkill ? entry.skillUnlockQuality : entry.attrUnlockQuality;
            // For a piece of quality 4, an entry of quality 5 is locked and one of quality 4 is
            // not.
            var isLocked = data.Quality < quality;
            var text = entry.isSkill ? DescribeSkill(entry.skillID) : Describe(entry.attributeData);
            AddRow(isLocked ? $"<color=#474444>{text}</color>" : text)
                .SetMark(quality, isLocked, isHighest: !entry.isSkill && quality == HighestQuality);
        }
    }

    // These raise what the piece has itself, and not the hero's.
    private static string Describe(AttributeData? attribute) =>
        attribute?.id is AttributeIDs.AttackPercent or AttributeIDs.HPPercent or AttributeIDs.DefendPercent
            ? TextSystem.Format(OfThisPiece, AttributeText.Plus(attribute)) : AttributeText.Plus(attribute);

    /// <summary>
    /// A skill without a table row gives an empty text, and its line is still added.
    /// </summary>
    private static string DescribeSkill(int id) => TableDataSystem.GetSingleSkillTableData(id) is { } row ? TextSystem.GetText(row.Des) : "";
}
