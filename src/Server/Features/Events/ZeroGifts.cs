/*
 * Sells gifts during the first week and gives a return for each once its waiting time is over. Buy
 * adds an entry with the time of purchase to the player's state, and TakeBack finds that entry,
 * measures the time since and marks it. Entries are never removed, so each gift can be bought once
 * and returned once. Only buying needs the week to be open; the return may come later.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Events;

/// <summary>Gifts of the first seven days whose price comes back after a while.</summary>
internal sealed class ZeroGifts : Feature
{
    private static readonly long minuteMs = (long)TimeSpan.FromMinutes(1).TotalMilliseconds;

    public override void Prepare(Player player)
    {
        var state = player.State<ZeroGiftNotify>();
        state.StartTimeMs = FirstWeek.BeginningOf(player);
        // The wait in TakeBack counts from BuyTime, so a time ahead of the clock would put the
        // return off.
        foreach (var gift in state.ZeroGift)
            gift.BuyTime = player.Clock.AtMostNow(gift.BuyTime);
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<ZeroGiftNotify>()];

    [Answers(GameProtocolNumber.CmdZeroGiftBuyReq, ModuleName.ZeroGiftPack)]
    public static Answer Buy(Player player, ZeroGiftBuyReq request)
    {
        var state = player.State<ZeroGiftNotify>();
        if (TableDataSystem.GetSingleZero_Gift(request.Id) is not { } row)
            return ErrorCode.NoConfig;
        if (state.ZeroGift.Any(gift => gift.Id == row.ID))
            return ErrorCode.ZeroGiftHadBuy;
        if (!FirstWeek.IsOpen(player))
            return ErrorCode.ZeroGiftTimeOut;
        if (player.Profile.Level < row.Level)
            return ErrorCode.UserLvNotEnough;
        // Paying comes after every other check, because nothing may refuse the purchase once the
        // price is taken.
        if (!player.TryPay(out var shortage, row.Expend))
            return shortage;
        state.ZeroGift.Add(new ZeroGiftProtocol { Id = row.ID, IsBuy = true, BuyTime = player.Clock.NowMs });
        player.Push(state);
        player.GainAndShow(Goods.Of(row.Content));
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdZeroGiftBackReq, ModuleName.ZeroGiftPack)]
    public static Answer TakeBack(Player player, ZeroGiftBackReq request)
    {
        var state = player.State<ZeroGiftNotify>();
        if (state.ZeroGift.FirstOrDefault(gift => gift.Id == request.Id) is not { } gift || TableDataSystem.GetSingleZero_Gift(request.Id) is not { } row)
            return ErrorCode.ZeroGiftNotBuy;
        if (gift.IsBack)
            return ErrorCode.ZeroGiftHadBack;
        // The table gives the wait in minutes: a Time of 1440 makes 86,400,000 ms, so the return
        // opens exactly 24 hours after the purchase.
        if (player.Clock.NowMs < gift.BuyTime + row.Time * minuteMs)
            return ErrorCode.BackTimeNotArrive;
        // Marked before the return is given, so that a repeated request ends at the check above.
        gift.IsBack = true;
        player.Push(state);
        player.GainAndShow(row.Return);
        return ErrorCode.NoError;
    }
}
