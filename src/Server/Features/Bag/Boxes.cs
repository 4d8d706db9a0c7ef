/*
 * Opens boxes in two ways: Open draws from a drop table once per box, and Choose gives what the
 * player picked from the box's list. Both check the request and the tables first, then take the
 * boxes with TryPay, and hand out goods only after that, so a request that fails a check costs
 * nothing.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;
using ItemType = Zelk.Tables.ItemType;

namespace Zelk.Server.Features.Bag;

/// <summary>Boxes from the bag: those that hold something by chance, and those that let the player choose.</summary>
internal sealed class Boxes : Feature
{
    /// <summary>
    /// Drop chances are in ten-thousandths: a Prob of 2,500 brings something in a quarter of the
    /// draws, and one of 10,000 or more needs no roll.
    /// </summary>
    private const int Certain = 10_000;

    [Answers(GameProtocolNumber.CmdOpenItemBoxReq)]
    public static Answer Open(Player player, OpenItemBoxReq request)
    {
        if (request.Count < 1)
            return ErrorCode.RequestParamError;
        // Select boxes are refused here, since they have to go through Choose.
        if (TableDataSystem.GetSingleProps_Props(request.ItemId) is not { ItemType: not ItemType.SelectBox, DropID: > 0 } box)
            return ErrorCode.BoxNotConfig;
        if (TableDataSystem.GetSingleDrop_NewDrop(box.DropID) is not { } drop)
            return ErrorCode.BoxDropNotConfig;
        if (!player.TryPay(out _, (request.ItemId, request.Count)))
            return ErrorCode.BoxNotGet;
        player.GainAndShow([.. Roll(player, drop, request.Count)]);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdSelectBoxOpenReq)]
    public static Answer Choose(Player player, SelectBoxOpenReq request)
    {
        if (TableDataSystem.GetSingleProps_Props(request.BoxId) is not { ItemType: ItemType.SelectBox, SelectedID: { } choices })
            return ErrorCode.BoxNotConfig;
        // The picks must add up to Count exactly: 3 boxes may be 2 of one choice and 1 of another.
        // Summing as long keeps big counts from overflowing.
        if (request.Count < 1 || request.SelectItems.Any(item => item.ItemCount < 1) || request.SelectItems.Sum(static item => (long)item.ItemCount) != request.Count)
            return ErrorCode.RequestParamError;
        // A pick that isn't on the box's list finds null, and one such pick refuses the whole
        // request before anything is paid.
        var chosen = request.SelectItems.Select(item => (Choice: Array.Find(choices, choice => choice.id == item.ItemId), item.ItemCount)).ToList();
        if (chosen.Exists(static item => item.Choice == null))
            return ErrorCode.RequestParamError;
        if (!player.TryPay(out _, (request.BoxId, request.Count)))
            return ErrorCode.BoxNotGet;
        // The value is the amount per box, at least 1: a value of 5 picked 3 times gives 15, a
        // value of 0 gives 3.
        player.GainAndShow([.. chosen.Select(static item => new Goods(item.Choice!.id, (long)Math.Max(item.Choice.value, 1) * item.ItemCount))]);
        return Answer.With(new SelectBoxOpenResp());
    }

    /// <returns>What so many draws bring, each kind once.</returns>
    public static IEnumerable<Goods> Roll(Player player, Drop_NewDrop drop, int times)
    {
        var rolled = new List<Goods>();
        for (var i = 0; i < times; i++)
        {
            // The chance is rolled anew each time, so several boxes may bring fewer gains than
            // boxes, or none.
            if (drop.Prob < Certain && player.Random.Next(Certain) >= drop.Prob)
                continue;
            var place = player.Draw(drop.Weight);
            rolled.Add((drop.Item[place], drop.Num[place]));
        }
        return Goods.Together(rolled);
    }
}
