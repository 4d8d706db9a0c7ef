using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Starting a battle, and what winning it opens.</summary>
public static partial class MainStageModel
{
    // A second tap would pay a second time.
    private static bool isAskingForBattle;

    /// <summary>Something to show before the battle starts, such as the action points flying off; it goes on with what it is given.</summary>
    public static Action<Action>? BeforeBattle { get; set; }

    /// <summary>Asks the server for a battle of the chosen sub-stage.</summary>
    public static void EnterSelectedSubStage()
    {
        if (isAskingForBattle || Battle is not { } entry || Current.Selected is not { } selected) return;
        isAskingForBattle = true;
        UnpaidBattle.Settle(isSettled =>
        {
            if (isSettled) AskForBattle(entry, selected);
            else isAskingForBattle = false;
        });
    }

    /// <summary>The current sub-stage was won: the next one opens, if it wasn't open before.</summary>
    public static void CompleteSubStage()
    {
        if (Current.Played is not { } played) return;
        (UnlockNewStage, UnlockNewSubStage) = (false, false);
        var next = Current.Behind(played);
        if (next != null && (Current.Unlocked is not { } unlocked || next.IsAfter(unlocked)))
        {
            UnlockNewStage = next.StageID > UnlockedStageID;
            UnlockNewSubStage = true;
            Current.Unlocked = Current.Selected = Current.Played = next;
            if (next.ChapterCount > 0)
            {
                Current.AchievedChapterID = next.GetChapterID(0);
                var firstChapter = next.GetChapterTableID(0);
                UnlockAnnouncements.AddSkills(TableDataSystem.GetAllLevelUpSkillTableData().Where(row => row.UnlockStage == firstChapter));
            }
            Event_UnlockNewSubStage.Raise(next);
        }
        Event_CompleteSubStage.RaiseWith((CurrentStageID, CurrentSubStageID), static (listener, place) => listener(place.CurrentStageID, place.CurrentSubStageID));
    }

    /// <summary>Notes that the end of the battle just fought still has to be told.</summary>
    /// <param name="isWon">The next sub-stage opens once that is done.</param>
    /// <param name="tell">Tells the server.</param>
    public static void KeepUnpaid(bool isWon, Action<NetworkCallback> tell)
    {
        var (difficulty, played) = (CurrentDifficulty, Current.Played);
        UnpaidBattle.Keep(tell, data =>
        {
            if (isWon) CompleteLater(difficulty, played);
            TakePay(data);
        });
    }

    // The player may have chosen something else meanwhile.
    private static void CompleteLater(DifficultyLevel difficulty, SubStageGameData? played)
    {
        var (chosenDifficulty, chosen) = (CurrentDifficulty, Current.Selected);
        CurrentDifficulty = difficulty;
        Current.Played = played;
        CompleteSubStage();
        CurrentDifficulty = chosenDifficulty;
        Current.Selected = Current.Played = chosen;
    }

    /// <summary>A battle came as far as this room. The last one counts only once it is won.</summary>
    public static void UpdateAchievedChapterID(int chapterID, bool isWon)
    {
        if (Current.Played is not { } played || played != Current.Unlocked) return;
        if (!isWon && played.ChapterCount > 1 && chapterID == played.LastChapterID) chapterID = played.GetChapterID(played.ChapterCount - 2);
        var wasWon = IsWonToTheEnd(played);
        Current.AchievedChapterID = Math.Max(Current.AchievedChapterID, chapterID);
        // The next difficulty has been open since this battle was, but nobody should be led past the last boss.
        if (!wasWon && IsWonToTheEnd(played) && Current.Behind(played) == null && CurrentDifficulty < DifficultyLevel.Abyss)
            UnlockAnnouncements.AddDifficulty(CurrentDifficulty + 1);
    }

    /// <summary>For testing: everything of this difficulty is open.</summary>
    public static void UnlockAllStage()
    {
        if (Current.Stages is [.., var last]) Current.Unlocked = last.SubStageDataList[^1];
    }

    private static void AskForBattle(IBattleEntry entry, SubStageGameData selected)
    {
        var difficulty = CurrentDifficulty;
        Current.Played = selected;
        NetworkSystem.Send(new StartBattleReq
        {
            Mode = (BattleMode)((int)difficulty + 1), Stage = selected.StageID, SubStage = selected.SubStageID,
            Hp = (int)Math.Min(entry.HeroMaxHP, int.MaxValue),
        }, data =>
        {
            isAskingForBattle = false;
            if (!data.isSucceed) return;
            var counters = data.Message<StartBattleResp>();
            if (BeforeBattle is { } show) show(() => Begin(counters));
            else Begin(counters);
        });

        void Begin(StartBattleResp counters)
        {
            // A login in between has put the furthest place here.
            CurrentDifficulty = difficulty;
            Current.Played = selected;
            selected.BeginBattle([]);
            Battle?.Start(counters);
        }
    }
}
