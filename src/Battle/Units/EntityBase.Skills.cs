namespace GameFramework;


/// <summary>The skills, weapons and buffs that a unit carries.</summary>
public abstract partial class EntityBase
{
    public List<SkillBase> initialSkillList { get; } = [];

    public List<SkillBase> combatSkillList { get; } = [];

    public List<SkillBase> otherSkillList { get; } = [];

    public int weaponIndex { get; protected set; }

    public WeaponBase? currentWeapon { get; protected set; }

    public WeaponBase? preWeapon { get; protected set; }

    public WeaponBase[] weapons { get; protected set; } = [];

    public SceneObject? weaponModel { get; protected set; }

    public Transform? bulletSpawn { get; protected set; }

    /// <summary>Buffs that its bullets lay on what they hit; one may stand there several times.</summary>
    public List<int> debuffList { get; } = [];

    public Dictionary<int, List<BuffAloneBase>> buffDict { get; } = [];

    public void AddInitialSkill(int skillId) { }

    public void AddCombatSkill(int skillId, int skillIndex) => Event_OnLearnSkill.Raise();

    public void AddPetSkill(int skillId) { }

    public void AddAttributeSkill(int skillId) { }

    public void AddEquipSkill(int skillId) { }

    public void UnInstallAllSkills() { }

    public void PerformSkillEarlyWarning(int index) { }

    public void PerformSkill(int index) { }

    public void PerformSkillFinish(int index) => Event_OnPerformSkillFinish.Raise(index);

    public void InstallWeapon(WeaponBase weapon) { }

    public void UnInstallWeapon(WeaponBase weapon) { }

    public virtual Transform GetBulletSpawnNode(int bulletIndex) => mountNode.GetMountNode(6, bulletIndex);

    public void AddDebuff(int buffID) => debuffList.Add(buffID);

    public void RemoveDebuff(int buffID) => debuffList.Remove(buffID);

    public void AddThunder2Round(EntityBase target, int debuffid, float ThunderRatio) => AddThunder2Round(target, debuffid, 6, ThunderRatio);

    public void AddThunder2Round(EntityBase target, int debuffid, float range, float ThunderRatio) { }

    public BuffAloneBase? AddBuff(int buffID, EntityBase? buffSource, float damageCoeff) => null;

    public void RemoveBuff(BuffAloneBase buffInstance) { }

    public void BuffUpdate() { }

    public void ClearBuff() { }
}
