/*
 * Joins a shop item from the server with its table row into one offer. The server gives the id and
 * the status, the row all the rest.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>An offer of either shop: what the server says of it, and what its row says.</summary>
internal sealed record ShopOffer(int ID, bool IsBought, ShopOffer.Kind Type, int ProductId, int ProductNum, int PriceType, int Price, string? Discount)
{
    public enum Kind
    {
        Free = 1,
        Video = 2,
        Priced = 3,
    }

    /// <summary>
    /// Null when the table has no row for the id, so callers must handle that. Status 1 alone
    /// counts as bought.
    /// </summary>
    public static ShopOffer? OfDay(ShopItem item) => TableDataSystem.GetSingleShopPickTableData(item.Id) is not { } row ? null
        : new(row.ID, item.Status == 1, (Kind)row.ShopType, row.ProductId, row.ProductNum, row.PriceType, row.Price, row.Discount);

    public static ShopOffer? OfWar(ShopItem item) => TableDataSystem.GetSingleShopWarTableData(item.Id) is not { } row ? null
        : new(row.ID, item.Status == 1, (Kind)row.ShopType, row.ProductId, row.ProductNum, row.PriceType, row.Price, row.Discount);
}
