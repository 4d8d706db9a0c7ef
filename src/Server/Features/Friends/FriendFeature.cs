/*
 * Keeps a player's friends, applicants, blocked players and sent requests, all as lists of Friend
 * entries in FriendState. A player's own state is changed directly; the other side is only looked
 * at, and learns of changes through Tell, whose parcel arrives there in Hear. Apply leads to Ask
 * or, when the other has already asked, to Accept; Befriend and Forget are the two places where
 * the friend list changes. Since both sides act on their own, Hear has to cope with news that no
 * longer fits.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Features.Profile;
using Zelk.Server.Players;
using Zelk.Tables;
using Kind = Zelk.Server.Features.Friends.FriendNews.Types.Kind;

namespace Zelk.Server.Features.Friends;

/// <summary>Who knows whom. Each side keeps its own list, and tells the other of every change.</summary>
internal sealed class FriendFeature : Feature
{
    /// <summary>
    /// When a list is full its first entry makes room, which is the oldest because new ones are
    /// added at the end.
    /// </summary>
    private const int MostApplicants = 50;
    private const int MostBlocked = 100;
    private const int MostProposed = 10;

    // Whoever answers has done so after a day; and nobody knows so many people that they ask this often.
    private const long AskAgainMs = 86_400_000;
    private const long PauseMs = 60_000;
    /// <summary>
    /// At most this many new requests within PauseMs, 20 in a minute; the next one gets an error.
    /// </summary>
    private const int MostAskedInPause = 20;
    private const int MostAsked = 200;

    public static bool IsBlocked(Player player, long roleId) => Find(player.State<FriendState>().Blocked, roleId) != null;

    [Answers(GameProtocolNumber.CmdFriendInfoListReq)]
    public static Answer ListFriends(Player player) => Answer.With(new FriendInfoListResp
    {
        Friends = { Known(player, player.State<FriendState>().Friends, static (profile, friend) => new FriendProtocol { PlayerShowInfo = profile, LastGiftEnergyTimeMs = friend.TimeMs }) },
    });

    [Answers(GameProtocolNumber.CmdFriendApplyInfoListReq)]
    public static Answer ListApplicants(Player player) => Answer.With(new FriendApplyInfoListResp
    {
        Applys = { Known(player, player.State<FriendState>().Applicants, static (profile, friend) => new FriendApplyProtocol { PlayerShowInfo = profile, ApplyTimeMs = friend.TimeMs }) },
    });

    [Answers(GameProtocolNumber.CmdFriendBlackInfoListReq)]
    public static Answer ListBlocked(Player player) => Answer.With(new FriendBlackInfoListResp
    {
        Blacks = { Known(player, player.State<FriendState>().Blocked, static (profile, friend) => new FriendBlackProtocol { PlayerShowInfo = profile, BlackTimeMs = friend.TimeMs }) },
    });

    [Answers(GameProtocolNumber.CmdFriendSearchOtherPlayerReq)]
    public static Answer Search(Player player, FriendSearchOtherPlayerReq request)
    {
        // Nobody has a longer name.
        var text = request.PlayerCharacteristic.Length > GameConfig.GetPlayerNameMaxBytes() ? "" : request.PlayerCharacteristic.Trim();
        // A text that is too long has become empty above and finds nothing by name.
        var found = text.Length == 0 ? [] : player.Others.FindByName(text, 2 * MostProposed).ToList();
        // A number may be a role id as well as a name, so it goes first. An id that doesn't exist
        // falls out in Profiles, and a role found both ways is listed once.
        if (long.TryParse(text, out var roleId))
            found.Insert(0, roleId);
        return Answer.With(new FriendSearchOtherPlayerResp { PlayerShowInfo = { Profiles(player, found.Distinct().Where(id => id != player.RoleId)).Take(2 * MostProposed) } });
    }

    [Answers(GameProtocolNumber.CmdFriendRefreshOtherPlayerListReq)]
    public static Answer Propose(Player player)
    {
        var state = player.State<FriendState>();
        // Who plays now answers soonest.
        var others = player.Others.Online.Concat(player.Others.All.OrderBy(_ => player.Random.Next())).Distinct()
            .Where(id => id != player.RoleId && Find(state.Friends, id) == null && Find(state.Blocked, id) == null);
        // Take comes after Profiles, so ids without a profile don't use up places, and since the
        // chain is lazy no more profiles are looked up than are needed.
        return Answer.With(new FriendRefreshOtherPlayerListResp { PlayerShowInfo = { Profiles(player, others).Take(MostProposed) } });
    }

    [Answers(GameProtocolNumber.CmdFriendApplyReq)]
    public static Answer Apply(Player player, FriendApplyReq request)
    {
        var (id, state) = (request.PlayerRoleId, player.State<FriendState>());
        // The checks run from the plainest to the costliest to undo: nothing has changed yet when
        // any of them refuses.
        if (id == player.RoleId || !player.Others.Exists(id))
            return ErrorCode.PlayerNotFound;
        if (Find(state.Friends, id) != null)
            return ErrorCode.FriendHadExist;
        if (Find(state.Blocked, id) != null)
            return ErrorCode.FriendBlack;
        if (state.Friends.Count >= GameConfig.GetMaxFriendCount())
            return ErrorCode.FriendNumLimit;
        // Who wants what the other has asked for already has a friend.
        if (Find(state.Applicants, id) != null)
            return Accept(player, id);
        return Ask(player, id);
    }

    [Answers(GameProtocolNumber.CmdFriendAcceptApplyReq)]
    public static Answer Decide(Player player, FriendAcceptApplyReq request)
    {
        var applicants = player.State<FriendState>().Applicants;
        if (Find(applicants, request.PlayerRoleId) is not { } applicant)
            return ErrorCode.FriendApplyNotFound;
        // The applicant isn't removed here: Befriend does so on success, and when Accept refuses,
        // the application stays.
        if (request.Accept)
            return Accept(player, request.PlayerRoleId);
        applicants.Remove(applicant);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdFriendAcceptApplyOnceReq)]
    public static Answer AcceptAll(Player player)
    {
        // Accept takes applicants off the list, so the loop runs over a copy.
        foreach (var applicant in player.State<FriendState>().Applicants.ToList())
            if (Accept(player, applicant.RoleId) == ErrorCode.FriendNumLimit)
                break;
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdFriendRemoveReq)]
    public static Answer Part(Player player, FriendRemoveReq request)
    {
        if (Find(player.State<FriendState>().Friends, request.PlayerRoleId) == null)
            return ErrorCode.FriendNotFound;
        Leave(player, request.PlayerRoleId);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdFriendAddBlackReq)]
    public static Answer Block(Player player, FriendAddBlackReq request)
    {
        var (id, state) = (request.PlayerRoleId, player.State<FriendState>());
        if (id == player.RoleId || !player.Others.Exists(id))
            return ErrorCode.PlayerNotFound;
        // The friendship ends before the look at the blocked list, so blocking somebody twice
        // still clears what is left of it. The other side hears only that the friend has left, and
        // nothing at all if there was no friendship.
        Leave(player, id);
        Remove(state.Applicants, id);
        if (Find(state.Blocked, id) != null)
            return ErrorCode.NoError;
        if (state.Blocked.Count >= MostBlocked)
            state.Blocked.RemoveAt(0);
        state.Blocked.Add(new Friend { RoleId = id, TimeMs = player.Clock.NowMs });
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdFriendRemoveBlackReq)]
    public static Answer Unblock(Player player, FriendRemoveBlackReq request)
    {
        Remove(player.State<FriendState>().Blocked, request.PlayerRoleId);
        return ErrorCode.NoError;
    }

    [Receives]
    public static void Hear(Player player, FriendNews news)
    {
        var (id, state) = (news.RoleId, player.State<FriendState>());
        // News of any kind from a blocked player is dropped without an answer.
        if (Find(state.Blocked, id) != null)
            return;
        // The kinds are matched against this, so news that doesn't fit, such as energy from
        // somebody who is no friend, matches no case and changes nothing.
        var isFriend = Find(state.Friends, id) != null;
        switch (news.Kind)
        {
            case Kind.Applies when !isFriend:
                // A repeated application replaces the earlier one and moves to the end, so each
                // role stands in the list once. Removing it first also keeps it from pushing out
                // somebody else when the list is full.
                Remove(state.Applicants, id);
                if (state.Applicants.Count >= MostApplicants)
                    state.Applicants.RemoveAt(0);
                state.Applicants.Add(new Friend { RoleId = id, TimeMs = news.TimeMs });
                player.Push(new RedSlotNotify { Type = RedSlotType.RedSlotFriendAdd });
                break;
            // The sender has already added this player. With a full list here, the answer Leaves
            // makes the sender drop the entry again, so that both lists agree.
            case Kind.Accepts when !isFriend:
                // There may be no room any more.
                if (state.Friends.Count < GameConfig.GetMaxFriendCount())
                    Befriend(player, id);
                else
                    Tell(player, id, Kind.Leaves);
                break;
            case Kind.Leaves:
                // Forget and not Leave, because the sender has already parted and needs no news
                // back.
                Forget(state, id);
                break;
            case Kind.SendsEnergy when isFriend:
                FriendEnergy.Take(player, id, news.TimeMs);
                break;
        }
    }

    public static Friend? Find(IEnumerable<Friend> list, long roleId) => list.FirstOrDefault(friend => friend.RoleId == roleId);

    public static void Tell(Player player, long roleId, Kind kind) =>
        player.SendParcel(roleId, new FriendNews { Kind = kind, RoleId = player.RoleId, TimeMs = player.Clock.NowMs });

    /// <returns>What others see of a player; null without such a role.</returns>
    public static UserBaseInfo? ProfileOf(Player player, long id)
    {
        // A role that is offline but whose logout lies before its login gets a later logout time:
        // the greater of the login and PlayedMs. With a login at 1000 and PlayedMs at 5000 it is
        // 5000; without a RoleState it is 1000.
        if (player.Others.Look<ProfileState>(id)?.Profile is not { } profile)
            return null;
        // A killed server has seen nobody leave.
        if (!player.Others.IsOnline(id) && profile.LogoutTimeMs < profile.LoginTimeMs)
            profile.LogoutTimeMs = Math.Max(profile.LoginTimeMs, player.Others.Look<RoleState>(id)?.PlayedMs ?? 0);
        return profile;
    }

    // A request that waits isn't sent again, and one to somebody who doesn't want it not at all. Nobody is told which it was.
    private static ErrorCode Ask(Player player, long id)
    {
        var (asked, now) = (player.State<FriendState>().Asked, player.Clock.NowMs);
        // The lower bound of 0 matters after the clock was set back: a request dated in the future
        // doesn't hold up a new one. Repeats end here and aren't recorded, so they don't count
        // towards the limit below.
        if ((Find(asked, id) is { } last && now - last.TimeMs is >= 0 and < AskAgainMs) || HasBlocked(player, id))
            return ErrorCode.NoError;
        if (asked.Count(one => now - one.TimeMs is >= 0 and < PauseMs) >= MostAskedInPause)
            return ErrorCode.ChatOnCd;
        // An outdated entry for the same role goes first, so that the new one stands at the end
        // and the list stays in order of time.
        Remove(asked, id);
        if (asked.Count >= MostAsked)
            asked.RemoveAt(0);
        asked.Add(new Friend { RoleId = id, TimeMs = now });
        Tell(player, id, Kind.Applies);
        return ErrorCode.NoError;
    }

    /// <summary>
    /// A role without a FriendState has blocked nobody.
    /// </summary>
    private static bool HasBlocked(Player player, long other) =>
        player.Others.Look<FriendState>(other) is { } state && Find(state.Blocked, player.RoleId) != null;

    private static ErrorCode Accept(Player player, long id)
    {
        // Gives the same error as a missing application, which doesn't tell the player about the
        // block.
        if (HasBlocked(player, id))
            return ErrorCode.FriendApplyNotFound;
        // Both sides need room. If the other has no state, the comparison with null is false and
        // counts as room.
        if (player.State<FriendState>().Friends.Count >= GameConfig.GetMaxFriendCount()
            || player.Others.Look<FriendState>(id)?.Friends.Count >= GameConfig.GetMaxFriendCount())
            return ErrorCode.FriendNumLimit;
        // The own side is settled first and then told. The other list may fill up before the
        // parcel is read, and then Leaves comes back to undo this.
        Befriend(player, id);
        Tell(player, id, Kind.Accepts);
        return ErrorCode.NoError;
    }

    private static void Befriend(Player player, long id)
    {
        var state = player.State<FriendState>();
        // Waiting requests in both directions are settled by the friendship, also when it exists
        // already.
        Remove(state.Applicants, id);
        Remove(state.Asked, id);
        if (Find(state.Friends, id) != null)
            return;
        // Who parts and comes together again the same day has sent the day's energy already.
        state.Friends.Add(Find(state.Former, id) ?? new Friend { RoleId = id });
        // The entry has moved to the friends with its time of the last gift; left here it would be
        // found again at the next parting.
        Remove(state.Former, id);
    }

    private static bool Forget(FriendState state, long id)
    {
        if (Find(state.Friends, id) is not { } friend)
            return false;
        state.Friends.Remove(friend);
        // A time above 0 means that energy was sent at some point. The entry is kept so that
        // parting and meeting again doesn't allow a second gift that day; FriendEnergy.BeginDay
        // clears out those of other days.
        if (friend.TimeMs > 0)
            state.Former.Add(friend);
        return true;
    }

    private static void Leave(Player player, long id)
    {
        // Only a friendship that really ended is told, so Block can call this for strangers too.
        if (Forget(player.State<FriendState>(), id))
            Tell(player, id, Kind.Leaves);
    }

    private static bool Remove(ICollection<Friend> list, long roleId) => Find(list, roleId) is { } found && list.Remove(found);

    private static IEnumerable<UserBaseInfo> Profiles(Player player, IEnumerable<long> ids) => ids.Select(id => ProfileOf(player, id)).OfType<UserBaseInfo>();

    /// <summary>
    /// Entries whose role has no profile are skipped in the answer but stay in the list, so the
    /// client may see fewer than are counted against the limits.
    /// </summary>
    private static IEnumerable<T> Known<T>(Player player, IEnumerable<Friend> list, Func<UserBaseInfo, Friend, T> describe)
    {
        foreach (var friend in list)
            if (ProfileOf(player, friend.RoleId) is { } profile)
                yield return describe(profile, friend);
    }
}
