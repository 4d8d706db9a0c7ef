/*
 * Gives a learnt skill its object under the hero's ability node and keeps it by group id, so that
 * later levels reach the same object. AddMowSkill builds a bare component when the row's
 * DamageType is below 1, otherwise clones the row's prefab, and Begin then starts it. UpgradeSkill
 * picks the dictionary by the same DamageType test, so the rows of a group must agree on it or the
 * object isn't found.
 */
using Zelk.Templates;

namespace GameFramework;

/// <summary>Gives each skill that the hero has its object, which fires by itself.</summary>
public sealed class MowHeroSkillSystem
{
    static MowHeroSkillSystem() => Statics.Register(typeof(MowHeroSkillSystem), static () =>
    {
        Instance.MowHeroMainSkillDict.Clear();
        Instance.MowHeroPassiveSkillDict.Clear();
    });

    public static MowHeroSkillSystem Instance { get; } = new();

    public Dictionary<int, MowHeroSkill> MowHeroMainSkillDict { get; } = [];

    public Dictionary<int, MowHeroSkill> MowHeroPassiveSkillDict { get; } = [];

    public void AddMowSkill(MowSkillItemData itemData)
    {
        if (MowPlayer.Default is not { } hero || RowOf(itemData) is not { } row) return;
        if (row.DamageType < 1)
        {
            // The bare component has no GoNormal or GoSuper, so goUse is null and OnUpdate stops
            // before the cooldown; what works is the attribute that OnInit adds.
            var holder = new SceneObject($"MowHeroSkill_{itemData.SkillGroupId}");
            GameTools.SetParentNormal(holder.Transform, hero.AbilityNode);
            Begin(holder.AddComponent<MowHeroSkill>(), MowHeroPassiveSkillDict, itemData);
            return;
        }
        if (string.IsNullOrEmpty(row.Prefab)) return;
        if (AssetSystem.Load<SceneObject>(row.Prefab) is not { } template)
        {
            Debug.LogError($"The skill {row.Prefab} is missing");
            return;
        }
        var made = template.Clone();
        GameTools.SetParentNormal(made.Transform, hero.AbilityNode);
        if (made.GetComponent<MowHeroSkill>() is { } skill) Begin(skill, MowHeroMainSkillDict, itemData);
    }

    public void UpgradeSkill(MowSkillItemData itemData)
    {
        if (RowOf(itemData) is not { } row) return;
        // Levels past SuperWeaponReadyLevel are awakenings, counted whether or not a live object
        // is found below.
        if (row.Level > ConstManager.SuperWeaponReadyLevel) MowManager.Data.SkillAwakeCount.Value++;
        if ((row.DamageType < 1 ? MowHeroPassiveSkillDict : MowHeroMainSkillDict).TryGetValue(itemData.SkillGroupId, out var skill) && skill.IsAlive())
            skill.OnUpgradeData(itemData);
    }

    /// <summary>Whether attack speed has the skill fire more often.</summary>
    public bool IsHastened(int group) => MowHeroMainSkillDict.GetValueOrDefault(group) is AimedFan;

    private static void Begin(MowHeroSkill skill, Dictionary<int, MowHeroSkill> skills, MowSkillItemData itemData)
    {
        // Stored before OnInit, which already fires the skill, so a lookup by group during that
        // first use finds it.
        skills[itemData.SkillGroupId] = skill;
        skill.OnInit(itemData);
    }

    private static MowSkillTableData? RowOf(MowSkillItemData itemData) => ToolsUtil.GetMowSkillFromGroupAndLevel(itemData.SkillGroupId, itemData.SkillLevel);
}
