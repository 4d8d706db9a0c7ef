/*
 * Builds the stages of one difficulty from the tables on first use and keeps the player's places
 * as references into them. Lookups by ID search that same list, which stays until Clear; the next
 * access to Stages then builds it anew.
 */
namespace GameFramework;

/// <summary>The stages of one difficulty, and the player's places among them.</summary>
internal sealed class DifficultyProgress(DifficultyLevel level)
{
    private List<StageGameData>? stages;

    public SubStageGameData? Unlocked;
    public SubStageGameData? Selected;
    public SubStageGameData? Played;
    public int AchievedChapterID;

    /// <summary>In the order of play.</summary>
    public IReadOnlyList<StageGameData> Stages => stages ??= Build();

    public StageGameData? FindStage(int stageID)
    {
        foreach (var stage in Stages)
            if (stage.StageID == stageID)
                return stage;
        return null;
    }

    public SubStageGameData? Find(int stageID, int subStageID) => FindStage(stageID)?.GetSubStageByID(subStageID);

    /// <returns>The one that opens when this is won; none behind the last.</returns>
    public SubStageGameData? Behind(SubStageGameData won) => Find(won.StageID, won.SubStageID + 1) ?? Find(won.StageID + 1, 1);

    /// <summary>Forgets the player. The tables may have changed by the next one.</summary>
    public void Clear()
    {
        // The places refer to sub-stages of this list, so both must go together.
        stages = null;
        (Unlocked, Selected, Played, AchievedChapterID) = (null, null, null, 0);
    }

    private List<StageGameData> Build()
    {
        var mode = (int)level + 1;
        var rows = TableDataSystem.GetAllMainStageTableData();
        var chapters = TableDataSystem.GetAllMainStageChapterTableData().Where(row => row.Mode == mode).ToLookup(row => (row.StageID, row.SubStageID));
        var built = new List<StageGameData>();
        foreach (var row in rows)
        {
            if (row.Mode != mode) continue;
            var place = (row.StageID, row.SubStageID);
            // With no chapter rows for this mode, its places all stay; otherwise a place without
            // chapters is left out.
            if (chapters.Count > 0 && !chapters.Contains(place)) continue;
            var stage = built.Find(entry => entry.StageID == row.StageID);
            // Nothing is sorted here: stages follow the order in which their first rows appear,
            // and that first row is the one handed to the stage.
            if (stage == null) built.Add(stage = new(level, row.StageID, row));
            if (stage.GetSubStageByID(row.SubStageID) != null) continue;
            // This search ignores the mode: for 2-3 in Hard it takes the table's first 2-3 row of
            // whatever difficulty, while row is Hard's own.
            var subStage = new SubStageGameData(level, rows.First(first => (first.StageID, first.SubStageID) == place), row);
            foreach (var chapter in chapters[place])
                subStage.AddChapter(chapter);
            stage.AddSubStage(subStage);
        }
        return built;
    }
}
