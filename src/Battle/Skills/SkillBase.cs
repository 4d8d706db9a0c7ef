namespace GameFramework;


/// <summary>A skill that a unit has.</summary>
public sealed class SkillBase(int skillIndex = 0)
{
    public EntityBase entity { get; private set; } = null!;

    public SkillTableData SkillTableData { get; private set; } = null!;

    /// <summary>1 to 3 for the skills that a unit performs, 0 for all others.</summary>
    public int SkillIndex { get; } = skillIndex;

    public void Install(EntityBase entity, SkillTableData data) => (this.entity, SkillTableData) = (entity, data);

    public void Uninstall() { }

    public void TriggerEarlyWarning() { }

    public void RecycleEarlyWarning() { }

    public void Trigger() { }

    public void TriggerFinish() { }

    public bool GetTriggerFinish() => true;
}
