/*
 * Turns one row of the skill table into changes on a unit, and takes them back. Install has to
 * come first, as it sets the unit and the row that the other methods use. It applies attributes,
 * effects, buffs and debuffs, and Uninstall withdraws them. Warning, acting and finishing are
 * passed on to the effects in the order of the row.
 */
namespace GameFramework;

/// <summary>A skill that a unit has: attributes, effects, buffs on itself and debuffs for its bullets.</summary>
public sealed class SkillBase(int skillIndex = 0)
{
    /// <summary>
    /// Holds only effects that installed without a fault. When it is empty, IsOfUse and
    /// GetTriggerFinish are both true.
    /// </summary>
    private readonly List<SkillAloneBase> skillAloneList = [];
    private readonly List<BuffAloneBase> buffAloneList = [];

    public EntityBase entity { get; private set; } = null!;

    public SkillTableData SkillTableData { get; private set; } = null!;

    /// <summary>1 to 3 for the skills that a unit performs, 0 for all others.</summary>
    public int SkillIndex { get; } = skillIndex;

    public IReadOnlyList<SkillAloneBase> Effects => skillAloneList;

    /// <summary>Whether there is a point in performing it now.</summary>
    public bool IsOfUse => skillAloneList.TrueForAll(static effect => effect.IsOfUse);

    public void Install(EntityBase entity, SkillTableData data)
    {
        (this.entity, SkillTableData) = (entity, data);
        ApplyAttributes(1);
        foreach (var id in data.Effects)
            InstallEffect(id);
        foreach (var id in data.Buffs)
            if (entity.AddBuff(id, null, 1) is { } buff)
            {
                // AddBuff may give nothing. What it gives is remembered as an object, because
                // buffs are removed by object but debuffs by id.
                buff.IsKept = true;
                buffAloneList.Add(buff);
            }
        foreach (var id in data.Debuffs)
            entity.AddDebuff(id);
        VFXSystem.PlayLearnSkillEffect(data.LearnEffectID, entity.mountNode);
    }

    public void Uninstall()
    {
        ApplyAttributes(-1);
        foreach (var effect in skillAloneList)
            effect.Uninstall();
        foreach (var buff in buffAloneList)
            entity.RemoveBuff(buff);
        foreach (var id in SkillTableData.Debuffs)
            entity.RemoveDebuff(id);
        skillAloneList.Clear();
        buffAloneList.Clear();
    }

    public void TriggerEarlyWarning()
    {
        foreach (var effect in skillAloneList)
            effect.TriggerEarlyWarning(SkillIndex);
    }

    public void RecycleEarlyWarning()
    {
        foreach (var effect in skillAloneList)
            effect.RecycleEarlyWarning();
    }

    /// <summary>Has the skill act.</summary>
    public void Trigger()
    {
        foreach (var effect in skillAloneList)
            effect.Trigger();
        // Given anew at each performance and not entered in buffAloneList, which holds what
        // Install got.
        foreach (var id in SkillTableData.Buffs)
            entity.AddBuff(id, null, 1);
        foreach (var id in SkillTableData.Debuffs)
            entity.AddDebuff(id);
    }

    public void TriggerFinish()
    {
        foreach (var effect in skillAloneList)
            effect.TriggerFinish();
    }

    /// <returns>Whether all its effects are done; else it is performed again.</returns>
    public bool GetTriggerFinish() => skillAloneList.TrueForAll(static effect => effect.GetSkillTriggerFinish());

    // What is damaged costs that one effect, never the unit.
    private void InstallEffect(int id)
    {
        // Both lookups come before the effect's Install, so an id without a class or a row is
        // logged and leaves the unit untouched.
        if (SkillAloneRegistry.Create(id) is not { } effect)
        {
            Debug.LogError($"未找到脚本 SkillAlone{id}，请检查是否编写了该技能脚本");
            return;
        }
        if (TableDataSystem.GetSingleSkillAloneTableData(id) is not { } row)
        {
            Debug.LogError($"SkillAloneTableData中没有{id}这一行");
            return;
        }
        // ArgumentException also covers a weapon id without a row, which MonsterWeapon throws from
        // OnInit.
        try
        {
            effect.Install(id, "SkillAlone" + id, entity, SkillTableData, row);
        }
        catch (Exception exception) when (exception is FormatException or IndexOutOfRangeException or OverflowException or ArgumentException)
        {
            Debug.LogError($"技能{SkillTableData.ID}的效果{id}参数有误：{exception.Message}");
            // The effect's Install didn't reach its end, so this takes back the attributes it had
            // applied but skips OnUninstall.
            effect.Uninstall();
            return;
        }
        skillAloneList.Add(effect);
    }

    private void ApplyAttributes(int sign)
    {
        foreach (var text in SkillTableData.Attributes)
        {
            // Parsed from the same text both times, so the sign alone decides: 500 at Install
            // becomes -500 at Uninstall.
            var data = TableDataSystem.ParseAttributeData(text);
            entity.entityData.ApplyAttributes(data.name, data.Value * sign);
        }
    }
}
