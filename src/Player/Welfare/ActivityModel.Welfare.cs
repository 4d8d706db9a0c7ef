/*
 * Holds the player's stage gifts, sign-in calendar and online reward, each rebuilt from a server
 * message combined with table rows. The Init methods replace the earlier state, and the stage
 * gifts are built only after the main stages are initialised. Stage gift status is worked out on
 * demand from the stored status and the gift's condition, whereas sign-in status is fixed when the
 * calendar is built. Changes to gifts and sign-ins refresh their red dots, and ClearWelfare
 * empties everything, stopping the online timer too.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Gifts for stages, for signing in and for staying.</summary>
public static partial class ActivityModel
{
    /// <summary>
    /// Kept in table order; GetStageGiftReceivedStatus relies on the IDs ascending, as it stops at
    /// the first larger one.
    /// </summary>
    private static readonly List<StageGiftGameData> stageGiftGameDatas = [];
    private static readonly OrderedDictionary<int, DailySignGameData> dailySignDatas = [];
    private static readonly List<DailySignGameData> totalSignDatas = [];

    public static event Action? Event_OnlineRewardGameDataUpdate;

    /// <summary>A day was signed, or taken.</summary>
    public static event Action? Event_OnDailySign;

    public static IReadOnlyList<StageGiftGameData> StageGiftGameDatas => stageGiftGameDatas;

    /// <summary>Days signed in this calendar.</summary>
    public static int TotalSignDays { get; private set; }

    /// <summary>By day, from 1.</summary>
    public static IReadOnlyDictionary<int, DailySignGameData> DailySignDatas => dailySignDatas;

    /// <summary>The days with a gift for so many days in all.</summary>
    public static IReadOnlyList<DailySignGameData> TotalSignDatas => totalSignDatas;

    /// <summary>None before the server has told of it.</summary>
    public static OnlineRewardGameData? OnlineRewardGameData { get; private set; }

    public static void InitStageGiftReceiveList(ChapterAwardReceiveListNotify message) =>
        After(MainStageModel.MainStageInitTcs.Task, () => BuildStageGifts(message));

    /// <summary>
    /// An id that isn't in the list changes nothing, which includes any call before the list is
    /// built.
    /// </summary>
    public static void UpdateStageGiftItemData(int id, ReceiveAwardStatus status)
    {
        stageGiftGameDatas.Find(gift => gift.TableData.ID == id)?.SetServerData(status);
        RefreshStageGiftRedDot();
    }

    /// <summary>Gifts are reached one after another: none before the one ahead of it.</summary>
    public static ReceiveAwardStatus GetStageGiftReceivedStatus(int id)
    {
        // With gifts 1, 2 and 3 where only the condition of 2 is unmet, gift 1 can be received,
        // gift 2 gives its stored status, and asking for 3 stops at 2 and gives Init, whatever is
        // stored for 3.
        foreach (var gift in stageGiftGameDatas)
        {
            if (gift.TableData.ID > id) break;
            var isMet = gift.Condition.IsMet;
            // The condition only lifts Init to CanReceive; a status set by the server, such as
            // Received, is returned unchanged even if the condition isn't met.
            if (gift.TableData.ID == id) return isMet && gift.GetAwardStatus == ReceiveAwardStatus.Init ? ReceiveAwardStatus.CanReceive : gift.GetAwardStatus;
            if (!isMet) break;
        }
        return ReceiveAwardStatus.Init;
    }

    public static void InitDailySignAward(AwardSignNotify message)
    {
        totalSignDatas.Clear();
        dailySignDatas.Clear();
        TotalSignDays = message.SignDay;
        // Counts only the rows of the message's group, in table order, so signed days follow from
        // position and not from the row's Day. With SignDay 3, places 0, 1 and 2 are signed and
        // place 3 is not.
        var place = 0;
        foreach (var row in TableDataSystem.GetAllAward_Sign())
        {
            if (row.Type != message.GroupId) continue;
            var isSigned = place++ < message.SignDay;
            // The same object goes into both collections, so the extra status set below shows
            // through either one.
            var day = dailySignDatas[row.Day] = new(row, StatusOf(message.ReceiveId));
            if (row.ExtraItemIDs is not { } extra) continue;
            // An extra id of 0 sets no extra status, yet the day still joins totalSignDatas.
            // Otherwise the extra gift follows the same signed state as the day but its own list
            // of received ids.
            if (extra.id != 0) day.SetExtraAwardStatus(StatusOf(message.ReceiveExtraIdList));
            totalSignDatas.Add(day);

            // Received outranks signed, so a claimed gift doesn't become receivable again when the
            // calendar is rebuilt.
            ReceiveAwardStatus StatusOf(ICollection<int> received) =>
                received.Contains(row.ID) ? ReceiveAwardStatus.Received : isSigned ? ReceiveAwardStatus.CanReceive : ReceiveAwardStatus.Init;
        }
        RefreshDaliySignRedDot();
        Event_OnDailySign.Raise();
    }

    public static void InitOnlineReward(OnlineGiftInfoNotify message)
    {
        // The old record may have a timer running; it has to be closed while it can still be
        // reached, since the new record starts its own.
        OnlineRewardGameData?.Close();
        OnlineRewardGameData = new(message.DayReceiveCount, message.OnlineTimeMs);
        Event_OnlineRewardGameDataUpdate.Raise();
    }

    public static void RefreshStageGiftRedDot() => RefreshRedDot(ModuleName.VevozTreasury, static () =>
        RedDotManager.SetValid(RedDotDefine.PresentGift, stageGiftGameDatas.Exists(static gift => GetStageGiftReceivedStatus(gift.TableData.ID) == ReceiveAwardStatus.CanReceive), false));

    /// <summary>
    /// One dot covers both kinds of gift: a receivable day or a receivable extra gift is enough to
    /// light it.
    /// </summary>
    public static void RefreshDaliySignRedDot() => RefreshRedDot(ModuleName.DailySign, static () =>
        RedDotManager.SetValid(RedDotDefine.DaliySign, dailySignDatas.Values.Any(static day => day.ReceiveAwardStatus == ReceiveAwardStatus.CanReceive)
            || totalSignDatas.Exists(static day => day.ExtraAwardStatus == ReceiveAwardStatus.CanReceive), false));

    // What was reached is only known once all difficulties are.
    private static void BuildStageGifts(ChapterAwardReceiveListNotify message)
    {
        stageGiftGameDatas.Clear();
        foreach (var row in TableDataSystem.GetAllStage_Award())
        {
            var gift = new StageGiftGameData(row.ID);
            // A gift the server doesn't mention keeps its initial status and depends on its
            // condition alone; a mentioned one is either received or ready to take.
            if (message.ChapterAwardReceive.FirstOrDefault(known => known.ChapterAwardId == row.ID) is { } known)
                gift.SetServerData(known.Receive ? ReceiveAwardStatus.Received : ReceiveAwardStatus.CanReceive);
            stageGiftGameDatas.Add(gift);
        }
        RefreshStageGiftRedDot();
    }

    private static void ClearWelfare()
    {
        stageGiftGameDatas.Clear();
        dailySignDatas.Clear();
        totalSignDatas.Clear();
        TotalSignDays = 0;
        // Close comes before the reference is dropped, or the timer would run on with nothing left
        // here to stop it.
        OnlineRewardGameData?.Close();
        OnlineRewardGameData = null;
    }
}
