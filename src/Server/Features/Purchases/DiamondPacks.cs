/*
 * Sells diamond packs for the row's price: Buy finds the pack, takes the payment and, on the first
 * purchase, adds its ID to the player's DirectRechargeNotify, the same record that Greet returns.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Purchases;

/// <summary>Diamonds for star coins. The first purchase of each pack brings more.</summary>
internal sealed class DiamondPacks : Feature
{
    public override IEnumerable<IMessage> Greet(Player player) => [player.State<DirectRechargeNotify>()];

    [Answers(GameProtocolNumber.CmdDirectBuyReq)]
    public static Answer Buy(Player player, DirectBuyReq request)
    {
        if (TableDataSystem.GetSingleRecharge_Add(request.DirectId) is not { } row)
            return ErrorCode.NoConfig;
        if (!player.TryPay(out var shortage, row.Price))
            return shortage;
        var known = player.State<DirectRechargeNotify>().DirectRechargeFirstRecord;
        var isFirst = !known.Contains(row.ID);
        if (isFirst)
        {
            known.Add(row.ID);
            player.Push(player.State<DirectRechargeNotify>());
        }
        // A pack with Reward 60 and FirstAdd 60 gives 120 the first time and 60 after that.
        player.GainAndShow(((int)Currency.Diamond, row.Reward + (isFirst ? row.FirstAdd : 0)));
        return ErrorCode.NoError;
    }
}
