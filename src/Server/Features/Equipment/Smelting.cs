/*
 * Turns pieces of equipment into a better one or into materials. Combine gathers batches, either
 * from the ids in the request or from all spare pieces, and swaps each batch for the object its
 * row names. Recycle melts the chosen pieces down, and PreviewRecycling shows the same yield
 * without touching anything. Requests that name pieces pass through RefusalOf first, and both ways
 * of using pieces up give back what Strengthening recorded as spent on them.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Equipment;

/// <summary>Makes a better piece out of several, or materials out of those that nobody needs. What was spent on a piece comes back.</summary>
internal sealed class Smelting : Feature
{
    private const int Everything = 1;

    [Answers(GameProtocolNumber.CmdEquipCombineReq, ModuleName.EquipCombine1007)]
    public static Answer Combine(Player player, EquipCombineReq request)
    {
        List<(PropsCombineTableData Row, ItemEquip[] Pieces)> batches = [];
        if (request.CombType == Everything)
        {
            // AddRange runs the lazy query to its end here, before RemovePieces changes the pack
            // it reads. Only full batches come out: with ComNum at 3, seven equal pieces make two
            // batches and one piece stays.
            batches.AddRange(Groups(player));
        }
        else
        {
            if (RefusalOf(player, request.Equips, out var pieces) is var refusal and not ErrorCode.NoError)
                return refusal;
            // The request must name exactly one batch. The first piece sets the row, and the
            // others must have its ComId, which a piece without a row does not.
            if (pieces.Count == 0 || RowOf(pieces[0]) is not { } row || pieces.Count != row.ComNum || pieces.Exists(piece => RowOf(piece)?.ComId != row.ComId))
                return ErrorCode.EquipCombineCountNotEnough;
            batches.Add((row, [.. pieces]));
        }
        if (batches.Count == 0)
            return ErrorCode.EquipCombineCountNotEnough;

        var returned = new List<Goods>();
        var made = new List<Goods>();
        foreach (var (row, pieces) in batches)
        {
            // Chosen pieces may have been strengthened, so their spendings are collected for the
            // player here. Batches from Groups hold only untouched pieces.
            returned.AddRange(pieces.SelectMany(piece => Strengthening.Spent(player, piece)));
            made.Add((row.ObjectId, row.ObjectNum));
            player.Report(ConditionType.EquipCombine1029, row.ObjectId);
        }
        // All batches go in one step after the loop has read what was spent on their pieces.
        player.RemovePieces(batches.SelectMany(static batch => batch.Pieces));
        player.GainAndShow([.. Goods.Together(made), .. Goods.Together(returned)]);
        return Answer.With(new EquipCombineResp { Target = { Goods.Together(made).Select(static goods => goods.ToItem()) } });
    }

    [Answers(GameProtocolNumber.CmdEquipResolveReq, ModuleName.EquipRecycle1009)]
    public static Answer Recycle(Player player, EquipResolveReq request)
    {
        if (RefusalOf(player, request.Id, out var pieces) is var refusal and not ErrorCode.NoError)
            return refusal;
        // The spread works the yield out in full while the pieces are still in the pack.
        player.GainAndShow([.. Yield(player, pieces)]);
        player.RemovePieces(pieces);
        return Answer.With(new EquipResolveResp { Id = { request.Id } });
    }

    [Answers(GameProtocolNumber.CmdEquipResolvePreviewReq, ModuleName.EquipRecycle1009)]
    public static Answer PreviewRecycling(Player player, EquipResolvePreviewReq request) =>
        RefusalOf(player, request.Id, out var pieces) is var refusal and not ErrorCode.NoError
            ? refusal
            : Answer.With(new EquipResolvePreviewResp { Item = { Yield(player, pieces).Select(static goods => goods.ToItem()) } });

    // Who combines everything at once means spare pieces, not one that something was spent on.
    private static IEnumerable<(PropsCombineTableData Row, ItemEquip[] Pieces)> Groups(Player player) =>
        from piece in player.State<PropsPack>().Equipments
        where !Wearing.IsWorn(piece) && Strengthening.IsUntouched(piece)
        group piece by piece.ItemId into kind
        let row = TableDataSystem.GetSinglePropsCombineTableData(kind.Key)
        where row != null
        from batch in kind.Chunk(row.ComNum)
        where batch.Length == row.ComNum
        select (row, batch);

    /// <summary>
    /// Gives NoError only when each id names a different piece the player has and none is worn. The
    /// ids go through a set, so a duplicate is refused: 7 and 7 find one piece for two ids. An
    /// empty request is refused too.
    /// </summary>
    private static ErrorCode RefusalOf(Player player, IReadOnlyCollection<long> ids, out List<ItemEquip> pieces)
    {
        var wanted = ids.ToHashSet();
        pieces = [.. player.State<PropsPack>().Equipments.Where(piece => wanted.Contains(piece.Id))];
        return ids.Count == 0 || pieces.Count != ids.Count ? ErrorCode.EquipNotGet
            : pieces.Exists(Wearing.IsWorn) ? ErrorCode.EquipCombineStateErrpr
            : ErrorCode.NoError;
    }

    /// <summary>
    /// What was spent comes back whole, dew included, unlike in a reset, because here the piece
    /// itself is given up. A piece without a resolve row yields just its spendings.
    /// </summary>
    private static IEnumerable<Goods> Yield(Player player, List<ItemEquip> pieces) => Goods.Together(pieces.SelectMany(piece =>
        Goods.Of(TableDataSystem.GetSingleEquip_Resolve(piece.ItemId)?.Resolve ?? [])
            .Concat(Strengthening.Spent(player, piece))));

    private static PropsCombineTableData? RowOf(ItemEquip piece) => TableDataSystem.GetSinglePropsCombineTableData(piece.ItemId);
}
