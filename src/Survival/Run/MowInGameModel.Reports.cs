using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>What the server is asked and told of a run.</summary>
public static partial class MowInGameModel
{
    private const int Cups = 27;
    private const int RunNotBegun = 18006;
    private const float SecondsBetweenRecords = 5;

    // A run that was begun on the server and whose end it has not confirmed. Tear-down forgets it.
    private static bool hasRun;

    /// <summary>There is not enough energy for a run.</summary>
    public static event Action? Event_OnActionPointShort;

    /// <summary>The server counted the run: whether it was won, and the cups it brought.</summary>
    public static event Action<bool, long>? Event_OnResult;

    /// <summary>The server didn't take the report. Send it again, or leave the run uncounted.</summary>
    public static event Action? Event_OnReportFailed;

    /// <summary>A victory opened a chapter.</summary>
    public static event Action<int>? Event_OnChapterOpened;

    /// <summary>A run that the last game couldn't report has brought this.</summary>
    public static event Action<IReadOnlyList<ItemProtocol>>? Event_OnLastRunPaid;

    private static MowBattleEndReq? report;
    private static bool isBeginning;
    private static float recordedAt;

    /// <summary>Asks the server for a run and begins it.</summary>
    public static void OnMowBattleBeginReq()
    {
        if (isBeginning || IsStartGame) return;
        if (UserInfoModel.ActionPoint < GameConfig.GetEnterStageActionPointCost())
        {
            Event_OnActionPointShort.Raise();
            return;
        }
        isBeginning = true;
        var chapter = MowManager.Data.MowChapterIdSelect.Value;
        // The new run takes the place of the last one.
        ReportLastRun(isCounted =>
        {
            if (isCounted) Begin(chapter);
            else isBeginning = false;
        });
    }

    private static void Begin(int chapter) =>
        NetworkSystem.Send(new MowBattleBeginReq { ChapterId = chapter }, data =>
        {
            isBeginning = false;
            if (!data.isSucceed) return;
            MowManager.Data.MowChapterIdSelect.Value = chapter;
            var reply = data.Message<MowBattleBeginResp>();
            (RebornCount, ADRebornCount, DiamondRebornCount) = (reply.ReliveCountInBattle, reply.TodayFreeLeftReliveCount, reply.TodayReliveCount);
            hasRun = true;
            MowManager.Instance.StartMowGame();
        });

    /// <summary>Has the server count a run that ended without a word, as when the game was killed.</summary>
    /// <param name="then">Hears whether nothing is left to be counted.</param>
    public static void ReportLastRun(Action<bool>? then = null)
    {
        if (RunRecord.Find() is not { } last)
        {
            then?.Invoke(true);
            return;
        }
        NetworkSystem.Send(last, data =>
        {
            // Nobody has asked for it but the one who wants to begin another.
            data.IsTold = then == null || data.responseCode != NetworkSystem.DiskIsFull;
            if (data.IsDecided) RunRecord.Forget();
            if (data.isSucceed) TakeResult(data.Message<MowBattleEndResp>(), last);
            then?.Invoke(data.IsDecided);
        });
    }

    public static void OnMowBattleReliveResp(MowBattleReliveResp resp) =>
        (RebornCount, ADRebornCount, DiamondRebornCount) = (resp.ReliveCountInBattle, resp.TodayFreeLeftReliveCount, resp.TodayReliveCount);

    /// <summary>Decides the run and reports it, once.</summary>
    public static void OnMowBattleEndReq(bool isWin)
    {
        if (!IsStartGame || IsGameOver) return;
        (IsMowWin, IsGameOver) = (isWin, true);
        report = Describe(MowManager.Data);
        MowManager.Data.MowCoinCount.Value = (int)report.TalentCoin;
        if (hasRun) SendReport();
        // A run without a server, such as a developer's, is counted by nobody.
        else Event_OnResult.Raise(isWin, 0);
    }

    /// <summary>Sends the report of the decided run again, after the server failed to take it.</summary>
    public static void SendReport()
    {
        if (report is not { } sent) return;
        RunRecord.Keep(sent);
        NetworkSystem.Send(sent, data =>
        {
            // What is asked or done then says enough.
            data.IsTold = true;
            if (data.IsDecided) RunRecord.Forget();
            if (data.isSucceed) TakeResult(data.Message<MowBattleEndResp>(), sent);
            // It was counted, and only the answer got lost.
            else if (data.responseCode == RunNotBegun && IsRunOf(sent)) MowManager.Instance.EndMowGame();
            else if (IsRunOf(sent)) Event_OnReportFailed.Raise();
        });
    }

    /// <summary>Keeps how the run stands, every few seconds.</summary>
    internal static void Record()
    {
        if (!hasRun || IsGameOver || Clock.UnscaledTime - recordedAt < SecondsBetweenRecords) return;
        recordedAt = Clock.UnscaledTime;
        RunRecord.Keep(Describe(MowManager.Data));
    }

    private static MowBattleEndReq Describe(DataManager data)
    {
        var chapter = data.MowChapterIdSelect.Value;
        var points = data.MowCoinCount.Value;
        if (MowChapterModel.GetChapterData(chapter) is { } known && TableDataSystem.GetSingleMowChapterTableData(chapter) is { } row)
            points = Math.Min(points, Math.Max(0, row.ItemLimit - (int)known.TalentCoin));
        return new MowBattleEndReq
        {
            ChapterId = chapter,
            IsWin = IsGameOver && IsMowWin,
            TalentCoin = points,
            GameTime = (int)data.GameTime.Value * 1000L,
            KillMonster = data.KillMonsterCount.Value,
            KillBossNum = data.KillBossCount.Value,
            AwakenSkillNum = data.SkillAwakeCount.Value,
            UseWeaponType = data.MowWeaponType.Value,
        };
    }

    /// <summary>Forgets what the server still waits for; the next run begins anew.</summary>
    private static void ForgetRun() => (hasRun, report) = (false, null);

    private static bool IsRunOf(MowBattleEndReq sent) => IsStartGame && report == sent;

    private static void TakeResult(MowBattleEndResp reply, MowBattleEndReq sent)
    {
        var cups = 0L;
        foreach (var item in reply.ItemList)
            if (item.ItemId == Cups)
                cups += item.ItemCount;
        if (IsRunOf(sent))
        {
            hasRun = false;
            Event_OnResult.Raise(sent.IsWin, cups);
        }
        else
        {
            var points = new ItemProtocol { ItemId = (int)Currency.MowTalentPoint, ItemCount = sent.TalentCoin };
            Event_OnLastRunPaid.Raise([.. reply.ItemList.Prepend(points).Where(static item => item.ItemCount > 0)]);
        }
        if (reply.OpenNextChapterId < 1) return;
        Event_OnChapterOpened.Raise(reply.OpenNextChapterId);
        if (MowChapterModel.IsChapterUnlocked(reply.OpenNextChapterId)) return;
        MowChapterModel.UnlockChapterData(reply.OpenNextChapterId);
        MowManager.Data.MowChapterIdSelect.Value = reply.OpenNextChapterId;
    }
}
