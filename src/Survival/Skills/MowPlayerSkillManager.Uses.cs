namespace GameFramework;

/// <summary>Which passive skills are worth a card: those that change something for this hero, or that awaken one of the hero's skills.</summary>
public sealed partial class MowPlayerSkillManager
{
    private bool IsUseful(int passive) => Awakens(passive) || AttributeOf(passive) switch
    {
        MowAttributeType.Attribute_AddCriticalDamageRate => MowManager.Data.AddCriticalRate.Value > 0,
        MowAttributeType.Attribute_AddAttackSpeedRate => MainSkillList.Exists(static skill => MowHeroSkillSystem.Instance.IsHastened(skill.SkillGroupId)),
        MowAttributeType.Attribute_AddCryoDamageRate => Has(SkillDamageType.Cryo),
        MowAttributeType.Attribute_AddPyroDamageRate => Has(SkillDamageType.Pyro),
        MowAttributeType.Attribute_AddElectroDamageRate => Has(SkillDamageType.Electro),
        MowAttributeType.Attribute_AddAnemoDamageRate => Has(SkillDamageType.Anemo),
        MowAttributeType.Attribute_AddToxDamageRate => Has(SkillDamageType.Tox),
        _ => true,
    };

    // Once it is known, it has done that.
    private bool Awakens(int passive) => FindOwned(passive) == null && MainSkillList.Exists(skill => skill.LinkPassiveSkillGroup == passive);

    private static MowAttributeType AttributeOf(int passive) =>
        (MowAttributeType)(ToolsUtil.GetMowSkillFromGroupAndLevel(passive, 1)?.AttributeList.id ?? 0);

    private bool Has(SkillDamageType element) =>
        MainSkillList.Exists(skill => ToolsUtil.GetMowSkillFromGroupAndLevel(skill.SkillGroupId, 1)?.DamageType == (int)element);
}
