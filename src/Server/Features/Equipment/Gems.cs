/*
 * Puts gems into sockets and takes them out again. The sockets of all slots lie in one flat list,
 * InlayGems, where an ItemId of 0 marks an empty one. Change checks the request, moves the gem
 * between the pack and the list, and then has Halos work out the levels that its reply carries.
 * FreeGems remembers gems that were taken out, so that putting one back is reported as a
 * repetition. Halos uses IsSoulSocket and LevelOf for its own sum.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;
using ItemType = Zelk.Tables.ItemType;

namespace Zelk.Server.Features.Equipment;

/// <summary>Gems in the sockets of a slot, whatever piece is worn there.</summary>
internal sealed class Gems : Feature
{
    private const int Inlay = 1;
    private const int Remove = 2;

    // The constants that name the slots for gems of each kind follow each other.
    private const int Kinds = 3;
    private const int SoulKind = 4;

    [Answers(GameProtocolNumber.CmdInlayGemReq, ModuleName.EquipStone)]
    public static Answer Change(Player player, InlayGemReq request)
    {
        var sockets = player.State<PropsPack>().InlayGems;
        // EquipPos counts from 1 and GemPos from 0, so only the first is shifted.
        var (slot, socketOfSlot) = ((int)request.EquipPos - 1, (int)request.GemPos);
        if (slot < 0 || slot >= sockets.Count / Wearing.SocketsOfSlot || socketOfSlot is < 0 or >= Wearing.SocketsOfSlot)
            return ErrorCode.RequestParamError;

        // If a slot had 5 sockets, EquipPos 2 with GemPos 1 would give 1 * 5 + 1 = 6.
        var place = slot * Wearing.SocketsOfSlot + socketOfSlot;
        var socket = sockets[place];
        // The cases are tried from top to bottom, and the one with TryPay takes the gem as it is
        // tested. It must stay below the tests for a used socket and a fitting gem, or a refusal
        // would cost the player a gem.
        switch (request.OptType)
        {
            case Inlay when socket.ItemId != 0:
                return ErrorCode.CurPosiHadUse;
            case Inlay when !Fits(request):
                return ErrorCode.StonePosiNotfitType;
            case Inlay when !player.TryPay(out _, (request.Id, 1)):
                return ErrorCode.StoneNotEnough;
            case Inlay:
                sockets[place] = new ItemGem { Id = request.Id, ItemId = request.Id, Count = 1 };
                var free = player.State<EquipmentState>().FreeGems;
                // Taking a gem out raises its count in FreeGems and putting one in lowers it, so
                // with one removed, the next inlay of that id is a repetition and the one after it
                // is new.
                var isAgain = free.GetValueOrDefault(request.Id) > 0;
                if (isAgain)
                    free[request.Id]--;
                player.Report(ConditionType.GemSetCount1065, request.Id, isAgain: isAgain);
                // Gems in soul sockets count here, unlike in the sum that Halos uses.
                player.Report(ConditionType.GemSetTotalLevel1071, amount: sockets.Sum(LevelOf));
                break;
            case Remove when socket.ItemId == 0:
                return ErrorCode.CurPosiNoUse;
            case Remove:
                player.Gain((socket.ItemId, 1));
                var left = player.State<EquipmentState>().FreeGems;
                left[socket.ItemId] = left.GetValueOrDefault(socket.ItemId) + 1;
                sockets[place] = new ItemGem();
                break;
            default:
                return ErrorCode.RequestParamError;
        }
        Halos.Refresh(player);
        return Answer.With(new InlayGemResp
        {
            Gem = sockets[place],
            OptType = request.OptType,
            InlayGemHaloLevel = player.State<PropsPack>().InlayGemHaloLevel,
        });
    }

    public static bool IsSoulSocket(int place) => place % Wearing.SocketsOfSlot == (int)GemPosition.GemSoul;

    public static int LevelOf(ItemGem gem) => TableDataSystem.GetSingleProps_Props(gem.ItemId)?.Level ?? 0;

    private static bool Fits(InlayGemReq request)
    {
        if (TableDataSystem.GetSingleProps_Props(request.Id) is not { ItemType: ItemType.Gem } gem)
            return false;
        if (request.GemPos == GemPosition.GemSoul)
            return gem.ItemSubtype == SoulKind && (int)gem.EquipType == (int)request.EquipPos;
        // Subtype 1 reads the constant AttackGemSlots itself, 2 and 3 the two after it. The range
        // test below keeps other subtypes from matching whatever constant their number happens to
        // hit.
        var slots = TableDataSystem.GetConstantRow(Constant.AttackGemSlots + gem.ItemSubtype - 1)?.IntArray ?? [];
        return gem.ItemSubtype is >= 1 and <= Kinds && slots.Contains((int)request.EquipPos);
    }
}
