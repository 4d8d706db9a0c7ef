namespace GameFramework;

/// <summary>The skills, weapons and debuffs that a unit carries.</summary>
public abstract partial class EntityBase
{
    private const float ThunderRange = 6;

    private readonly List<WeaponBase> lentWeapons = [];

    /// <summary>From the unit's row.</summary>
    public List<SkillBase> initialSkillList { get; } = [];

    /// <summary>What it performs; the AI names them by their place here.</summary>
    public List<SkillBase> combatSkillList { get; } = [];

    /// <summary>From pets, attributes and equipment.</summary>
    public List<SkillBase> otherSkillList { get; } = [];

    public WeaponBase? currentWeapon { get; protected set; }

    /// <summary>Its own weapon while another one is lent.</summary>
    public WeaponBase? preWeapon { get; private set; }

    /// <summary>Its own weapons. A monster uses them in turn.</summary>
    public WeaponBase[] weapons { get; protected set; } = [];

    public int weaponIndex { get; protected set; }

    /// <summary>Buffs that its bullets lay on what they hit; one may stand there several times.</summary>
    public List<int> debuffList { get; } = [];

    public void AddInitialSkill(int skillId) => Install(skillId, 0, initialSkillList);

    public void AddCombatSkill(int skillId, int skillIndex)
    {
        if (Install(skillId, skillIndex, combatSkillList)) Event_OnLearnSkill.Raise();
    }

    public void AddPetSkill(int skillId) => Install(skillId, 0, otherSkillList);

    public void AddAttributeSkill(int skillId) => Install(skillId, 0, otherSkillList);

    public void AddEquipSkill(int skillId) => Install(skillId, 0, otherSkillList);

    public void UnInstallAllSkills()
    {
        foreach (var skills in (ReadOnlySpan<List<SkillBase>>)[combatSkillList, initialSkillList, otherSkillList])
        {
            foreach (var skill in skills)
                skill.Uninstall();
            skills.Clear();
        }
    }

    public void PerformSkillEarlyWarning(int index) => combatSkillList[index].TriggerEarlyWarning();

    public void PerformSkill(int index)
    {
        combatSkillList[index].Trigger();
        if (!animatorCtrl.HasSkillLoop(index)) animatorCtrl.TryPlayAnimation(AnimationName.SkillEnds[index]);
    }

    public void PerformSkillFinish(int index)
    {
        OnPerformSkillFinish(index);
        Event_OnPerformSkillFinish.Raise(index);
    }

    /// <summary>Lends a weapon for a while. Its own one comes back when the last that was lent is given back.</summary>
    public void InstallWeapon(WeaponBase weapon)
    {
        if (weapon == currentWeapon) return;
        if (lentWeapons.Count == 0) preWeapon = currentWeapon;
        lentWeapons.Remove(weapon);
        lentWeapons.Add(weapon);
        currentWeapon = weapon;
    }

    public void UnInstallWeapon(WeaponBase weapon)
    {
        if (lentWeapons.Remove(weapon) && weapon == currentWeapon) currentWeapon = lentWeapons.Count > 0 ? lentWeapons[^1] : preWeapon;
    }

    /// <summary>Where its bullets leave.</summary>
    public virtual Transform GetBulletSpawnNode(int bulletIndex) => mountNode.GetMountNode(6, bulletIndex);

    public void AddDebuff(int buffID) => debuffList.Add(buffID);

    public void RemoveDebuff(int buffID) => debuffList.Remove(buffID);

    public void AddThunder2Round(EntityBase target, int debuffid, float ThunderRatio) => AddThunder2Round(target, debuffid, ThunderRange, ThunderRatio);

    /// <summary>Has lightning leap from a target to all around it.</summary>
    public void AddThunder2Round(EntityBase target, int debuffid, float range, float ThunderRatio)
    {
        foreach (var struck in EntityManager.GetRoundEntities(target, range, false))
        {
            struck.AddBuff(debuffid, this, ThunderRatio);
            GameLogic.GetInstance("ThunderLine")?.GetComponent<ThunderLineCtrl>()?.UpdateEntity(target, struck);
        }
    }

    protected virtual void InitWeapon()
    {
    }

    private bool Install(int skillId, int skillIndex, List<SkillBase> skills)
    {
        if (TableDataSystem.GetSingleSkillTableData(skillId) is not { } row) return false;
        var skill = new SkillBase(skillIndex);
        skill.Install(this, row);
        skills.Add(skill);
        return true;
    }
}
