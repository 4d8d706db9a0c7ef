using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>What tables ask of the player before something opens or pays out.</summary>
public static class UnlockConditions
{
    /// <returns>A condition in words, and whether the player meets it.</returns>
    public static (string Text, bool IsMet) Describe(ConditionType type, int number)
    {
        if (TableDataSystem.GetSingleTaskConditionTableData((int)type) is not { } row) return ("", false);
        switch (type)
        {
            case ConditionType.PlayerLv1004:
                return (TextSystem.Format(row.DescTextID, number), UserInfoModel.Level >= number);
            case ConditionType.PassNormalChapter1021 when TableDataSystem.GetSingleMainStageTableData(number) is { } stage:
                return (TextSystem.Format(row.DescTextID, $"{stage.StageID}-{stage.SubStageID}"), IsCompleted(stage));
            case ConditionType.NormalChapterSubStage1053 when TableDataSystem.GetSingleMainStageTableData(number) is { } stage:
                return (TextSystem.Format(row.DescTextID, stage.StageID, stage.SubStageID), IsCompleted(stage));
            case ConditionType.MobChapter1023 when TableDataSystem.GetSingleMowChapterTableData(number) is { } chapter:
                return (TextSystem.Format(row.DescTextID, TextSystem.GetText(chapter.NameTextID)), false);
            default:
                return ("", false);
        }
    }

    /// <summary>Whether a sub-stage was won, in its own difficulty and not in the chosen one.</summary>
    public static bool IsCompleted(MainStageTableData row) =>
        MainStageModel.GetUnlockedSubStageGameData((DifficultyLevel)(row.Mode - 1)) is { } unlocked
        && (row.StageID, row.SubStageID).CompareTo((unlocked.StageID, unlocked.SubStageID)) < 0;
}
