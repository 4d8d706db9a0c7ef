namespace GameFramework;

/// <summary>Its effect lies in two objects of its own template: the plain one, and that of the awakened form.</summary>
public sealed class MowHeroSkill_ToxPath : MowHeroSkill
{
    public override void OnUpgradeData(MowSkillItemData itemData)
    {
        base.OnUpgradeData(itemData);
        UseSkill();
    }

    public override void UseSkill()
    {
        base.UseSkill();
        GoNormal?.SetActive(!isSuper);
        GoSuper?.SetActive(isSuper);
    }
}
