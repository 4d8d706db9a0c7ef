/*
 * Gives energy up to a limit, with one counter in ItemEnergyUpdateNotify for purchases and another
 * for videos; Buy and GainForVideo check and raise their own counter, then leave the amount and
 * the reply to Give.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Purchases;

/// <summary>Energy for diamonds and for videos, a few times a day. The client adds it to what it has as the icons land.</summary>
internal sealed class EnergyPurchases : Feature
{
    [Answers(GameProtocolNumber.CmdBuyEnergyReq)]
    public static Answer Buy(Player player)
    {
        var state = player.State<ItemEnergyUpdateNotify>();
        if (state.EnergyBuyCount >= TableDataSystem.GetConstant(Constant.EnergyPurchasesOfDay))
            return ErrorCode.EnergyBuyCountMax;
        // The limit is checked before the payment, so a player who has used up the purchases pays
        // no diamonds.
        if (!player.TryPay(out var shortage, ((int)Currency.Diamond, TableDataSystem.GetConstant(Constant.EnergyPrice))))
            return shortage;
        state.EnergyBuyCount++;
        return Give(player, Constant.EnergyForDiamonds);
    }

    [Answers(GameProtocolNumber.CmdGainEnergyByWatchVedioReq)]
    public static Answer GainForVideo(Player player)
    {
        var state = player.State<ItemEnergyUpdateNotify>();
        if (state.EnergyFreeCount >= TableDataSystem.GetConstant(Constant.EnergyVideosOfDay))
            return ErrorCode.EnergyAdCountMax;
        state.EnergyFreeCount++;
        return Give(player, Constant.EnergyForVideo);
    }

    private static Answer Give(Player player, Constant energy)
    {
        player.Gain(((int)Currency.ActionPoint, TableDataSystem.GetConstant(energy)));
        // The push of ActionPoint is left out, since a client that adds the energy itself would
        // otherwise be told of it twice.
        return new Answer(ErrorCode.NoError).WithoutPushOf((int)Currency.ActionPoint);
    }
}
