using Com.Zelk.Protocol;

namespace GameFramework;

public delegate void OnCompleteSubStage(int stageID, int subStageID);

/// <summary>
/// How far the player has come in the main mode, in each difficulty: the furthest sub-stage open, the one chosen, and the one played.
/// What names no difficulty means the current one.
/// </summary>
public static partial class MainStageModel
{
    private static readonly DifficultyProgress[] difficulties = [new(DifficultyLevel.Normal), new(DifficultyLevel.Hard), new(DifficultyLevel.Abyss)];

    static MainStageModel() => Statics.Register(typeof(MainStageModel), Clear, static () => MainStageInitTcs = new(), isOfAccount: true);

    /// <summary>A won battle opened this sub-stage.</summary>
    public static event Action<SubStageGameData>? Event_UnlockNewSubStage;

    public static event Action? Event_SelectedStageIDChanged;

    public static event Action? Event_SelectedSubStageIDChanged;

    /// <summary>A sub-stage was won, whether or not for the first time.</summary>
    public static event OnCompleteSubStage? Event_CompleteSubStage;

    /// <summary>The server has told everything about the stages that a login needs.</summary>
    public static event Action? Event_ProgressKnown;

    /// <summary>A battle that was won before the game ended has brought this.</summary>
    public static event Action<IReadOnlyList<ItemProtocol>>? Event_BattlePaid;

    /// <summary>Ends when the server has told the progress in all difficulties.</summary>
    public static TaskCompletionSource MainStageInitTcs { get; private set; } = new();

    /// <summary>Where battles are fought; none in tools.</summary>
    public static IBattleEntry? Battle { get; set; }

    /// <summary>How often the player may sweep, and has, as the server last said.</summary>
    public static BattleSweepingNotify SweepingNotify { get; private set; } = new();

    /// <summary>The day's sweeps that are left. A month card ends without a word from the server, and its sweeps with it.</summary>
    public static int SweepsLeft
    {
        get
        {
            var most = (TableDataSystem.GetConstantRow(Constant.SweepsOfDay)?.IntValue ?? 0) + MonthCardModel.GetSweepAdditionValue();
            return Math.Max(Math.Min(SweepingNotify.SweepMaxNum, most) - SweepingNotify.SweepNum, 0);
        }
    }

    public static DifficultyLevel CurrentDifficulty { get; private set; }

    public static IReadOnlyList<StageGameData> StageDataList => Current.Stages;

    public static int StageCount => Current.Stages.Count;

    public static StageGameData? CurrentStageGameData => StageOf(Current.Played);

    public static SubStageGameData? CurrentSubStageGameData => Current.Played;

    public static int CurrentStageID => Current.Played?.StageID ?? 0;

    public static int CurrentSubStageID => Current.Played?.SubStageID ?? 0;

    public static StageGameData? SelectedStageGameData => StageOf(Current.Selected);

    public static SubStageGameData? SelectedSubStageGameData => Current.Selected;

    public static int SelectedStageID => Current.Selected?.StageID ?? 0;

    public static int SelectedSubStageID => Current.Selected?.SubStageID ?? 0;

    public static StageGameData? UnlockedStageGameData => StageOf(Current.Unlocked);

    public static SubStageGameData? UnlockedSubStageGameData => Current.Unlocked;

    public static int UnlockedStageID => Current.Unlocked?.StageID ?? 0;

    public static int UnlockedSubStageID => Current.Unlocked?.SubStageID ?? 0;

    /// <summary>The furthest room reached.</summary>
    public static int AchievedChapterID => Current.AchievedChapterID;

    public static int AchievedChapterIndex => Current.Unlocked?.GetChapterIndex(AchievedChapterID) ?? 0;

    /// <summary>The player comes from a battle; the lobby clears this when it has reacted.</summary>
    public static bool JustBattled { get; set; }

    public static bool UnlockNewStage { get; set; }

    public static bool UnlockNewSubStage { get; set; }

    private static DifficultyProgress Current => difficulties[(int)CurrentDifficulty];

