using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;
using EquipType = Zelk.Tables.EquipType;
using ItemType = Zelk.Tables.ItemType;

namespace Zelk.Server.Features.Equipment;

/// <summary>The bag, and the equipment worn out of it.</summary>
internal sealed class Wearing : Feature
{
    public const int SocketsOfSlot = 6;

    public override void Prepare(Player player)
    {
        var equipment = player.State.Equipment ??= new PropsPack();
        var sockets = SocketsOfSlot * (int)EquipType.PetRight;
        while (equipment.InlayGems.Count < sockets)
            equipment.InlayGems.Add(new ItemGem());
    }

    public override IEnumerable<IMessage> Greet(Player player)
    {
        var push = new SelectBoxNotify();
        foreach (var (item, count) in player.State.Items)
            if (Player.KindOf(item) == ItemType.SelectBox)
                push.SelectBoxes.Add(new SelectBoxProtocal { ItemId = item, ItemCount = (int)Math.Min(count, int.MaxValue) });
        yield return push;
    }

    [Answers(GameProtocolNumber.CmdPropsPackReq)]
    public static Answer OpenBag(Player player)
    {
        var bag = player.State.Equipment.Clone();
        foreach (var (item, count) in player.State.Items)
            switch (Player.KindOf(item))
            {
                case ItemType.Currency or ItemType.SelectBox:
                    break;
                case ItemType.Gem:
                    bag.Gems.Add(new ItemGem { Id = item, ItemId = item, Count = count });
                    break;
                case ItemType.Box:
                    bag.Boxes.Add(new ItemBox { Id = item, ItemId = item, Count = count });
                    break;
                default:
                    bag.Stuffs.Add(new ItemStuff { Id = item, ItemId = item, Count = count });
                    break;
            }
        return Answer.With(new PropsPackResp { Pack = bag });
    }

    [Answers(GameProtocolNumber.CmdWearEquipReq)]
    public static Answer Wear(Player player, WearEquipReq request)
    {
        if (player.FindPiece(request.Id) is not { } piece)
            return ErrorCode.WearEquipNotExsits;
        if (!request.Wear || IsWorn(piece))
            return ErrorCode.WearEquipStateErrpr;
        PutOn(player, piece);
        var halos = player.State.Equipment;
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
        foreach (var worn in Worn(player))
            if (Row(worn).EquipType == slot)
                worn.State = (int)EquipStatus.StatusPack;
        piece.State = (int)EquipStatus.StatusWear;

        player.State.Equipment.EquipmentWorn.Clear();
        player.State.Equipment.EquipmentWorn.AddRange(Worn(player).Select(worn => worn.Id));
        Halos.Refresh(player);
    }

    public static bool IsWorn(ItemEquip piece) => piece.State == (int)EquipStatus.StatusWear;

    public static IEnumerable<ItemEquip> Worn(Player player) => player.State.Equipment.Equipments.Where(IsWorn);

    public static Props_Props Row(ItemEquip piece) => TableDataSystem.GetSingleProps_Props(piece.ItemId)!;
}
