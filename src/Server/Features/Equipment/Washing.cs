/*
 * Rolls extra attributes for a piece against payment. A piece holds two lists: WashRefineAddAttr
 * is in effect, and NewWashRefineAddAttr waits for a decision. Wash fills the first if it is empty
 * and otherwise the second, and Accept moves the waiting list over. PowerOf values the list in
 * effect, from which Halos derives the wash level. A waiting roll thus exists only beside one in
 * effect, so Strengthening can tell an unwashed piece by the first list alone.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;
using EquipType = Zelk.Tables.EquipType;

namespace Zelk.Server.Features.Equipment;

/// <summary>Rolls the extra attributes of a piece. Later rolls wait until the player accepts them.</summary>
internal sealed class Washing : Feature
{
    /// <summary>The item that washes.</summary>
    public const int DawnDew = 14;

    private const int AttributesOfPiece = 3;

    [Answers(GameProtocolNumber.CmdEquipWashReq, ModuleName.EquipWash)]
    public static Answer Wash(Player player, EquipWashReq request)
    {
        if (player.FindPiece(request.Id) is not { } piece)
            return ErrorCode.EquipNotGet;
        var row = Wearing.Row(piece);
        var choices = TableDataSystem.GetAllEquip_Wash().Where(wash => IsFor(wash, row.Quality, row.EquipType)).ToList();
        // The prices are kept by quality; a quality without an entry cannot be washed, and this is
        // settled before anything is paid.
        var price = TableDataSystem.GetConstantRow(Constant.WashingPrices)?.IDTripleValue?.FirstOrDefault(entry => entry.id == row.Quality);
        if (choices.Count == 0 || price == null)
            return ErrorCode.EquipQualityNotEnough;
        if (!Strengthening.TryPayFor(player, piece, out var shortage, price.value))
            return shortage;

        var isFirst = piece.WashRefineAddAttr.Count == 0;
        // Both names point to a list inside the piece, so clearing and filling it changes the
        // piece directly. A waiting roll that was not accepted is lost with the next wash.
        var rolled = isFirst ? piece.WashRefineAddAttr : piece.NewWashRefineAddAttr;
        rolled.Clear();
        // Each row drawn leaves the choices, so it cannot come up twice, and the remaining weights
        // decide the next draw. With only two fitting rows the piece gets two attributes.
        while (rolled.Count < AttributesOfPiece && choices.Count > 0)
        {
            var choice = choices[player.Draw(choices.Select(wash => wash.Weight))];
            choices.Remove(choice);
            // Two draws make a value: first a band by its weight, then a number within the band.
            // The 1 added below lets the band's max itself be rolled.
            var band = choice.Random[player.Draw(choice.Random.Select(band => band.weight))].range;
            rolled.Add(new ItemAttribute { Id = choice.Type, Val = player.Random.Next((int)band.min, (int)band.max + 1) });
        }
        Halos.Refresh(player);
        Strengthening.Report(player, piece, ConditionType.EquipWashCount1069);
        return Answer.With(new EquipWashResp
        {
            Id = piece.Id,
            CurWashAttrs = { piece.WashRefineAddAttr },
            NewWashAttrs = { piece.NewWashRefineAddAttr },
            WashEquipLevel = player.State<PropsPack>().WashRefineHaloLevel,
        });
    }

    [Answers(GameProtocolNumber.CmdEquipWashReplaceReq, ModuleName.EquipWash)]
    public static Answer Accept(Player player, EquipWashReplaceReq request)
    {
        if (player.FindPiece(request.Id) is not { } piece)
            return ErrorCode.EquipNotGet;
        if (piece.NewWashRefineAddAttr.Count == 0)
            return ErrorCode.EquipNoWashAttr;
        piece.WashRefineAddAttr.Clear();
        // Copied before the waiting list is cleared, which would otherwise leave nothing to take
        // over.
        piece.WashRefineAddAttr.AddRange(piece.NewWashRefineAddAttr);
        piece.NewWashRefineAddAttr.Clear();
        Halos.Refresh(player);
        return Answer.With(new EquipWashReplaceResp { Id = piece.Id, WashEquipLevel = player.State<PropsPack>().WashRefineHaloLevel });
    }

    /// <summary>The battle power of a piece's washed attributes.</summary>
    public static long PowerOf(ItemEquip piece)
    {
        var row = Wearing.Row(piece);
        var washes = TableDataSystem.GetAllEquip_Wash().Where(wash => IsFor(wash, row.Quality, row.EquipType)).ToList();
        // A roll stores just type and value, so its row is found again by type among those for
        // this quality and slot. One without a row, or without attribute data, adds 0.
        return piece.WashRefineAddAttr.Sum(rolled => washes.Find(wash => wash.Type == rolled.Id) is { } wash
            ? new EquipWashGameData(wash, rolled.Val).AttributeData?.BattlePower ?? 0
            : 0);
    }

    private static bool IsFor(Equip_Wash wash, int quality, EquipType slot) => wash.Quality == quality && wash.Position == (int)slot;
}
