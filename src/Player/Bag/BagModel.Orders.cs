/*
 * Keeps four sorted views of the shown entries: everything, stuff, pieces and equipment. Add and
 * Remove leave these lists unsorted, so Order must run after them and before listeners are told.
 * Two views are sorted into new lists, two in place by the comparisons.
 */
namespace GameFramework;

/// <summary>The lists that the bag's pages show, and their orders.</summary>
public static partial class BagModel
{
    private static readonly ItemType[] itemTypeOrderBy = [ItemType.Box, ItemType.SelectBox, ItemType.Equip, ItemType.Gem];

    private static readonly List<PropsEquipData> equipDataList = [];
    private static readonly List<PropsBagData> piecesDataList = [];
    private static List<PropsBagData> propsDataList = [];
    private static List<PropsBagData> stuffDataList = [];

    /// <summary>Everything shown. A change may bring a new list: read it again.</summary>
    public static IReadOnlyList<PropsBagData> PropsDataList => propsDataList;

    /// <summary>Best pieces first.</summary>
    public static IReadOnlyList<PropsEquipData> EquipDataList => equipDataList;

    /// <inheritdoc cref="PropsDataList"/>
    public static IReadOnlyList<PropsBagData> StuffDataList => stuffDataList;

    public static IReadOnlyList<PropsBagData> PiecesDataList => piecesDataList;

    public static void OrderPropDataList() => propsDataList = ByType(propsDataList);

    public static void OrderStuffDataList() => stuffDataList = ByType(stuffDataList);

    /// <summary>Boxes, then equipment, then the rest.</summary>
    public static int PropsSortCompare(PropsBagData a, PropsBagData b)
    {
        var byRank = RankOf(a).CompareTo(RankOf(b));
        if (byRank != 0) return byRank;
        return a.PropType == ItemType.Equip ? EquipSortCompare(a, b) : PropsNormalSortCompare(a, b);

        // Gems and boxes to choose from share rank 2 with the rest, unlike in ByType.
        static int RankOf(PropsBagData entry) => entry.PropType switch
        {
            ItemType.Box => 0,
            ItemType.Equip => 1,
            _ => 2,
        };
    }

    /// <summary>The best quality first, then slot by slot, the highest level first.</summary>
    public static int EquipSortCompare(PropsBagData a, PropsBagData b)
    {
        // Comparing b with a puts the higher first: quality 5 against 3 gives a negative result.
        // The ids settle ties, as List.Sort may reorder equals.
        var order = b.Quality.CompareTo(a.Quality);
        if (order == 0) order = a.Position.CompareTo(b.Position);
        if (order == 0) order = b.Level.CompareTo(a.Level);
        if (order == 0) order = a.id.CompareTo(b.id);
        return order == 0 ? a.instanceID.CompareTo(b.instanceID) : order;
    }

    public static int PropsNormalSortCompare(PropsBagData a, PropsBagData b)
    {
        var order = b.Quality.CompareTo(a.Quality);
        if (order == 0) order = b.Level.CompareTo(a.Level);
        return order == 0 ? a.id.CompareTo(b.id) : order;
    }

    private static void Order()
    {
        OrderPropDataList();
        OrderStuffDataList();
        equipDataList.Sort(EquipSortCompare);
        piecesDataList.Sort(PropsSortCompare);
    }

    /// <summary>
    /// A type missing from itemTypeOrderBy has index -1, which as uint is 4294967295 and sorts
    /// last. OrderBy is stable, so entries of equal type and quality keep their former order.
    /// </summary>
    private static List<PropsBagData> ByType(List<PropsBagData> list) =>
        [.. list.OrderBy(static entry => (uint)Array.IndexOf(itemTypeOrderBy, entry.PropType)).ThenByDescending(static entry => entry.Quality)];

    /// <summary>
    /// Null for a tab without a list of its own; equipment goes straight to equipDataList.
    /// </summary>
    private static List<PropsBagData>? TabOf(BagTabType tab) => tab switch
    {
        BagTabType.Stuff => stuffDataList,
        BagTabType.Pieces => piecesDataList,
        _ => null,
    };

    private static void ClearLists()
    {
        // A reader who kept one of these two lists still has its entries, while Clear below
        // empties the very list that readers hold.
        propsDataList = [];
        stuffDataList = [];
        equipDataList.Clear();
        piecesDataList.Clear();
    }
}
