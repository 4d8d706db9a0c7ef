using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Events;
using Zelk.Server.Features.Stages;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Packs;

/// <summary>Packs of things that can be had so many times each, until their group begins anew.</summary>
internal sealed class GiftPacks : Feature
{
    private const int Newcomers = 4000;

    private static readonly Period day = new(1, static clock => clock.Today + 1);

    private static readonly Dictionary<int, Period> periods = new()
    {
        [1000] = day,
        [1001] = day,
        [2000] = new(7, static clock => clock.NextWeek),
        [3000] = new(28, static clock => clock.NextMonth),
        [6000] = day,
    };

    private enum PriceKind
    {
        Items = 1,
        Money = 2,
        Video = 3,
        Free = 4,
    }

    /// <param name="Days">How long it lasts, at least.</param>
    /// <param name="Next">The day with which the next one begins.</param>
    private sealed record Period(int Days, Func<GameClock, int> Next);

    // The client offers what it finds here, and nothing else.
    public override void Prepare(Player player)
    {
        var groups = player.State<GiftInfoListNotify>().GiftGroup;
        foreach (var team in TableDataSystem.GetAllGift_Gift().GroupBy(static row => row.Gift_Team))
        {
            var group = groups.FirstOrDefault(group => group.GiftGroupId == team.Key);
            if (group == null)
                groups.Add(group = new GiftGroupProtocol { GiftGroupId = team.Key, CloseTimeMs = EndOf(team.Key, player) });
            if (team.Key == Newcomers)
                group.CloseTimeMs = EndOf(Newcomers, player);
            foreach (var row in team)
                if (group.GiftInfo.All(gift => gift.GiftId != row.ID))
                    group.GiftInfo.Add(new GiftInfoProtocol { GiftId = row.ID });
        }
    }

    public override void BeginDay(Player player, bool isNewWeek)
    {
        foreach (var group in player.State<GiftInfoListNotify>().GiftGroup)
        {
            if (!periods.TryGetValue(group.GiftGroupId, out var period))
                continue;
            var (former, end) = (group.CloseTimeMs, EndOf(group.GiftGroupId, player));
            group.CloseTimeMs = end;
            // A clock that was set back begins a group anew as well: its end would lie too far away.
            if (!StoredTimes.IsSameEnd(former, end, period.Days))
                foreach (var gift in group.GiftInfo)
                    gift.BuyNum = 0;
            player.Push(new GiftInfoUpdateNotify { GiftGroup = group });
        }
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<GiftInfoListNotify>()];

    [Answers(GameProtocolNumber.CmdGiftBuyReq)]
    public static Answer Buy(Player player, GiftBuyReq request) =>
        TableDataSystem.GetSingleGift_Gift(request.GiftId) is not { } row ? ErrorCode.DayGiftNoConfig
        : row.Price_Type == (int)PriceKind.Money ? ErrorCode.BuyTypeError
        : Sell(player, row);

    /// <summary>Gives what costs real money. The game server lets nobody here unless it takes play money.</summary>
    [Answers(GameProtocolNumber.CmdRechargeReq)]
    public static Answer BuyForMoney(Player player, RechargeReq request) =>
        TableDataSystem.GetAllGift_Gift().FirstOrDefault(row => row.Price_Type == (int)PriceKind.Money && row.Gift_Recharge == request.RechargeId) is { } row
            ? Sell(player, row)
            : ErrorCode.DayGiftNoConfig;

    private static Answer Sell(Player player, Gift_Gift row)
    {
        var group = player.State<GiftInfoListNotify>().GiftGroup.First(group => group.GiftGroupId == row.Gift_Team);
        var gift = group.GiftInfo.First(gift => gift.GiftId == row.ID);
        if (gift.BuyNum >= row.Buy_Limit)
            return ErrorCode.DayGiftBuyMax;
        if (row.Gift_Team == Newcomers && player.Clock.NowMs >= group.CloseTimeMs)
            return ErrorCode.GiftTimeNotArriveCantBuy;
        if (!IsOffered(player, row))
            return ErrorCode.ConditionError;
        if (IsClosedByAnother(group, row))
            return ErrorCode.SameGroupRepeat;
        if (row.Price_Type == (int)PriceKind.Items && !player.TryPay(out var shortage, row.Price))
            return shortage;

        gift.BuyNum++;
        player.Push(new GiftInfoUpdateNotify { GiftGroup = group });
        player.GainAndShow(Goods.Of(row.GiftProps));
        player.Report(ConditionType.GiftPack1007, row.ID);
        return ErrorCode.NoError;
    }

    private static bool IsOffered(Player player, Gift_Gift row)
    {
        // Unlike everywhere else, the number is that of a stage.
        if (row.Unlock_Type == (int)ConditionType.PassNormalChapter1021)
            return StageFeature.IsReached(player, row.Unlock_Num.value);
        var rank = player.Profile.VipLevel;
        return TableDataSystem.GetAllVipTableData().All(level => (level.FreeGift != row.ID || level.Level == rank) && (level.PreGift != row.ID || level.Level <= rank));
    }

    // Who buys the whole group at once pays less, and nothing of it can be had alone then.
    private static bool IsClosedByAnother(GiftGroupProtocol group, Gift_Gift row) => group.GiftInfo.Any(other =>
        other.BuyNum > 0 && other.GiftId != row.ID && (row.Exclude != 0 || TableDataSystem.GetSingleGift_Gift(other.GiftId)?.Exclude is > 0));

    private static long EndOf(int group, Player player) =>
        periods.TryGetValue(group, out var period) ? player.Clock.BeginningOf(period.Next(player.Clock))
        : group == Newcomers ? FirstWeek.EndOf(player)
        : 0;
}
