/*
 * Keeps which pieces a player wears, as a State on each piece and as the list of ids in
 * EquipmentWorn, which is rebuilt from those states. Prepare at login and Wear on request both end
 * in PutOn, which empties the slot, marks the new piece, rebuilds the list, and only then
 * refreshes the halos and reports the new totals. Worn filters the player's pieces anew at each
 * call, so it shows a change of State at once.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;
using EquipType = Zelk.Tables.EquipType;
using ItemType = Zelk.Tables.ItemType;

namespace Zelk.Server.Features.Equipment;

/// <summary>The equipment that a player wears, one piece a slot.</summary>
internal sealed class Wearing : Feature
{
    public const int SocketsOfSlot = 6;

    public override void Prepare(Player player)
    {
        // Gem sockets are topped up and never cut, so gems already set keep their places in the
        // list. The number behind PetRight serves as the count of slots: were it 8, the list would
        // grow to 48 entries.
        var equipment = player.State<PropsPack>();
        var sockets = SocketsOfSlot * (int)EquipType.PetRight;
        while (equipment.InlayGems.Count < sockets)
            equipment.InlayGems.Add(new ItemGem());
        // Who has lost the bag to damage could never fight again. A new role has no name yet, and is given its weapon later.
        if (player.Profile is { Name.Length: > 0 } && !Worn(player).Any(IsWeapon))
            PutOn(player, equipment.Equipments.FirstOrDefault(IsWeapon) ?? player.AddPiece(TableDataSystem.GetAllProps_Props().First(IsWeapon).ID));
    }

    [Answers(GameProtocolNumber.CmdWearEquipReq)]
    public static Answer Wear(Player player, WearEquipReq request)
    {
        if (player.FindPiece(request.Id) is not { } piece)
            return ErrorCode.WearEquipNotExsits;
        // A piece leaves its slot only when another takes it, so a request to take one off is
        // refused just like one for a piece already worn.
        if (!request.Wear || IsWorn(piece))
            return ErrorCode.WearEquipStateErrpr;
        PutOn(player, piece);
        // Read after PutOn, because the halos are refreshed in there and the client is to get the
        // new levels.
        var halos = player.State<PropsPack>();
        return Answer.With(new WearEquipResp
        {
            Wear = true,
            BreakHaloLevel = halos.BreakHalolevel,
            ForgeHaloLevel = halos.ForgeHaloLevel,
            WashRefineHaloLevel = halos.WashRefineHaloLevel,
            InlayGemHaloLevel = halos.InlayGemHaloLevel,
        });
    }

    /// <summary>Wears a piece in place of the one in its slot.</summary>
    public static void PutOn(Player player, ItemEquip piece)
    {
        var slot = Row(piece).EquipType;
        // Every worn piece of the slot goes back to the bag, so a slot that held two by mistake
        // ends with one. This must come before the new piece is marked, or the loop would take
        // that off as well.
        foreach (var worn in Worn(player))
            if (Row(worn).EquipType == slot)
                worn.State = (int)EquipStatus.StatusPack;
        piece.State = (int)EquipStatus.StatusWear;

        // Clearing first loses nothing, since Worn reads the pieces and not this list.
        player.State<PropsPack>().EquipmentWorn.Clear();
        player.State<PropsPack>().EquipmentWorn.AddRange(Worn(player).Select(worn => worn.Id));
        Halos.Refresh(player);
        ReportHeights(player);
    }

    public static void ReportHeights(Player player)
    {
        // Both amounts are totals over all that is worn, not what this change added: pieces of
        // level 3 and 5 report 2 and 8.
        player.Report(ConditionType.EquipWarn1032, amount: Worn(player).Count());
        player.Report(ConditionType.EquipLvTotalNum1037, amount: Worn(player).Sum(piece => piece.Level));
    }

    public static bool IsWorn(ItemEquip piece) => piece.State == (int)EquipStatus.StatusWear;

    // What no table knows any more is nothing that anybody could wear.
    public static IEnumerable<ItemEquip> Worn(Player player) =>
        player.State<PropsPack>().Equipments.Where(static piece => IsWorn(piece) && Row(piece) != null);

    /// <summary>
    /// Gives null for an item that the table lacks, whatever the return type says. Worn and
    /// IsWeapon test for that.
    /// </summary>
    public static Props_Props Row(ItemEquip piece) => TableDataSystem.GetSingleProps_Props(piece.ItemId)!;

    private static bool IsWeapon(ItemEquip piece) => IsWeapon(Row(piece));

    private static bool IsWeapon(Props_Props row) => row is { ItemType: ItemType.Equip, EquipType: EquipType.Weapon };
}
