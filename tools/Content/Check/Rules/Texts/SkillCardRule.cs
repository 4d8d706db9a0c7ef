using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>The card of a skill of the night says what its next level brings: no two levels read the same.</summary>
public sealed class SkillCardRule : IRule
{
    public IEnumerable<Finding> Check(GameContent content) =>
        from skill in content.Rows<MowSkillTableData>().GroupBy(static row => row.GroupId)
        from language in content.Texts.GetValueOrDefault(skill.First().Des)?.Keys ?? Enumerable.Empty<string>()
        from same in skill.GroupBy(row => content.Texts.GetValueOrDefault(row.Des)?.GetValueOrDefault(language))
        where same.Count() > 1
        let row = same.Last()
        select new Finding(nameof(MowSkillTableData), row.ID, nameof(row.Des), $"reads in {language} as at another level");
}
