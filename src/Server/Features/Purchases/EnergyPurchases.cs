using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Purchases;

/// <summary>Energy for diamonds and for videos, a few times a day. The client adds it to what it has as the icons land.</summary>
internal sealed class EnergyPurchases : Feature
{
    private const int EnergyForDiamonds = 4;
    private const int Diamonds = 5;
    private const int PurchasesOfDay = 6;
    private const int VideosOfDay = 7;
    private const int EnergyForVideo = 8;

    [Answers(GameProtocolNumber.CmdBuyEnergyReq)]
    public static Answer Buy(Player player)
    {
        var state = player.State<ItemEnergyUpdateNotify>();
        if (state.EnergyBuyCount >= TableDataSystem.GetConstant(PurchasesOfDay))
            return ErrorCode.EnergyBuyCountMax;
        if (!player.TryPay(out var shortage, ((int)Currency.Diamond, TableDataSystem.GetConstant(Diamonds))))
            return shortage;
        state.EnergyBuyCount++;
        return Give(player, EnergyForDiamonds);
    }

    [Answers(GameProtocolNumber.CmdGainEnergyByWatchVedioReq)]
    public static Answer GainForVideo(Player player)
    {
        var state = player.State<ItemEnergyUpdateNotify>();
        if (state.EnergyFreeCount >= TableDataSystem.GetConstant(VideosOfDay))
            return ErrorCode.EnergyAdCountMax;
        state.EnergyFreeCount++;
        return Give(player, EnergyForVideo);
    }

    private static Answer Give(Player player, int row)
    {
        player.Gain(((int)Currency.ActionPoint, TableDataSystem.GetConstant(row)));
        return new Answer(ErrorCode.NoError).WithoutPushOf((int)Currency.ActionPoint);
    }
}
