/*
 * Adds to the common unit the hero's learned skills and the calls for choosing skills, levelling
 * up, rebirth and picking up drops.
 */
namespace GameFramework;


/// <summary>The player's hero.</summary>
public sealed class EntityHero : EntityBase
{
    public List<int> learnSkillList { get; } = [];

    public bool AllExtraSkillLearned => false;

    public List<int> GetSkillSelectList() => [];

    public List<int> GetInitialSkillSelectList() => [];

    /// <summary>
    /// Hands out the list itself, not a copy, so a caller's changes show in learnSkillList.
    /// </summary>
    public List<int> GetLearnSkill() => learnSkillList;

    public void UpdateSelectableSkillList() { }

    public void UpdateSkillList(int skillID) { }

    public void AddSkill(int skillID) { }

    public void LevelUp() { }

    public void ExcuteLevelUpAttributes(string name, long value) { }

    /// <summary>Runs or stands, as the stick says.</summary>
    public void CheckIsMoveJoyTouched() { }

    public void Reborn() { }

    public void GiveupReborn() { }

    public void AbsorbDropItem(DropItem dropItem) { }
}