    public static StageGameData? GetUnlockedStageGameData(DifficultyLevel difficulty) =>
        difficulties[(int)difficulty].FindStage(difficulties[(int)difficulty].Unlocked?.StageID ?? 0);

    public static SubStageGameData? GetUnlockedSubStageGameData(DifficultyLevel difficulty) => difficulties[(int)difficulty].Unlocked;

    public static StageGameData? GetStage(int stageID) => Current.FindStage(stageID);

    public static string GetStageName(int stageID) => GetStage(stageID)?.Name ?? "";

    /// <summary>Whether the player has come to a chapter, in the chapter's own difficulty.</summary>
    /// <param name="chapterTableID">A row of the chapters; 0 is reached from the start.</param>
    public static bool IsChapterReached(int chapterTableID)
    {
        if (chapterTableID == 0) return true;
        if (TableDataSystem.GetSingleMainStageChapterTableData(chapterTableID) is not { } chapter) return false;
        return difficulties[chapter.Mode - 1].Unlocked is { } unlocked && unlocked.LastChapterTableDataID >= chapterTableID;
    }

    /// <summary>Whether a sub-stage was won: it lies before the furthest one that is open, or is the very last, behind which nothing opens.</summary>
    public static bool IsSubStageCompleted(int stageID, int subStageID) => Current.Unlocked is { } unlocked
        && (stageID, subStageID).CompareTo((unlocked.StageID, unlocked.SubStageID)) is var place && (place < 0 || (place == 0 && IsWonToTheEnd(unlocked)));

    private static bool IsWonToTheEnd(SubStageGameData subStage) => subStage.ChapterCount > 1 && Current.AchievedChapterID >= subStage.LastChapterID;

    public static void SetDifficultyLevel(DifficultyLevel level)
    {
        CurrentDifficulty = level;
        Current.Played = Current.Unlocked;
        LocalSaveSystem.SaveDifficulty((int)level);
    }

    /// <summary>Chooses a stage that is open, and in it the furthest sub-stage.</summary>
    public static void SelectStage(int stageID)
    {
        if (stageID > UnlockedStageID || GetStage(stageID) is not { } stage) return;
        Current.Selected = stage.GetSubStageByID(stageID < UnlockedStageID ? stage.SubStageCount : UnlockedSubStageID);
        Event_SelectedSubStageIDChanged.Raise();
        Event_SelectedStageIDChanged.Raise();
    }

    /// <summary>Chooses a sub-stage of the chosen stage.</summary>
    public static void SelectSubStage(int subStageID)
    {
        if (SelectedStageGameData?.GetSubStageByID(subStageID) is not { } subStage) return;
        Current.Selected = subStage;
        Event_SelectedSubStageIDChanged.Raise();
    }

    /// <returns>How much of the chosen sub-stage's limited drops was received, and how many kinds there are.</returns>
    public static (float Progress, int Count) GetSelectedSubStageDropInfo() => Current.Selected?.GetDropInfo() ?? (1, 0);

    /// <returns>All rooms up to one of the current sub-stage.</returns>
    public static int GetTotalChapterCount(int achievedChapter)
    {
        var total = achievedChapter;
        foreach (var stage in Current.Stages)
            foreach (var subStage in stage.SubStageDataList)
                if (Current.Played is { } played && played.IsAfter(subStage))
                    total += subStage.ChapterCount;
        return total;
    }

    public static void RefreshSweepNotify(BattleSweepingNotify message) => SweepingNotify = message.Clone();

    private static StageGameData? StageOf(SubStageGameData? subStage) => subStage == null ? null : Current.FindStage(subStage.StageID);

    private static void Clear()
    {
        foreach (var difficulty in difficulties)
            difficulty.Clear();
        MainStageInitTcs = MainStageInitTcs.Renew();
        SweepingNotify = new();
        (JustBattled, UnlockNewStage, UnlockNewSubStage, isAskingForBattle) = (false, false, false, false);
        CurrentDifficulty = DifficultyLevel.Normal;
        UncompletedBattleData = null;
        loginRun++;
    }
}
