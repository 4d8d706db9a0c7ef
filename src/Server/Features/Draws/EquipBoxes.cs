/*
 * Keeps for each chest in the table how often it was opened and when it was last opened for free,
 * in a state that is itself the message Greet sends. Prepare adds chests the player doesn't have
 * yet, and Open finds only those. Open settles the price first, then draws the prizes one by one,
 * and the count runs on across single, free and large openings.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Draws;

/// <summary>The chests of equipment. Every tenth opening brings something better for sure.</summary>
internal sealed class EquipBoxes : Feature
{
    private const int LargeDraw = 10;
    private const int SureEvery = 10;

    /// <summary>
    /// Requests carry these numbers in Type, so they can't be changed on the server alone.
    /// </summary>
    private enum Kind
    {
        Free = 0,
        Once = 1,
        Ten = 2,
    }

    public override void Prepare(Player player)
    {
        var boxes = player.State<OpenEquipBoxNotify>().EquipBoxes;
        foreach (var row in TableDataSystem.GetAllEquipBoxTableData())
            if (boxes.All(box => box.Id != row.ID))
                boxes.Add(new EquipBoxProtocol { Id = row.ID });
        // Open adds the waiting time to this moment, so one ahead of the clock would put off the
        // next free opening.
        foreach (var box in boxes)
            box.LastFreeOpenTimeMs = player.Clock.AtMostNow(box.LastFreeOpenTimeMs);
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<OpenEquipBoxNotify>()];

    [Answers(GameProtocolNumber.CmdOpenEquipBoxReq, ModuleName.EquipBox)]
    public static Answer Open(Player player, OpenEquipBoxReq request)
    {
        var box = player.State<OpenEquipBoxNotify>().EquipBoxes.FirstOrDefault(box => box.Id == request.Id);
        if (box == null || TableDataSystem.GetSingleEquipBoxTableData(request.Id) is not { } row)
            return ErrorCode.EquipBoxNotExsits;
        var draws = 1;
        switch ((Kind)request.Type)
        {
            // Time is in minutes: with 30, a chest opened at 12:00 is free again from 12:30. Once
            // that has passed, the guard fails and the next case applies.
            case Kind.Free when player.Clock.NowMs < box.LastFreeOpenTimeMs + (long)TimeSpan.FromMinutes(row.Time).TotalMilliseconds:
                return ErrorCode.EquipBoxFreeNotYetInTime;
            case Kind.Free:
                box.LastFreeOpenTimeMs = player.Clock.NowMs;
                break;
            case Kind.Once:
                // The item is tried first, then the other price, and only a lack of the latter is
                // reported.
                if (!player.TryPay(out _, row.CostItem) && !player.TryPay(out var shortage, row.Cost))
                    return shortage;
                break;
            case Kind.Ten:
                draws = LargeDraw;
                // All ten or none: with nine of the item, the whole opening is paid by Cost10.
                if (!player.TryPay(out _, (Goods)row.CostItem * LargeDraw) && !player.TryPay(out shortage, row.Cost10))
                    return shortage;
                break;
            default:
                return ErrorCode.RequestParamError;
        }

        var reply = new OpenEquipBoxResp { Id = row.ID, EquipBox = box };
        for (var i = 0; i < draws; i++)
        {
            // Counted before the check: from 7, a large draw runs through 8 to 17, so its third
            // prize, at 10, is the sure one. If Drop10 yields nothing, Drop1 is drawn instead.
            box.OpenCount++;
            var sure = box.OpenCount % SureEvery == 0 ? Drops.Draw(player, row.Drop10) : null;
            if ((sure ?? Drops.Draw(player, row.Drop1)) is not { } prize)
                return ErrorCode.BoxDropNotConfig;
            player.Gain(prize);
            reply.RewardItem.Add(prize.ToItem());
        }
        player.Report(ConditionType.OpenEquipBox1009, row.ID, draws);
        return Answer.With(reply);
    }
}
