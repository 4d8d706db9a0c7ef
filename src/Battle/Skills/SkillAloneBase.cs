namespace GameFramework;

/// <summary>One effect of a skill.</summary>
public abstract class SkillAloneBase
{
    private readonly List<AttributeData> attributeDataList = [];
    private bool isInstalled;

    public EntityBase entity { get; private set; } = null!;

    /// <summary>"SkillAlone" and its id; some effects are shown by a template of that name.</summary>
    public string ClassName { get; private set; } = "";

    public int ClassID { get; private set; }

    public SkillAloneTableData SkillAloneTableData { get; private set; } = null!;

    public SkillTableData SkillTableData { get; private set; } = null!;

    /// <summary>The skill's own numbers.</summary>
    protected string[] SkillArgs => SkillTableData.Args;

    /// <summary>The numbers of the effect, whichever skill has it.</summary>
    protected virtual string[] EffectArgs => SkillAloneTableData.Args;

    /// <summary>Whether it would do anything now; else its unit doesn't even begin.</summary>
    public virtual bool IsOfUse => true;

    /// <summary>Which of its unit's skills is performed, from 1; 0 before the first time.</summary>
    protected int SkillIndex { get; private set; }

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
        isInstalled = true;
    }

    /// <summary>Takes back all that it did. Some effects end themselves: a second time changes nothing.</summary>
    public void Uninstall()
    {
        RecycleEarlyWarning();
        foreach (var data in attributeDataList)
            entity.entityData.ApplyAttributes(data.name, -data.Value, true);
        attributeDataList.Clear();
        if (!isInstalled) return;
        isInstalled = false;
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
    public void TriggerEarlyWarning(int skillIndex)
    {
        SkillIndex = skillIndex;
        GenerateEarlyWarning(skillIndex);
    }

    public bool GetSkillTriggerFinish() => OnGetSkillTriggerFinish();

    public virtual void RecycleEarlyWarning()
    {
        foreach (var warning in warningList)
            warning.Return();
        warningList.Clear();
    }

    /// <summary>Reads all numbers first: one that is damaged leaves nothing behind.</summary>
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

    /// <summary>Shows "SkillEffect_" and the skill's id, or else the effect's.</summary>
    /// <param name="place">Where.</param>
    /// <param name="autoRecycle">Whether it returns by itself.</param>
    /// <param name="part">Which of its effects, if it has several.</param>
    protected SceneObject? PlayEffect(Vector3 place, bool autoRecycle = true, int part = 0)
    {
        var ending = part == 0 ? "" : $"_{part}";
        var own = $"SkillEffect_{SkillTableData.ID}{ending}";
        return VFXSystem.PlaySkillEffect(AssetSystem.Have(own) ? own : $"SkillEffect_{ClassID}{ending}", place, autoRecycle);
    }

    /// <summary>Has an effect, if there is one, move with a part of a unit from where it is.</summary>
    protected static void Hang(SceneObject? effect, Transform node)
    {
        if (effect == null) return;
        effect.Transform.SetParent(node, keepWorld: true);
        effect.Transform.LocalRotation = Quaternion.Identity;
    }

    /// <summary>Returns an effect, if there is one, and forgets it.</summary>
    protected static void Return(ref SceneObject? effect)
    {
        VFXSystem.RecycleSkillEffect(effect);
        effect = null;
    }
}
