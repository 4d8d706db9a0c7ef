/*
 * Looks up the effects of each combat skill of each unit and reports a skill whose effect demands
 * another place in the list.
 */
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Skills that begin or end by themselves stand at their place among a unit's combat skills.</summary>
public sealed class SkillPlaceRule : IRule
{
    /// <summary>
    /// The place that each effect demands, counted from 1.
    /// </summary>
    private static readonly Dictionary<int, int> PlaceOfEffect = new()
    {
        [4001] = 1, [4005] = 1, [4008] = 1, [4016] = 1, [4019] = 1, [4024] = 1, [4025] = 1, [4026] = 1,
        [4006] = 2, [4009] = 2, [4014] = 2,
        [4010] = 3, [4021] = 3,
    };

    /// <summary>
    /// An effect without an entry gets the skill's own place as default and so passes; a skill that
    /// isn't found has no effects. Effect 4006 in a unit's first skill compares 2 with 1 and is
    /// reported.
    /// </summary>
    public IEnumerable<Finding> Check(GameContent content) =>
        from unit in content.Rows<UnitTableData>()
        from skill in unit.CombatSkills.Index()
        from effect in TableDataSystem.GetSingleSkillTableData(skill.Item)?.Effects ?? []
        where PlaceOfEffect.GetValueOrDefault(effect, skill.Index + 1) != skill.Index + 1
        select new Finding(nameof(UnitTableData), unit.ID, nameof(unit.CombatSkills), $"skill {skill.Item} must be number {PlaceOfEffect[effect]}");
}
