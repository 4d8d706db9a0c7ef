namespace GameFramework;

/// <summary>The attributes and skills that come with each quality, the locked ones greyed.</summary>
public sealed class TipsQualityAttrPanel : TipsChildBasePanel
{
    private const int HighestQuality = 7;

    public override void RefreshPanel(PropsEquipData data)
    {
        foreach (var entry in data.QualityAllAttrData.Values)
        {
            var quality = entry.isSkill ? entry.skillUnlockQuality : entry.attrUnlockQuality;
            var isLocked = data.Quality < quality;
            var text = entry.isSkill ? DescribeSkill(entry.skillID) : AttributeText.Plus(entry.attributeData);
            AddRow(isLocked ? $"<color=#474444>{text}</color>" : text)
                .SetMark(quality, isLocked, isHighest: !entry.isSkill && quality == HighestQuality);
        }
    }

    private static string DescribeSkill(int id) => TableDataSystem.GetSingleSkillTableData(id) is { } row ? TextSystem.GetText(row.Des) : "";
}
