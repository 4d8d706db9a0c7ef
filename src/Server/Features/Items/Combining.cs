/*
 * Turns a number of one stacked item into another by a table row, paying the ingredients before
 * the product is granted.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;
using ItemType = Zelk.Tables.ItemType;

namespace Zelk.Server.Features.Items;

/// <summary>Several stacked items of a kind make a better one.</summary>
internal sealed class Combining : Feature
{
    [Answers(GameProtocolNumber.CmdPropsCombineReq, ModuleName.PropsCombine1010)]
    public static Answer Combine(Player player, PropsCombineReq request)
    {
        // A count below 1 would make the price zero or negative. Equipment is turned away as an
        // ingredient.
        if (request.Count < 1 || TableDataSystem.GetSinglePropsCombineTableData(request.ItemId) is not { } row || Player.KindOf(row.ComId) == ItemType.Equip)
            return ErrorCode.RequestParamError;
        // Widened to long before multiplying: 3 pieces times 1,000,000,000 would overflow an int.
        if (!player.TryPay(out var shortage, (row.ComId, (long)row.ComNum * request.Count)))
            return shortage;
        var made = new Goods(row.ObjectId, (long)row.ObjectNum * request.Count);
        player.GainAndShow(made);
        // Reports how often the recipe was made, not how many gems came out.
        if (Player.KindOf(row.ObjectId) == ItemType.Gem)
            player.Report(ConditionType.GemCombineCount1066, row.ObjectId, request.Count);
        return Answer.With(new PropsCombineResp { Target = { made.ToItem() } });
    }
}
