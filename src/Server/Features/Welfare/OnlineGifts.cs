using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Welfare;

/// <summary>Gifts for the time that a player stays, one after another each day.</summary>
internal sealed class OnlineGifts : Feature
{
    private static readonly long minuteMs = (long)TimeSpan.FromMinutes(1).TotalMilliseconds;

    private static ConstValueTableData? Row => TableDataSystem.GetConstantRow(Constant.OnlineGifts);

    public override void BeginDay(Player player, bool isNewWeek)
    {
        Begin(player, 0);
        player.Push(Describe(player));
    }

    public override IEnumerable<IMessage> Greet(Player player)
    {
        // The time away doesn't count.
        var state = player.State<OnlineState>();
        state.EarlierMs += Math.Max(player.Profile.LogoutTimeMs - state.SinceMs, 0);
        state.SinceMs = player.Clock.NowMs;
        return [Describe(player)];
    }

    [Answers(GameProtocolNumber.CmdOnlineGiftWatchReq)]
    public static Answer Claim(Player player, OnlineGiftWatchReq request)
    {
        var (state, steps, waits) = (player.State<OnlineState>(), Row?.IDCount2DimArray ?? [], Row?.IntArray ?? []);
        if (state.Received >= steps.Length || state.Received >= waits.Length || request.ReceiveCount <= state.Received)
            return ErrorCode.HadReceiveAward;
        if (request.ReceiveCount > state.Received + 1 || TimeOf(player) < waits[state.Received] * minuteMs)
            return ErrorCode.GiftOnlineTimeNotEnough;
        var gift = steps[state.Received];
        Begin(player, state.Received + 1);
        player.Push(Describe(player));
        player.GainAndShow(Goods.Of(gift));
        return ErrorCode.NoError;
    }

    private static void Begin(Player player, int received)
    {
        var state = player.State<OnlineState>();
        (state.Received, state.EarlierMs, state.SinceMs) = (received, 0, player.Clock.NowMs);
    }

    private static long TimeOf(Player player) =>
        player.State<OnlineState>().EarlierMs + Math.Max(player.Clock.NowMs - player.State<OnlineState>().SinceMs, 0);

    private static OnlineGiftInfoNotify Describe(Player player) =>
        new() { DayReceiveCount = player.State<OnlineState>().Received, OnlineTimeMs = TimeOf(player) };
}
