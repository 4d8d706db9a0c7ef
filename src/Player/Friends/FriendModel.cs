/*
 * Keeps the lists of friends, energy gifts, applicants and blocked players, and the flags and
 * badges that follow from them. The Update methods replace a list with a sorted copy and raise no
 * event, so the caller raises it, as Initialize does. The Remove methods and those for "all"
 * change the local data and raise the event themselves. The one request sent from here is for the
 * friend list; the other methods only mirror what has been settled elsewhere.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The player's friends, their gifts of energy, those who want to be friends, and those who are blocked.</summary>
public static class FriendModel
{
    private static readonly List<FriendProtocol> friendDataList = [];
    private static readonly List<FriendGiftEnergyProtocol> receiveAPListDataList = [];
    private static readonly List<FriendApplyProtocol> applyDataList = [];
    private static readonly List<FriendBlackProtocol> blackDataList = [];

    /// <summary>
    /// Runs before the first use of the class, so Clear is registered before any list can fill.
    /// </summary>
    static FriendModel() => Statics.Register(typeof(FriendModel), Clear, isOfAccount: true);

    public static event Action? Event_OnFriendListChanged;

    public static event Action? Event_OnReceiveAPListChanged;

    public static event Action? Event_OnApplyListChanged;

    public static event Action? Event_OnBlackListChanged;

    public static IReadOnlyList<FriendProtocol> FriendDataList => friendDataList;

    public static IReadOnlyList<FriendGiftEnergyProtocol> ReceiveAPListDataList => receiveAPListDataList;

    public static IReadOnlyList<FriendApplyProtocol> ApplyDataList => applyDataList;

    public static IReadOnlyList<FriendBlackProtocol> BlackDataList => blackDataList;

    /// <summary>Some friend has not been sent energy today.</summary>
    public static bool CanSendAP { get; private set; }

    /// <summary>Some friend's energy waits.</summary>
    public static bool HasUnReceiveAP { get; private set; }

    public static bool CanAgreeApply { get; private set; }

    /// <summary>Energy from friends today.</summary>
    public static int TotalReceivedAP { get; set; }

    /// <summary>A friend has just sent energy.</summary>
    public static bool ReceiveFriendSendAP { get; set; }

    public static bool CanAddFriend => friendDataList.Count < GameConfig.GetMaxFriendCount();

    public static bool HasReceiveCount => TotalReceivedAP < GameConfig.GetMaxReceiveAPValue();

    /// <summary>How many gifts of energy a day has room for.</summary>
    public static int TotalReceiveAPCount => GameConfig.GetMaxReceiveAPValue() / GameConfig.GetSendAPValue();

    /// <summary>
    /// Whole gifts only, rounded down: with a limit of 50, 30 received and 5 a gift, 20 / 5 leaves
    /// 4; with 48 received it leaves 0.
    /// </summary>
    public static int LeftReceiveAPCount => (GameConfig.GetMaxReceiveAPValue() - TotalReceivedAP) / GameConfig.GetSendAPValue();

    public static void Initialize() => NetworkSystem.Send(GameProtocolNumber.CmdFriendInfoListReq, null, static data =>
    {
        // A failed request keeps the old list and raises nothing.
        if (!data.isSucceed) return;
        UpdateFriendList(data.Message<FriendInfoListResp>().Friends);
        Event_OnFriendListChanged.Raise();
    });

    /// <summary>Those who are here come first, then those who have been away longest.</summary>
    public static void UpdateFriendList(IEnumerable<FriendProtocol> list)
    {
        // Sorting is ascending, so long.MinValue puts those online before any logout time. Logouts
        // at 200 and 100 and one friend online give: online, 100, 200.
        Take(friendDataList, list, static friend => IsOnline(friend.PlayerShowInfo) ? long.MinValue : friend.PlayerShowInfo.LogoutTimeMs);
        RefreshCanSendAP();
    }

    public static void UpdateReceiveAPList(IEnumerable<FriendGiftEnergyProtocol> list)
    {
        // The oldest gift comes first.
        Take(receiveAPListDataList, list, static gift => gift.GiftEnergyTimeMs);
        RefreshCanReceiveAP();
    }

    public static void UpdateApplyList(IEnumerable<FriendApplyProtocol> list)
    {
        Take(applyDataList, list, static applicant => applicant.ApplyTimeMs);
        RefreshCanAgreeApply();
    }

    public static void UpdateBlackList(IEnumerable<FriendBlackProtocol> list) => Take(blackDataList, list, static blocked => blocked.BlackTimeMs);

    /// <summary>
    /// Compares role IDs, so the caller needs no entry from the list, unlike the other two Remove
    /// methods.
    /// </summary>
    public static void RemoveFromFriendList(long roleID)
    {
        friendDataList.RemoveAll(friend => friend.PlayerShowInfo.RoleId == roleID);
        Event_OnFriendListChanged.Raise();
    }

    public static void RemoveFromApplyList(FriendApplyProtocol data)
    {
        // Needs an entry equal to the one in the list. If there is none the list stays as it is,
        // but the event is still raised.
        applyDataList.Remove(data);
        RefreshCanAgreeApply();
        Event_OnApplyListChanged.Raise();
    }

    public static void RemoveFromBlackList(FriendBlackProtocol data)
    {
        blackDataList.Remove(data);
        Event_OnBlackListChanged.Raise();
    }

    /// <summary>Every friend has been sent energy.</summary>
    public static void SendAllAP()
    {
        // The current time makes CanSendTo false for each friend until the next UTC day.
        foreach (var friend in friendDataList)
            friend.LastGiftEnergyTimeMs = TimerSystem.TimestampMillisecond;
        // Needs no new search, since every friend has just been stamped.
        CanSendAP = false;
        Event_OnFriendListChanged.Raise();
    }

    /// <summary>All that friends sent has been collected.</summary>
    public static void ReceiveAllAP()
    {
        // The gifts stay in the list, only marked, so that they can still be shown as collected.
        foreach (var gift in receiveAPListDataList)
            gift.IsReceived = true;
        RefreshCanReceiveAP();
        Event_OnReceiveAPListChanged.Raise();
    }

    /// <summary>All applicants have become friends.</summary>
    public static void AgreeAllApply()
    {
        // Only empties the applicants; the new friends are not added to the friend list here.
        applyDataList.Clear();
        RefreshCanAgreeApply();
        Event_OnApplyListChanged.Raise();
    }

    /// <summary>
    /// The result depends on the clock as well as the list, so it must be called again when the UTC
    /// day changes.
    /// </summary>
    public static void RefreshCanSendAP() => CanSendAP = friendDataList.Exists(CanSendTo);

    /// <summary>
    /// The flag is set before the badge, because the badge shows the stored flag and does not
    /// search the list.
    /// </summary>
    public static void RefreshCanReceiveAP()
    {
        HasUnReceiveAP = receiveAPListDataList.Exists(static gift => !gift.IsReceived);
        RefreshFriendEnergyRedDot();
    }

    /// <summary>
    /// The same order holds here: RefreshRedDot reads the flag set just before it.
    /// </summary>
    public static void RefreshCanAgreeApply()
    {
        CanAgreeApply = applyDataList.Count > 0;
        RefreshRedDot();
    }

    public static void RefreshFriendEnergyRedDot() => RedDotManager.SetValid(RedDotDefine.FirendReciveAPToggle, HasUnReceiveAP, false);

    public static void RefreshRedDot() => RedDotManager.SetValid(RedDotDefine.FriendApplyToggle, CanAgreeApply, false);

    public static bool IsFriend(long roleID) => friendDataList.Exists(friend => friend.PlayerShowInfo.RoleId == roleID);

    /// <summary>Once a day, and the days are those of UTC.</summary>
    public static bool CanSendTo(FriendProtocol friend) => TimeUtil.IsDifferentDay(friend.LastGiftEnergyTimeMs, TimerSystem.TimestampMillisecond);

    /// <summary>
    /// A login later than the last logout means the session is still open: login 500 and logout 400
    /// is online. Equal times count as offline.
    /// </summary>
    public static bool IsOnline(UserBaseInfo player) => player.LogoutTimeMs < player.LoginTimeMs;

    /// <summary>
    /// Replaces the content and keeps the List object, so the read-only properties go on showing
    /// it. Entries with equal keys keep the order they came in, as OrderBy is stable.
    /// </summary>
    private static void Take<T>(List<T> into, IEnumerable<T> list, Func<T, long> order)
    {
        // The list may be the one that is filled.
        var sorted = list.OrderBy(order).ToArray();
        into.Clear();
        into.AddRange(sorted);
    }

    /// <summary>
    /// Resets the flags along with the lists they come from, but raises no event and touches no
    /// badge.
    /// </summary>
    private static void Clear()
    {
        friendDataList.Clear();
        receiveAPListDataList.Clear();
        applyDataList.Clear();
        blackDataList.Clear();
        (CanSendAP, HasUnReceiveAP, CanAgreeApply, TotalReceivedAP, ReceiveFriendSendAP) = (false, false, false, 0, false);
    }
}
