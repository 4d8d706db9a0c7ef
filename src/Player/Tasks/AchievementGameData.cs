/*
 * Ties the server's count for one achievement to its table row and words its description. The base
 * class calls Describe through DescFunc, so the text is made anew at each call with the current
 * Progress. StageOfRoom turns a room's row into the stage name that such a text may need.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A step of a group of achievements, and how far the player has come with it.</summary>
public sealed class AchievementGameData(int id, ReceiveAwardStatus receiveAwardStatus, int progress)
    : CountedTask(id, RowOf(id).Condition, receiveAwardStatus, progress)
{
    private const int InDifficulty = 1914002;

    public AchievementTableData TableData { get; } = RowOf(id);

    /// <returns>The stage that a room belongs to, as players call it: "3-5", and "3-5 (Hard)".</returns>
    public static string StageOfRoom(int chapterTableID)
    {
        if (TableDataSystem.GetSingleMainStageChapterTableData(chapterTableID) is not { } room) return "";
        var stage = $"{room.StageID}-{room.SubStageID}";
        // Mode counts from 1 and the enum from 0, so Mode 3 becomes value 2.
        var difficulty = (DifficultyLevel)(room.Mode - 1);
        return difficulty == DifficultyLevel.Normal ? stage : TextSystem.Format(InDifficulty, stage, GamePlaySystem.NameOf(difficulty));
    }

    protected override string Describe()
    {
        var (text, target) = (taskCondition?.DescTextID ?? 0, TableData.Num.value);
        if (TableData.Num.id != -1) return TextSystem.Format(text, target, Progress);
        // Without an id in Num, the condition decides what the target is: the id of a chapter or
        // room to be named, or a plain number. A chapter that isn't in the table falls to the last
        // case and shows its number.
        return (ConditionType)TableData.Condition switch
        {
            ConditionType.MobChapter1023 when TableDataSystem.GetSingleMowChapterTableData(target) is { } chapter =>
                TextSystem.Format(text, TextSystem.GetText(chapter.NameTextID)),
            ConditionType.PassNormalChapter1021 => TextSystem.Format(text, StageOfRoom(target)),
            _ => TextSystem.Format(text, target),
        };
    }

    /// <summary>
    /// The id must be in the table: the constructor reads Condition from this row at once.
    /// </summary>
    private static AchievementTableData RowOf(int id) => TableDataSystem.GetSingleAchievementTableData(id)!;
}
