/*
 * Lets friends send each other energy and collect it under a daily limit. Send stamps the sender's
 * entry for the friend and sends a parcel; on the other side FriendFeature.Hear passes it to Take,
 * which stores a gift that waits. Gain and GainAll collect through Receive, which enforces the
 * limit on GainedEnergy. That count belongs to one UTC day, so whoever uses it has to get the
 * state from Today first.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Friends;

/// <summary>The energy that friends send each other, once a day. Its days are those of UTC, for the clients count so.</summary>
internal sealed class FriendEnergy : Feature
{
    /// <summary>
    /// Dividing a time by this numbers its day, so two times fall on the same day when the whole
    /// quotients are equal.
    /// </summary>
    private const long DayMs = 86_400_000;
    private const int KeptDays = 7;

    public override IEnumerable<IMessage> Greet(Player player)
    {
        var state = player.State<FriendState>();
        if (state.Gifts.Any(gift => !gift.IsReceived))
            yield return new RedSlotNotify { Type = RedSlotType.RedSlotFriendEnergy };
        if (state.Applicants.Count > 0)
            yield return new RedSlotNotify { Type = RedSlotType.RedSlotFriendAdd };
    }

    public override void BeginDay(Player player, bool isNewWeek)
    {
        var former = player.State<FriendState>().Former;
        // Former friends are kept only to remember that energy was sent to them today, so any
        // other day makes the entry useless. The copy by ToList is needed because the loop removes
        // from the list it reads.
        foreach (var friend in former.Where(friend => friend.TimeMs / DayMs != player.Clock.NowMs / DayMs).ToList())
            former.Remove(friend);
        var gifts = player.State<FriendState>().Gifts;
        // These gifts get the present time before ages are measured below, so they count as new
        // and aren't thrown away at once.
        foreach (var gift in gifts.Where(gift => player.Clock.IsRightSince(gift.TimeMs)))
            gift.TimeMs = player.Clock.NowMs;
        // A collected gift goes after more than a day, a waiting one after more than seven, which
        // is 604,800,000 ms. The waiting ones are measured by SureMs instead of the clock's
        // present time.
        foreach (var old in gifts.Where(gift => gift.IsReceived ? player.Clock.NowMs - gift.TimeMs > DayMs : player.SureMs - gift.TimeMs > KeptDays * DayMs).ToList())
            gifts.Remove(old);
    }

    [Answers(GameProtocolNumber.CmdFriendGiftEnergyInfoListReq)]
    public static Answer ListGifts(Player player)
    {
        // Today sets the count to 0 if a new day has begun. Gifts whose sender has no profile any
        // more are left out of the answer but stay in the state.
        return Answer.With(new FriendGiftEnergyInfoListResp
        {
            GainedEnergyNum = Today(player).GainedEnergy,
            GiftEnergies =
            {
                from gift in player.State<FriendState>().Gifts
                let profile = FriendFeature.ProfileOf(player, gift.RoleId)
                where profile != null
                select new FriendGiftEnergyProtocol { PlayerShowInfo = profile, GiftEnergyTimeMs = gift.TimeMs, EnergyCount = gift.Energy, IsReceived = gift.IsReceived },
            },
        });
    }

    [Answers(GameProtocolNumber.CmdFriendGiftEnergyReq)]
    public static Answer Send(Player player, FriendGiftEnergyReq request)
    {
        if (FriendFeature.Find(player.State<FriendState>().Friends, request.PlayerRoleId) is not { } friend)
            return ErrorCode.FriendNotFound;
        return Send(player, friend) ? ErrorCode.NoError : ErrorCode.FriendHasEnergy;
    }

    [Answers(GameProtocolNumber.CmdFriendGiftEnergyOnceReq)]
    public static Answer SendToAll(Player player)
    {
        // The result is ignored, so friends who had today's energy are simply passed over.
        foreach (var friend in player.State<FriendState>().Friends)
            Send(player, friend);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdFriendGainGiftEnergyReq)]
    public static Answer Gain(Player player, FriendGainGiftEnergyReq request)
    {
        var state = Today(player);
        // One friend may have several gifts waiting from different days; each request collects the
        // first of them.
        if (state.Gifts.FirstOrDefault(gift => gift.RoleId == request.PlayerRoleId && !gift.IsReceived) is not { } gift)
            return ErrorCode.FriendEnergyNotFound;
        if (!Receive(player, gift))
            return ErrorCode.CannotReceiveAward;
        player.GainAndShow(((int)Currency.ActionPoint, gift.Energy));
        return Answer.With(new FriendGainGiftEnergyResp { GainedEnergyNum = state.GainedEnergy });
    }

    [Answers(GameProtocolNumber.CmdFriendGainOnceGiftEnergyReq)]
    public static Answer GainAll(Player player)
    {
        // Receive changes the state as the chain runs, and Sum is what makes it run, once for each
        // gift. It stops at the first gift over the limit: with a limit of 50, 40 gained and gifts
        // of 5, two are taken and the sum is 10.
        var received = Today(player).Gifts.Where(gift => !gift.IsReceived).TakeWhile(gift => Receive(player, gift)).Sum(gift => gift.Energy);
        if (received > 0)
            player.GainAndShow(((int)Currency.ActionPoint, received));
        return ErrorCode.NoError;
    }

    /// <summary>Takes what a friend has sent. It waits until the player collects it.</summary>
    public static void Take(Player player, long from, long timeMs)
    {
        // The amount is fixed on arrival, so a later change of the configured value leaves waiting
        // gifts as they are.
        var gift = new EnergyGift { RoleId = from, TimeMs = timeMs, Energy = GameConfig.GetSendAPValue() };
        player.State<FriendState>().Gifts.Add(gift);
        player.Push(new FriendGiftEnergyChangeNotify { PlayerRoleId = from, GiftEnergyTimeMs = timeMs, EnergyCount = gift.Energy });
        player.Push(new RedSlotNotify { Type = RedSlotType.RedSlotFriendEnergy });
    }

    private static bool Send(Player player, Friend friend)
    {
        // A new friend has the time 0, which is never today, so energy can be sent right away.
        if (friend.TimeMs / DayMs == player.Clock.NowMs / DayMs)
            return false;
        friend.TimeMs = player.Clock.NowMs;
        FriendFeature.Tell(player, friend.RoleId, FriendNews.Types.Kind.SendsEnergy);
        return true;
    }

    private static bool Receive(Player player, EnergyGift gift)
    {
        var state = player.State<FriendState>();
        // A gift counts whole or not at all, and may fill the limit exactly. The count must
        // already be today's, since it isn't reset here.
        if (state.GainedEnergy + gift.Energy > GameConfig.GetMaxReceiveAPValue())
            return false;
        gift.IsReceived = true;
        state.GainedEnergy += gift.Energy;
        return true;
    }

    private static FriendState Today(Player player)
    {
        var state = player.State<FriendState>();
        var today = (int)(player.Clock.NowMs / DayMs);
        // Any other day resets the count, also an earlier one after the clock was set back. It
        // happens on first use and not in BeginDay, whose day need not start at midnight UTC.
        if (state.Day != today)
            (state.Day, state.GainedEnergy) = (today, 0);
        return state;
    }
}
