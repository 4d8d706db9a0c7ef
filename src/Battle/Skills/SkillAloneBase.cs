namespace GameFramework;


/// <summary>One effect of a skill.</summary>
public abstract class SkillAloneBase
{
    public EntityBase entity { get; private set; } = null!;

    public string ClassName { get; private set; } = "";

    public int ClassID { get; private set; }

    public SkillAloneTableData SkillAloneTableData { get; private set; } = null!;

    public SkillTableData SkillTableData { get; private set; } = null!;

    public void Install(int classID, string className, EntityBase entity, SkillTableData skillTableData, SkillAloneTableData skillAloneTableData) =>
        (ClassID, ClassName, this.entity, SkillTableData, SkillAloneTableData) = (classID, className, entity, skillTableData, skillAloneTableData);

    public void Uninstall() { }

    public void Trigger() => OnTrigger();

    public void TriggerFinish() => OnTriggerFinish();

    public void TriggerEarlyWarning(int skillIndex) => GenerateEarlyWarning(skillIndex);

    public bool GetSkillTriggerFinish() => OnGetSkillTriggerFinish();

    public void RecycleEarlyWarning() { }

    protected virtual void OnInstall() { }

    protected virtual void OnUninstall() { }

    protected virtual void OnTrigger() { }

    protected virtual void OnTriggerFinish() { }

    protected virtual bool OnGetSkillTriggerFinish() => true;

    protected virtual void GenerateEarlyWarning(int skillIndex) { }
}
