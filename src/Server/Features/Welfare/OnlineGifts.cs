/*
 * Hands out a row of gifts each day, each after its own wait in minutes. OnlineState holds how
 * many were received, the time counted so far and the moment from which counting goes on; TimeOf
 * adds the two up. Greet restarts the count so that time away is left out, and Begin sets it to
 * zero for a new day or after a gift. Describe tells the client the same figures that Claim
 * checks.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Welfare;

/// <summary>Gifts for the time that a player stays, one after another each day.</summary>
internal sealed class OnlineGifts : Feature
{
    private static readonly long minuteMs = (long)TimeSpan.FromMinutes(1).TotalMilliseconds;

    /// <summary>
    /// Without this row Claim works with empty lists and finds no gift to give.
    /// </summary>
    private static ConstValueTableData? Row => TableDataSystem.GetConstantRow(Constant.OnlineGifts);

    public override void BeginDay(Player player, bool isNewWeek)
    {
        // Both the gifts received and the time towards the next one are forgotten.
        Begin(player, 0);
        player.Push(Describe(player));
    }

    public override IEnumerable<IMessage> Greet(Player player)
    {
        // The time away doesn't count.
        var state = player.State<OnlineState>();
        // Adds what was played up to the logout and starts a new count now. With 5 minutes from
        // earlier, a count since 10:00 and a logout at 10:20, the player goes on from 25 minutes.
        // A logout before the count began adds nothing.
        Count(player, state.EarlierMs + Math.Max(player.Profile.LogoutTimeMs - state.SinceMs, 0));
        return [Describe(player)];
    }

    [Answers(GameProtocolNumber.CmdOnlineGiftWatchReq)]
    public static Answer Claim(Player player, OnlineGiftWatchReq request)
    {
        var (state, steps, waits) = (player.State<OnlineState>(), Row?.IDCount2DimArray ?? [], Row?.IntArray ?? []);
        // Gifts and waits are matched by place, so the shorter list sets the end. The request
        // gives the number of gifts that the player would have afterwards.
        if (state.Received >= steps.Length || state.Received >= waits.Length || request.ReceiveCount <= state.Received)
            return ErrorCode.HadReceiveAward;
        // With 2 received, only a request for 3 can pass: 2 is refused above, and 4 here however
        // long the player stayed. The wait runs from the previous gift, not from the start of the
        // day.
        if (request.ReceiveCount > state.Received + 1 || TimeOf(player) < waits[state.Received] * minuteMs)
            return ErrorCode.GiftOnlineTimeNotEnough;
        // Must be read before Begin, which raises Received in the same state object.
        var gift = steps[state.Received];
        Begin(player, state.Received + 1);
        player.Push(Describe(player));
        player.GainAndShow(Goods.Of(gift));
        return ErrorCode.NoError;
    }

    private static void Begin(Player player, int received)
    {
        player.State<OnlineState>().Received = received;
        Count(player, 0);
    }

    private static void Count(Player player, long earlierMs)
    {
        // These three belong together: setting a new start without the earlier time would lose or
        // double some of it.
        var state = player.State<OnlineState>();
        (state.EarlierMs, state.SinceMs, state.SinceTimestamp) = (earlierMs, player.Clock.NowMs, player.Clock.Timestamp);
    }

    // The date may be set back while somebody plays.
    private static long TimeOf(Player player)
    {
        var state = player.State<OnlineState>();
        return state.EarlierMs + (long)player.Clock.Since(new Moment { TimeMs = state.SinceMs, Timestamp = state.SinceTimestamp }).TotalMilliseconds;
    }

    private static OnlineGiftInfoNotify Describe(Player player) =>
        new() { DayReceiveCount = player.State<OnlineState>().Received, OnlineTimeMs = TimeOf(player) };
}
