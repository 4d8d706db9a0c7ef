/*
 * Sells packs whose rewards open one calendar day after another, and records per pack which days
 * were taken. Prepare gives each table row a tier in the FirstRechargeNotify state, which Find
 * later pairs with its row. Buy stores the time of purchase, and Receive derives the open days
 * from it. Changes are sent as the whole state, not as single tiers.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Packs;

/// <summary>Packs that are bought once and unpacked day by day.</summary>
internal sealed class FirstRecharge : Feature
{
    public override void Prepare(Player player)
    {
        var tiers = player.State<FirstRechargeNotify>().State;
        foreach (var row in TableDataSystem.GetAllFirst_Gift())
            if (tiers.All(tier => tier.GiftId != row.ID))
                tiers.Add(new GiftPackBuyStateProtocol { GiftId = row.ID });
        // Receive counts days from this time, so one lying in the future would keep a paid pack
        // shut.
        foreach (var tier in tiers)
            tier.UnlockTimeMs = player.Clock.AtMostNow(tier.UnlockTimeMs);
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<FirstRechargeNotify>()];

    // The client works out by itself which days have come, but only when it hears of them.
    public override void BeginDay(Player player, bool isNewWeek) => player.Push(player.State<FirstRechargeNotify>());

    [Answers(GameProtocolNumber.CmdFirstRechargeBuyReq, ModuleName.FirstRecharge)]
    public static Answer Buy(Player player, FirstRechargeBuyReq request)
    {
        if (Find(player, request.GiftId) is not { Row: { } row, Tier: { } tier })
            return ErrorCode.DayGiftNoConfig;
        // A second purchase would also restart the days by overwriting the unlock time, so it is
        // refused before payment.
        if (tier.IsUnlock)
            return ErrorCode.HadBuyError;
        if (!player.TryPay(out var shortage, row.Price))
            return shortage;
        (tier.IsUnlock, tier.UnlockTimeMs) = (true, player.Clock.NowMs);
        player.Push(player.State<FirstRechargeNotify>());
        return Answer.With(new FirstRechargeBuyResp { GiftId = row.ID });
    }

    [Answers(GameProtocolNumber.CmdFirstRechargeGiftPackReq, ModuleName.FirstRecharge)]
    public static Answer Receive(Player player, FirstRechargeGiftPackReq request)
    {
        if (Find(player, request.GiftId) is not { Row: { } row, Tier: { } tier })
            return ErrorCode.DayGiftNoConfig;
        if (!tier.IsUnlock)
            return ErrorCode.FirstRechargeNotLock;
        // Counts calendar days, with the day of purchase as the first. Bought on day 100 and asked
        // on day 102: 102 - 100 + 1 = 3 days are open, whatever the hour.
        var days = player.Clock.Today - player.Clock.DayOf(tier.UnlockTimeMs) + 1;
        var gained = new List<Goods>();
        foreach (var day in request.DayId)
        {
            // Days are numbered from 1 and rewards from 0, so this range check also guards the
            // index day - 1 below.
            if (day < 1 || day > row.Rewards.Length || day > days)
                return ErrorCode.DayAwardNotLock;
            if (tier.GiftPackGetState.Any(taken => taken.DayId == day))
                return ErrorCode.DayAwardHadReceive;
            tier.GiftPackGetState.Add(new GiftPackGetStateProtocol { DayId = day, IsReceive = true });
            gained.AddRange(Goods.Of(row.Rewards[day - 1]));
        }
        player.Push(player.State<FirstRechargeNotify>());
        player.GainAndShow([.. gained]);
        return ErrorCode.NoError;
    }

    /// <summary>
    /// Gives null for a missing row or tier, and both callers answer either case with the same
    /// error.
    /// </summary>
    private static (First_Gift? Row, GiftPackBuyStateProtocol? Tier) Find(Player player, int id) =>
        (TableDataSystem.GetSingleFirst_Gift(id), player.State<FirstRechargeNotify>().State.FirstOrDefault(tier => tier.GiftId == id));
}
