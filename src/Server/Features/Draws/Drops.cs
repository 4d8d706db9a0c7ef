using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Draws;

/// <summary>Draws from the lists of what boxes give.</summary>
internal static class Drops
{
    /// <returns>One entry, each as likely as the odds on the screens say; none for a list that doesn't exist.</returns>
    public static Goods? Draw(Player player, int drop)
    {
        if (TableDataSystem.GetSingleDrop_NewDrop(drop) is not { Item.Length: > 0 } row)
            return null;
        var place = player.Draw(row.Weight);
        return (row.Item[place], row.Num[place]);
    }
}
