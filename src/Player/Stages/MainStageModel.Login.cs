using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>What the server is asked at each login: the progress, the drops received, and a battle that was interrupted.</summary>
public static partial class MainStageModel
{
    private const float RetryAfter = 1;
    private const int MostTries = 3;

    private const int ResumeTitle = 1051400;
    private const int ResumeText = 1051401;
    private const int ContinueText = 1051402;
    private const int GiveUpText = 1051403;
    private const int ResumeOrLoseText = 1051404;

    private static int difficultyDataGetCount;

    // Counts the logins; answers to an earlier one are not heard any more.
    private static int loginRun;

    /// <summary>The battle that the server still holds for the player.</summary>
    public static UncompletedBattleGameData? UncompletedBattleData { get; private set; }

    private static bool IsInBattle => Battle is { IsRunning: true };

    public static void Initialize(bool requestServerData)
    {
        if (!requestServerData) return;
        loginRun++;
        difficultyDataGetCount = 0;
        for (var mode = 1; mode <= difficulties.Length; mode++)
            RequestCurrentStage(mode, loginRun, 1);
    }

    /// <summary>Asks the server how much each sub-stage has dropped. That changes whenever a battle ends or is left, and with a sweep.</summary>
    /// <param name="then">Called when the answer is there, or none will come.</param>
    public static void RefreshDrops(Action? then = null) => NetworkSystem.Send(GameProtocolNumber.CmdAllRewardChapterReq, null, data =>
    {
        if (data.isSucceed)
            foreach (var reward in data.Message<AllRewardChapterResp>().AllReward)
                foreach (var difficulty in difficulties)
                    difficulty.Find(reward.Stage, reward.SubStage)?.SetRewardReceivedInfo(reward.RewardItems);
        then?.Invoke();
    });

    public static void ClearUncompletedBattleData() => UncompletedBattleData = null;

    /// <summary>The player's answer to whether the interrupted battle goes on.</summary>
    public static void ConfirmResumeBattle(bool confirm)
    {
        if (UncompletedBattleData is not { } battle) return;
        if (confirm)
        {
            ReturnTo(battle);
            Current.Played?.BeginBattle(battle.collectedProps);
            Battle?.Resume(battle);
            return;
        }
        Current.Played = Current.Unlocked;
        ClearUncompletedBattleData();
        NetworkSystem.SendCache(GameProtocolNumber.CmdAbandonLastBattleReq);
    }

    private static void ReturnTo(UncompletedBattleGameData battle)
    {
        if (battle.difficultyLevel is { } difficulty) CurrentDifficulty = difficulty;
        Current.Selected = Current.Played = Current.Find(battle.stageID, battle.subStageID) ?? Current.Unlocked;
    }

    private static void RequestCurrentStage(int mode, int run, int attempt) =>
        NetworkSystem.Send(new CurrentChapterReq { Mode = mode }, data =>
        {
            if (run != loginRun || data.responseCode == NetworkSystem.NotAnswered) return;
            if (data.isSucceed) RequestCurrentStageCallback(data.Message<CurrentChapterResp>());
            else if (attempt < MostTries) RequestAgain(mode, run, attempt + 1).Forget();
            // The player is asked whether to try the whole login again.
            else NetworkSystem.Disconnect("获取主线进度失败");
        });

    private static async System.Threading.Tasks.Task RequestAgain(int mode, int run, int attempt)
    {
        await Wait.UnscaledSeconds(RetryAfter);
        if (run == loginRun) RequestCurrentStage(mode, run, attempt);
    }

    internal static void TakeProgress(CurrentChapterResp reply)
    {
        var difficulty = difficulties[reply.Mode - 1];
        difficulty.AchievedChapterID = reply.MaxChapterId;
        difficulty.Unlocked = difficulty.Find(reply.Stage, reply.SubStage) ?? difficulty.Unlocked;
        // The battle that runs names its place by this.
        if (!IsInBattle) difficulty.Played = difficulty.Unlocked;
        // After a reconnection the screens still show what was chosen.
        difficulty.Selected ??= difficulty.Unlocked;
    }

    private static void RequestCurrentStageCallback(CurrentChapterResp reply)
    {
        TakeProgress(reply);
        if (++difficultyDataGetCount < difficulties.Length) return;
        if (!IsInBattle) ChooseLastDifficulty();
        MainStageInitTcs.TrySetResult();
        var run = loginRun;
        RefreshDrops(() =>
        {
            if (run == loginRun) AskForInterruptedBattle(run);
        });
    }

    // What is kept here may come from before a change of the tables.
    internal static void ChooseLastDifficulty()
    {
        var last = LocalSaveSystem.LoadDifficulty();
        if (last > 0 && last < difficulties.Length && IsChapterReached(ModuleUnlockSystem.ModuleUnlockedChapter(GamePlaySystem.DifficultyList[last])))
            CurrentDifficulty = (DifficultyLevel)last;
    }

    private static void AskForInterruptedBattle(int run) => NetworkSystem.Send(GameProtocolNumber.CmdUncompletedBattleReq, null, reply =>
    {
        if (run == loginRun) RequestUncompletedBattleCallback(reply);
    });

    // There is no way to close it: either answer has its price, and its button says so.
    private static void AskToResume(UncompletedBattleGameData battle)
    {
        var gathered = string.Join("  ", battle.collectedProps.Select(static item => $"<sprite name=\"props_{item.ItemId}\"> {item.ItemCount}"));
        var question = gathered.Length > 0 ? TextSystem.Format(ResumeOrLoseText, battle.stageID, battle.subStageID, gathered) : TextSystem.GetText(ResumeText);
        ConfirmUI.Ask(TextSystem.GetText(ResumeTitle), question, ConfirmResumeBattle, ConfirmUI.ButtonLayout.NoClose, ContinueText, GiveUpText, red: ConfirmUI.RedButton.Cancel);
    }

    private static SubStageGameData? StageOf(UncompletedBattleGameData battle) =>
        difficulties[(int)(battle.difficultyLevel ?? CurrentDifficulty)].Find(battle.stageID, battle.subStageID);

    // The game was ended between the last door and the result. The victory counts at once, its pay comes when the player is in the lobby.
    private static void Conclude(UncompletedBattleGameData battle)
    {
        ReturnTo(battle);
        ClearUncompletedBattleData();
        UpdateAchievedChapterID(battle.chapterID, isWon: true);
        CompleteSubStage();
        JustBattled = true;
        UnpaidBattle.Keep(hear => NetworkSystem.Send(new EndBattleReq { IsWin = true, ItemList = { battle.collectedProps } }, hear), TakePay);
        UnpaidBattle.Settle(static _ => { });
    }

    private static void TakePay(NetworkGameData data)
    {
        var reply = data.Message<EndBattleResp>();
        UserInfoModel.SetLevelAndExp(reply.Lv, (int)reply.Exp);
        RefreshDrops();
        Event_BattlePaid.Raise([.. reply.ItemList, .. reply.BattleBox]);
    }

    private static void RequestUncompletedBattleCallback(NetworkGameData data)
    {
        if (data.isSucceed && !NetworkSystem.IsReconnected && !IsInBattle)
        {
            UncompletedBattleData = data.Message<UncompletedBattleResp>().Data is { } battle ? new(battle) : null;
            if (UncompletedBattleData is { } won && StageOf(won) is { } stage && won.IsWon(stage))
                Conclude(won);
            else if (UncompletedBattleData != null && Battle != null && !GuideSystem.LeadsBackIntoBattle)
                AskToResume(UncompletedBattleData);
            else
                Current.Played = Current.Unlocked;
        }
        Event_ProgressKnown.Raise();
    }
}
