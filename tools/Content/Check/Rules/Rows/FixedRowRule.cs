/*
 * Compares fixed lists of ids with the rows that the content holds and reports each id that is
 * absent. Three checks follow that a list of ids can't express: avatar types, the skills to choose
 * from at the start, and the size of the wheel. Those findings carry the id 0, because they
 * concern a table and not one row.
 */
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Rows that the game asks for by id exist.</summary>
public sealed class FixedRowRule : IRule
{
    private const int LevelUpChoices = 3;
    private const int WheelSkills = 6;

    /// <summary>
    /// The ids that must exist, by row type. The constants come from the enum, so a new member
    /// needs a row without a change here. The second argument of Enumerable.Range is a count:
    /// Range(1000, 26) asks for 1000 to 1025, and Range(1031, 46) for 1031 to 1076.
    /// </summary>
    private static readonly Dictionary<Type, int[]> Ids = new()
    {
        [typeof(ConstValueTableData)] = [.. Enum.GetValues<Constant>().Cast<int>()],
        [typeof(AttributeTableData)] = [5, 6, 9, 10, 11, 12],
        [typeof(Hero_Hero)] = [1006],
        [typeof(Props_Props)] = [1, 2, 24, 25, 27, 1016, 1010101, 1010201, 1010301, 1010401, 1010501],
        [typeof(Marked_Words)] = [1, 1001, 90001],
        [typeof(LanguageTableData)] = [3],
        [typeof(DropItemTableData)] = [1001, 1002, 1003, 1004, 1005],
        [typeof(Drop_NewDrop)] = [1047],
        [typeof(MonthCardTableData)] = [1000, 2000],
        [typeof(MonthBuyTableData)] = [1000, 1001, 1002, 2000, 2001],
        [typeof(HeroBoxTableData)] = [1001],
        [typeof(EquipBoxTableData)] = [1000, 2000],
        [typeof(RankTableData)] = [1, 2, 3, 4, 5, 6],
        [typeof(Gift_Gift)] = [4099],
        [typeof(FundCollectionTableData)] = [3000],
        [typeof(First_Gift)] = [1000, 2000, 3000],
        [typeof(GameplaySelectionTableData)] = [101, 102, 103],
        [typeof(ModuleUnlockTableData)] = [.. Enumerable.Range(1000, 26), 1028, .. Enumerable.Range(1031, 46), .. Enumerable.Range(1078, 24)],
        [typeof(TaskConditionTableData)] = [1012, 1013, 1021, 1023, 1053, 1060],
        [typeof(MowChapterTableData)] = [1000],
    };

    public IEnumerable<Finding> Check(GameContent content)
    {
        foreach (var (type, ids) in Ids)
            foreach (var id in ids.Except(content.Tables[type].Select(row => row.ID)))
                yield return new Finding(type.Name, id, "ID", "this row is missing");

        // Except leaves the types that no row has: when all avatars are of type 1, only 2 is
        // reported.
        foreach (var type in new[] { 1, 2 }.Except(content.Rows<AvatarTableData>().Select(row => row.Type)))
            yield return new Finding(nameof(AvatarTableData), 0, "Type", $"no row has type {type}, but a new player wears the first");

        // A skill counts only if its weight is above 0 and RuneSkillTableData has its id, too.
        // With weighted ids 1, 2, 3 and 4 and rune ids 2, 3 and 9, two remain, which is below
        // three and gives a finding.
        var choices = content.Rows<LevelUpSkillTableData>().Where(row => row.Weight > 0).Select(row => row.ID);
        if (choices.Intersect(content.Rows<RuneSkillTableData>().Select(row => row.ID)).Count() < LevelUpChoices)
            yield return new Finding(nameof(RuneSkillTableData), 0, "ID", $"fewer than {LevelUpChoices} skills can be chosen at the start");
        if (content.Tables[typeof(BattleRollSkillTableData)].Count < WheelSkills)
            yield return new Finding(nameof(BattleRollSkillTableData), 0, "ID", $"the wheel needs {WheelSkills} skills");
    }
}
