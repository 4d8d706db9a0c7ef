using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>What the server is asked and told of a run.</summary>
public static partial class MowInGameModel
{
    private const int Cups = 27;
    private const int RunNotBegun = 18006;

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

    private static MowBattleEndReq? report;
    private static bool isBeginning;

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
        NetworkSystem.Send(new MowBattleBeginReq { ChapterId = MowManager.Data.MowChapterIdSelect.Value }, static data =>
        {
            isBeginning = false;
            if (!data.isSucceed) return;
            var reply = data.Message<MowBattleBeginResp>();
            (RebornCount, ADRebornCount, DiamondRebornCount) = (reply.ReliveCountInBattle, reply.TodayFreeLeftReliveCount, reply.TodayReliveCount);
            hasRun = true;
            MowManager.Instance.StartMowGame();
        });
    }

    public static void OnMowBattleReliveResp(MowBattleReliveResp resp) =>
        (RebornCount, ADRebornCount, DiamondRebornCount) = (resp.ReliveCountInBattle, resp.TodayFreeLeftReliveCount, resp.TodayReliveCount);

    /// <summary>Decides the run and reports it, once.</summary>
    public static void OnMowBattleEndReq(bool isWin)
    {
        if (!IsStartGame || IsGameOver) return;
        (IsMowWin, IsGameOver) = (isWin, true);
        var data = MowManager.Data;
        var chapter = data.MowChapterIdSelect.Value;
        if (MowChapterModel.GetChapterData(chapter) is { } known && TableDataSystem.GetSingleMowChapterTableData(chapter) is { } row)
            data.MowCoinCount.Value = Math.Min(data.MowCoinCount.Value, Math.Max(0, row.ItemLimit - (int)known.TalentCoin));
        report = new MowBattleEndReq
        {
            ChapterId = chapter,
            IsWin = isWin,
            TalentCoin = data.MowCoinCount.Value,
            GameTime = (int)data.GameTime.Value * 1000L,
            KillMonster = data.KillMonsterCount.Value,
            KillBossNum = data.KillBossCount.Value,
            AwakenSkillNum = data.SkillAwakeCount.Value,
            UseWeaponType = data.MowWeaponType.Value,
        };
        if (hasRun) SendReport();
        // A run without a server, such as a developer's, is counted by nobody.
        else Event_OnResult.Raise(isWin, 0);
    }

    /// <summary>Sends the report of the decided run again, after the server failed to take it.</summary>
    public static void SendReport()
    {
        if (report is not { } sent) return;
        NetworkSystem.Send(sent, data =>
        {
            // What is asked or done then says enough.
            data.IsTold = true;
            if (data.isSucceed) TakeResult(data.Message<MowBattleEndResp>(), sent);
            // It was counted, and only the answer got lost.
            else if (data.responseCode == RunNotBegun && IsRunOf(sent)) MowManager.Instance.EndMowGame();
            else if (IsRunOf(sent)) Event_OnReportFailed.Raise();
        });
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
        if (reply.OpenNextChapterId < 1) return;
        Event_OnChapterOpened.Raise(reply.OpenNextChapterId);
        if (MowChapterModel.IsChapterUnlocked(reply.OpenNextChapterId)) return;
        MowChapterModel.UnlockChapterData(reply.OpenNextChapterId);
        MowManager.Data.MowChapterIdSelect.Value = reply.OpenNextChapterId;
    }
}
