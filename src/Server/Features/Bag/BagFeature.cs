/*
 * Shows the client what the player carries, in two parts: Greet pushes the select boxes, and Open
 * answers a request for the bag with the other items, sorted by kind. Both read the counts in
 * ItemState and leave them as they are.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Items;
using Zelk.Server.Players;
using ItemType = Zelk.Tables.ItemType;

namespace Zelk.Server.Features.Bag;

/// <summary>All that a player carries, as the client's bag shows it.</summary>
internal sealed class BagFeature : Feature
{
    public override IEnumerable<IMessage> Greet(Player player)
    {
        var push = new SelectBoxNotify();
        // The message holds an int, so a larger count is shown as 2,147,483,647 instead of
        // wrapping round.
        foreach (var (item, count) in player.State<ItemState>().Items)
            if (Player.KindOf(item) == ItemType.SelectBox)
                push.SelectBoxes.Add(new SelectBoxProtocal { ItemId = item, ItemCount = (int)Math.Min(count, int.MaxValue) });
        yield return push;
    }

    [Answers(GameProtocolNumber.CmdPropsPackReq, IsAskedAnew = true)]
    public static Answer Open(Player player)
    {
        // Items are added to a copy, or each opening would pile them up in the player's own state.
        var bag = player.State<PropsPack>().Clone();
        foreach (var (item, count) in player.State<ItemState>().Items)
            switch (Player.KindOf(item))
            {
                // Currencies are no part of the pack, and select boxes go out with Greet.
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
}
