/*
 * Fills two rows of icons, main and passive, from the player's current skills. Collect gathers the
 * icons under two parent objects and has to run before the other two methods have anything to work
 * on. Show fills from the front and clears nothing, so Reset goes first when older icons must
 * vanish.
 */
namespace GameFramework;

/// <summary>Two rows of places for the skills that the hero has; several screens show them.</summary>
internal sealed class MowSkillSlots
{
    private readonly List<MowItemIconSkill> mainSkillList = [];
    private readonly List<MowItemIconSkill> passiveSkillList = [];

    public void Collect(SceneObject main, SceneObject passive)
    {
        main.GetComponentsInTree(mainSkillList, includeInactive: true);
        passive.GetComponentsInTree(passiveSkillList, includeInactive: true);
    }

    public void Reset()
    {
        foreach (var slot in mainSkillList.Concat(passiveSkillList))
        {
            slot.OnHideIconSkill();
            slot.OnHideLevel();
            slot.OnHideBgFrame();
        }
    }

    public void Show(bool withLevels)
    {
        // Without a player or a skill manager the icons stay as they are.
        if (MowPlayer.Default?.SkillManager is not { } skills) return;
        Fill(mainSkillList, skills.MainSkillList, withLevels);
        Fill(passiveSkillList, skills.PassiveSkillList, withLevels);
    }

    private static void Fill(List<MowItemIconSkill> slots, List<MowSkillItemData> skills, bool withLevels)
    {
        // The shorter list sets the count: with 6 icons and 4 skills, the last two icons are not
        // touched.
        for (var i = 0; i < Math.Min(slots.Count, skills.Count); i++)
        {
            slots[i].OnInit(skills[i]);
            if (withLevels) slots[i].OnShowLevel();
        }
    }
}
