namespace GameFramework;

/// <summary>One effect of a skill.</summary>
public abstract class SkillAloneBase
{
    private readonly List<AttributeData> attributeDataList = [];

    public EntityBase entity { get; private set; } = null!;

    /// <summary>"SkillAlone" and its id; some effects are shown by a template of that name.</summary>
    public string ClassName { get; private set; } = "";

    public int ClassID { get; private set; }

    public SkillAloneTableData SkillAloneTableData { get; private set; } = null!;

    public SkillTableData SkillTableData { get; private set; } = null!;

    /// <summary>What marks the ground before it strikes.</summary>
    protected List<EarlyWarning> warningList { get; } = [];

    public void Install(int classID, string className, EntityBase entity, SkillTableData skillTableData, SkillAloneTableData skillAloneTableData)
    {
        (ClassID, ClassName, this.entity, SkillTableData, SkillAloneTableData) = (classID, className, entity, skillTableData, skillAloneTableData);
        foreach (var text in skillAloneTableData.Attributes)
            attributeDataList.Add(TableDataSystem.ParseAttributeData(text));
        foreach (var data in attributeDataList)
            entity.entityData.ApplyAttributes(data, false);
        OnInstall();
    }

    public void Uninstall()
    {
        RecycleEarlyWarning();
        foreach (var data in attributeDataList)
            entity.entityData.ApplyAttributes(data.name, -data.Value, true);
        attributeDataList.Clear();
        OnUninstall();
    }

    public void Trigger()
    {
        SoundSystem.PlayPerformSkillSound(SkillAloneTableData.ID);
        OnTrigger();
    }

    public void TriggerFinish()
    {
        RecycleEarlyWarning();
        OnTriggerFinish();
    }

    /// <param name="skillIndex">1 to 3; with 0 it is never performed.</param>
    public void TriggerEarlyWarning(int skillIndex) => GenerateEarlyWarning(skillIndex);

    public bool GetSkillTriggerFinish() => OnGetSkillTriggerFinish();

    public void RecycleEarlyWarning()
    {
        foreach (var warning in warningList)
            EarlyWarning.RecycleOne((EarlyWarningType)SkillAloneTableData.WarningType.id, warning);
        warningList.Clear();
    }

    protected virtual void OnInstall()
    {
    }

    protected virtual void OnUninstall()
    {
    }

    protected virtual void OnTrigger()
    {
    }

    protected virtual void OnTriggerFinish()
    {
    }

    protected virtual bool OnGetSkillTriggerFinish() => true;

    protected virtual void GenerateEarlyWarning(int skillIndex)
    {
    }
}
