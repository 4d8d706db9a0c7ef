using Com.Zelk.Protocol;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Items;

/// <summary>Things that players give each other.</summary>
internal sealed class Gifts : Feature
{
    /// <summary>Gives things to another player; the giver pays for them beforehand, or not at all.</summary>
    /// <returns>False when there is no such player.</returns>
    public static bool Send(Player player, long toRoleId, params ReadOnlySpan<Goods> all)
    {
        var gift = new Gift();
        foreach (var (item, count) in all)
            gift.Items.Add(new ItemProtocol { ItemId = item, ItemCount = count });
        return player.SendParcel(toRoleId, gift);
    }

    [Receives]
    public static void Unpack(Player player, Gift gift) =>
        player.GainAndShow([.. gift.Items.Select(item => new Goods(item.ItemId, item.ItemCount))]);
}
