namespace GameFramework;

/// <summary>An attribute or a skill that equipment has from some quality on.</summary>
public sealed class QualityAttribute
{
    public int attrUnlockQuality;
    public AttributeData? attributeData;
    public int skillUnlockQuality;
    public int skillID;
    public bool isSkill;
}
