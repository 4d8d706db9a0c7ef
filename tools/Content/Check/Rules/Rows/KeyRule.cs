/*
 * Checks ids that can only be understood with the rest of their row, such as a task's parameter
 * that is an item under one condition and a chapter under another. Each Key computes an id from a
 * row and names the table and column where it must be found. An id of 0 means that the row asks
 * for nothing, which is how a Key leaves out rows that it doesn't apply to. Check runs the keys
 * one after the other and joins their findings.
 */
using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>
/// Ids whose meaning depends on their row name a row as well: the parameters of conditions, and the rows that belong to a
/// unit or skill by having its id.
/// </summary>
public sealed class KeyRule : IRule
{
    /// <summary>
    /// The condition whose parameter is the id of an item in Props_Props.
    /// </summary>
    private const int SpendItem = 1013;
    /// <summary>
    /// The condition whose parameter is a chapter for some tables and a stage for others, so each
    /// table that uses it has its own key below.
    /// </summary>
    private const int ClearStage = 1021;
    /// <summary>
    /// An NPC value in stories that stands for no fixed unit, so it is turned into 0 and not looked
    /// up.
    /// </summary>
    private const int HeroInUse = 1000;

    /// <summary>
    /// Monsters and units are checked both ways, but not alike: each monster needs a unit, while a
    /// unit needs a monster and its AI only when its TypeID is 3, 4 or 5. Sounds with TriggerTime 2
    /// are split by their own ID: row 3000 looks for its TriggerValue among the IDs of
    /// SkillAloneTableData, row 2999 among the GroupIds of MowSkillTableData. The parameter may be
    /// called id, value or count, depending on the table.
    /// </summary>
    private static readonly List<Key> Keys =
    [
        Key.Of<MonsterTableData, UnitTableData>("ID", row => row.ID),
        Key.Of<MonsterAITableData, UnitTableData>("ID", row => row.ID),
        Key.Of<UnitTableData, UnitTableData>("Divide", row => row.Divide is { Length: > 0 } parts ? parts[0] : 0),
        Key.Of<UnitTableData, MonsterTableData>("ID", row => row.TypeID is 3 or 4 or 5 ? row.ID : 0),
        Key.Of<UnitTableData, MonsterAITableData>("ID", row => row.TypeID is 3 or 4 or 5 ? row.ID : 0),
        Key.Of<Props_Props, HeroWeaponTableData>("ID", row => row.ItemType == ItemType.Equip && row.EquipType == EquipType.Weapon ? row.ID : 0),
        Key.Of<LevelUpSkillTableData, SkillTableData>("ID", row => row.ID),
        Key.Of<RuneSkillTableData, LevelUpSkillTableData>("ID", row => row.ID),
        Key.Of<PropsCombineTableData, Props_Props>("ID", row => row.ID),
        Key.Of<Equip_Resolve, Props_Props>("ID", row => row.ID),
        Key.Of<StoryTableData, UnitTableData>("NPC", row => row.NPC == HeroInUse ? 0 : row.NPC),
        Key.Of<Hero_Hero, UnitTableData>("ID", row => row.ID),
        Key.Of<Hero_Hero, MowHeroTableData>("ID", row => row.ID),

        Key.Of<SoundTableData, SkillAloneTableData>("TriggerValue", row => row is { TriggerTime: 2, ID: > 2999 } ? row.TriggerValue : 0),
        Key.Of<SoundTableData, MowSkillTableData>("TriggerValue", row => row is { TriggerTime: 2, ID: <= 2999 } ? row.TriggerValue : 0, "GroupId"),
        Key.Of<SoundTableData, BulletTableData>("TriggerValue", row => row.TriggerTime == 3 ? row.TriggerValue : 0),
        Key.Of<SoundTableData, UnitTableData>("TriggerValue", row => row.TriggerTime == 4 ? row.TriggerValue : 0),

        Key.Of<MainTaskTableData, Props_Props>("Condition", row => row.Type == SpendItem ? row.Condition.id : 0),
        Key.Of<DaliyTaskTableData, Props_Props>("Num", row => row.Condition == SpendItem ? row.Num.id : 0),
        Key.Of<MainTaskTableData, MainStageChapterTableData>("Condition", row => row.Type == ClearStage ? row.Condition.id : 0),
        Key.Of<AchievementTableData, MainStageChapterTableData>("Num", row => row.Condition == ClearStage ? row.Num.id : 0),
        Key.Of<Object_Task, MainStageChapterTableData>("Condition", row => row.Type == ClearStage ? row.Condition.value : 0),
        Key.Of<PatrolBoxTableData, MainStageChapterTableData>("OpenConditionNum", row => row.OpenConditionType == ClearStage ? row.OpenConditionNum : 0),
        Key.Of<AdventureFundTableData, MainStageTableData>("Num", row => row.UnlockType == ClearStage ? row.Num : 0),
        Key.Of<Stage_Award, MainStageTableData>("GetCondition", row => row.AwardType == ClearStage ? row.GetCondition.count : 0),
        Key.Of<Gift_Gift, MainStageTableData>("Unlock_Num", row => row.Unlock_Type == ClearStage ? row.Unlock_Num.value : 0, "StageID"),
    ];

    public IEnumerable<Finding> Check(GameContent content) => Keys.SelectMany(key => key.Check(content));

    /// <summary>
    /// Id gives the number to look for, TargetColumn the field of Target that must hold it.
    /// </summary>
    private sealed record Key(Type Row, string Column, Func<TableDataBase, int> Id, Type Target, string TargetColumn)
    {
        /// <summary>
        /// The casts let keys for different row types share one list. Without a targetColumn the id
        /// is looked for in the target's ID.
        /// </summary>
        public static Key Of<TRow, TTarget>(string column, Func<TRow, int> id, string targetColumn = nameof(TableDataBase.ID))
            where TRow : TableDataBase where TTarget : TableDataBase =>
            new(typeof(TRow), column, row => id((TRow)row), typeof(TTarget), targetColumn);

        public IEnumerable<Finding> Check(GameContent content)
        {
            // The column is found by name at run time, so it must be a public field of the target.
            // The compiler doesn't check names given as text, such as "GroupId".
            var column = Target.GetField(TargetColumn)!;
            // The cast unboxes the value, so the field must be exactly an int. The set is built
            // once for each key, before its rows are walked.
            var known = content.Tables[Target].Select(row => (int)column.GetValue(row)!).ToHashSet();
            // Numbers of 0 and below are passed over. With 1 and 2 known, the ids 0, 2 and 5 give
            // one finding, for 5.
            return
                from row in content.Tables[Row]
                let id = Id(row)
                where id > 0 && !known.Contains(id)
                select new Finding(Row.Name, row.ID, Column, $"{Target.Name} has no {TargetColumn} {id}");
        }
    }
}
