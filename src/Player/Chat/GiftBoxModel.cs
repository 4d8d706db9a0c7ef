/*
 * Holds the player's unsent gifts and the gifts shared in the world chat, both filled from server
 * messages. Initialize replaces the unsent gifts and then asks for the shared ones; the answer
 * goes to TakeShared, which rebuilds that list, links waiting chat messages, takes over the day's
 * counts, sets the badge and tells the listeners. ChatModel looks a gift up here first and hands
 * over the message only when the gift is unknown. One flag, shared by both ways of asking, keeps a
 * second request from starting while one is running.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The gifts that the player can share, and those that others have shared in the world chat.</summary>
public static class GiftBoxModel
{
    private static readonly List<GiftBoxGameData> unsendGiftBoxDataList = [];
    private static readonly List<GiftBoxGameData> receiveGiftBoxDataList = [];
    /// <summary>
    /// Messages waiting for their gift, by gift id. An entry goes when an answer contains its gift,
    /// or when all is cleared.
    /// </summary>
    private static readonly Dictionary<long, List<ChatMessageGameData>> needUpdateGiftBoxChatMessage = [];
    /// <summary>
    /// True from sending until the answer, whether that succeeds or fails.
    /// </summary>
    private static bool isUpdatingReceveList;

    static GiftBoxModel() => Statics.Register(typeof(GiftBoxModel), Clear, Connect, isOfAccount: true);

    public static event Action? Event_UnsendListUpdated;

    public static event Action? Event_CanReceiveListUpdated;

    public static event Action? Event_ReceiveCountUpdated;

    /// <summary>Gifts of others that the player took from today.</summary>
    public static int TodayReceiveCount { get; private set; }

    /// <summary>Diamonds from them.</summary>
    public static int TotalGainValue { get; private set; }

    public static IReadOnlyList<GiftBoxGameData> UnsendGiftBoxDataList => unsendGiftBoxDataList;

    public static IReadOnlyList<GiftBoxGameData> ReceiveGiftBoxDataList => receiveGiftBoxDataList;

    /// <summary>How long the unsent gift keeps that expires next.</summary>
    public static string UnSendExpireText => TimeUtil.MillSecondsToYHMSTimeText(
        unsendGiftBoxDataList.Select(static gift => gift.expiredTimeMs - TimerSystem.TimestampMillisecond).Where(static left => left > 0).DefaultIfEmpty().Min());

    /// <summary>The server says all that the player could share.</summary>
    public static void Initialize(IReadOnlyList<RedPackProtocol> gifts)
    {
        unsendGiftBoxDataList.Clear();
        AddGiftBox(gifts);
        UpdateCanReceiveList();
    }

    /// <summary>
    /// Appends to what is there, so a full reload has to empty the list first, as Initialize does.
    /// Listeners hear once after the whole batch, even if it was empty.
    /// </summary>
    public static void AddGiftBox(IEnumerable<RedPackProtocol> gifts)
    {
        foreach (var gift in gifts)
        {
            unsendGiftBoxDataList.Add(new()
            {
                id = gift.RedInsId, tableData = TableDataSystem.GetSingleGiftBoxTableData(gift.ConfigId), owner = UserInfoModel.PlayerBaseInfo,
                expiredTimeMs = gift.ExpiredTimeMs,
            });
        }
        Event_UnsendListUpdated.Raise();
    }

    public static void RemoveGiftBox(IEnumerable<long> ids)
    {
        // The sum runs the removal for each id and counts what went. With ids 5 and 9 and only
        // gift 5 in the list it is 1 + 0 = 1, so the event is raised; unknown ids alone give 0 and
        // stay silent.
        if (ids.Sum(id => unsendGiftBoxDataList.RemoveAll(gift => gift.id == id)) > 0) Event_UnsendListUpdated.Raise();
    }

    /// <summary>Asks for what is shared in the world chat; one request at a time.</summary>
    public static void UpdateCanReceiveList()
    {
        if (isUpdatingReceveList) return;
        isUpdatingReceveList = true;
        NetworkSystem.Send(GameProtocolNumber.CmdRedPackCanReceiveReq, null, static data =>
        {
            // The flag falls before the result is looked at, because a failed request would
            // otherwise block all later ones.
            isUpdatingReceveList = false;
            if (data.isSucceed) TakeShared(data.Message<RedPackCanReceiveResp>());
        });
    }

    /// <summary>The same for a message whose gift isn't known yet. It is linked when the answer comes.</summary>
    public static void UpdateCanReceiveList(ChatMessageGameData message)
    {
        // The message is stored before asking: if a request is already running, the call below
        // returns at once and the running answer serves this message too. Several messages can
        // wait for the same gift.
        if (needUpdateGiftBoxChatMessage.TryGetValue(message.GiftID, out var waiting)) waiting.Add(message);
        else needUpdateGiftBoxChatMessage[message.GiftID] = [message];
        UpdateCanReceiveList();
    }

    /// <summary>
    /// Null means that the gift is not in the last answer, on which ChatModel decides to ask for
    /// it.
    /// </summary>
    public static GiftBoxGameData? GetReceiveGiftBoxGameData(long id) => receiveGiftBoxDataList.Find(gift => gift.id == id);

    /// <summary>The player has had a part of a gift.</summary>
    public static void UpdateReceiveHistory(long id, RedPackReceiveResp resp)
    {
        // A gift that is no longer in the list is passed over, but the badge is still worked out
        // again.
        if (GetReceiveGiftBoxGameData(id) is { } gift) (gift.hasReceived, gift.receiverList) = (true, [.. resp.RedInfo.History]);
        RefreshRedDot();
    }

    /// <summary>
    /// The count replaces the old one, while the gain is added: a total of 30 and a gain of 5 make
    /// 35. TakeShared later sets both from the server's figures.
    /// </summary>
    public static void UpdateTodayReceiveCount(int count, int newGainValue)
    {
        (TodayReceiveCount, TotalGainValue) = (count, TotalGainValue + newGainValue);
        Event_ReceiveCountUpdated.Raise();
    }

    public static void RefreshRedDot()
    {
        // The badge stays as it was while either module is locked. Otherwise it is lit as long as
        // one shared gift has not been taken from.
        if (ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Chat) && ModuleUnlockSystem.IsModuleUnlocked(ModuleName.GiftBox))
            RedDotManager.SetValid(RedDotDefine.ChatReceiveGiftBtn, receiveGiftBoxDataList.Exists(static gift => !gift.hasReceived), false);
    }

    /// <summary>
    /// A time already past counts as 0, so no negative time is shown.
    /// </summary>
    internal static string TimeUntil(long timeMs) => TimeUtil.MillisecondsToHMSTimeText(Math.Max(timeMs - TimerSystem.TimestampMillisecond, 0), false);

    private static void TakeShared(RedPackCanReceiveResp reply)
    {
        receiveGiftBoxDataList.Clear();
        foreach (var shared in reply.RedInfos)
        {
            var gift = new GiftBoxGameData
            {
                id = shared.RedInsId, tableData = TableDataSystem.GetSingleGiftBoxTableData(shared.ConfigId), sender = shared.Info,
                receiverList = [.. shared.History], expiredTimeMs = shared.ExpiredTimeMs,
            };
            // Looks for the player among the receivers, so the receiver list must be filled
            // before. The badge depends on the result.
            gift.RefreshReceived();
            receiveGiftBoxDataList.Add(gift);
            // Takes the waiting messages out and links them in one go. Messages whose gift is
            // missing from this answer keep waiting for a later one.
            if (!needUpdateGiftBoxChatMessage.Remove(gift.id, out var waiting)) continue;
            foreach (var message in waiting)
                message.giftBox = gift;
        }
        (TodayReceiveCount, TotalGainValue) = (reply.DayReceiveCount, reply.DayReceiveDiamondNum);
        RefreshRedDot();
        Event_CanReceiveListUpdated.Raise();
    }

    private static void Clear()
    {
        unsendGiftBoxDataList.Clear();
        receiveGiftBoxDataList.Clear();
        // Resetting the flag lets the next request go out even if an earlier one was never
        // answered.
        needUpdateGiftBoxChatMessage.Clear();
        (isUpdatingReceveList, TodayReceiveCount, TotalGainValue) = (false, 0, 0);
    }

    /// <summary>
    /// Both modules must be open for the badge, and either may be the last to open, so both are
    /// listened for.
    /// </summary>
    private static void Connect()
    {
        RedDotManager.Event_Refresh += RefreshRedDot;
        ModuleUnlockSystem.ModuleUnlockedEvent += static module =>
        {
            if (module is ModuleName.Chat or ModuleName.GiftBox) RefreshRedDot();
        };
    }
}
