using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Stages;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Vip;

/// <summary>The two month cards, which bring something every day while they run.</summary>
internal sealed class MonthCards : Feature
{
    private const int Super = 2;

    // The row of the second card's first offer; those before belong to the first card.
    private const int FirstSuperOffer = 2000;

    // A card that runs this long needs no other yet.
    private const int EnoughDays = 5;

    // A card that was bought while the date lay far back would never have run.
    public override void Prepare(Player player)
    {
        foreach (var card in player.State<CardNotify>().Card)
            if (player.Clock.IsRightSince(card.ExpiredTimeMs))
                (card.BuyTimeMs, card.ExpiredTimeMs) = (player.Clock.NowMs, player.Clock.NowMs + card.ExpiredTimeMs - card.BuyTimeMs);
    }

    // What a card brings each day is paid for.
    public override IReadOnlyCollection<Goods> EndDay(Player player, bool isWeekOver)
    {
        var playedMs = player.State<RoleState>().PlayedMs;
        return [.. player.State<CardNotify>().Card.Where(card => card.ExpiredTimeMs > playedMs).SelectMany(Take)];
    }

    public override void BeginDay(Player player, bool isNewWeek)
    {
        Prepare(player);
        foreach (var card in player.State<CardNotify>().Card)
            card.ReceiveReward = false;
        player.Push(player.State<CardNotify>());
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<CardNotify>()];

    [Answers(GameProtocolNumber.CmdCardBuyReq)]
    public static Answer Buy(Player player, CardBuyReq request)
    {
        if (TableDataSystem.GetSingleMonthBuyTableData(request.CardTypeId) is not { } offer)
            return ErrorCode.NoConfig;
        var type = offer.ID >= FirstSuperOffer ? Super : 1;
        var card = Find(player, type);
        if (card == null)
            player.State<CardNotify>().Card.Add(card = new CardProtocol { CardTypeId = type });
        if (type != Super && card.ExpiredTimeMs - player.Clock.NowMs > TimeSpan.FromDays(EnoughDays - 1).TotalMilliseconds)
            return ErrorCode.HadBuyError;
        if (player.CountOf(offer.OnSaleNum.id) < offer.OnSaleNum.value)
            return ErrorCode.ConditionError;
        if (!player.TryPay(out var shortage, offer.Price))
            return shortage;
        card.BuyTimeMs = player.Clock.NowMs;
        card.ExpiredTimeMs = Math.Max(card.ExpiredTimeMs, player.Clock.NowMs) + (long)TimeSpan.FromDays(offer.TimeContinue).TotalMilliseconds;
        player.Push(player.State<CardNotify>());
        player.Push(SweepFeature.Count(player));
        player.GainAndShow(Goods.Of(offer.BuyGoods));
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdCardFreeRewardReq)]
    public static Answer Receive(Player player, CardFreeRewardReq request)
    {
        if (Find(player, request.CardTypeId) is not { } card || !IsActive(player, card) || RowOf(card) == null)
            return ErrorCode.CardNotBuy;
        if (card.ReceiveReward)
            return ErrorCode.CardHasReceived;
        var goods = Take(card);
        player.Push(player.State<CardNotify>());
        player.GainAndShow(goods);
        return ErrorCode.NoError;
    }

    /// <summary>How much more energy comes back by itself while the great card runs.</summary>
    public static int MoreEnergy(Player player) =>
        Find(player, Super) is { } card && IsActive(player, card) ? RowOf(card)?.PowerMax ?? 0 : 0;

    /// <summary>Whether the great card, whose holder gets rewards without their videos, runs at a time.</summary>
    public static bool SparesVideos(Player player, long timeMs) => Find(player, Super) is { } card && card.ExpiredTimeMs > timeMs;

    /// <summary>The rows of the cards that run.</summary>
    public static IEnumerable<MonthCardTableData> ActiveRows(Player player) =>
        player.State<CardNotify>().Card.Where(card => IsActive(player, card)).Select(RowOf).OfType<MonthCardTableData>();

    private static Goods[] Take(CardProtocol card)
    {
        if (card.ReceiveReward || RowOf(card) is not { } row)
            return [];
        card.ReceiveReward = true;
        return Goods.Of(row.FreeGoods);
    }

    private static CardProtocol? Find(Player player, int type) => player.State<CardNotify>().Card.FirstOrDefault(card => card.CardTypeId == type);

    private static bool IsActive(Player player, CardProtocol card) => card.ExpiredTimeMs > player.Clock.NowMs;

    private static MonthCardTableData? RowOf(CardProtocol card) => TableDataSystem.GetSingleMonthCardTableData(card.CardTypeId * 1000);
}
