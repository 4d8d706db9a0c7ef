using Com.Zelk.Protocol;

namespace Zelk.Server.Players;

/// <summary>An amount of an item or a currency, whatever form the table gives it in.</summary>
internal readonly record struct Goods(int Item, long Count)
{
    public static implicit operator Goods(IDCount entry) => new(entry.id, entry.count);

    public static implicit operator Goods(IDIntValue entry) => new(entry.id, entry.value);

    public static implicit operator Goods((int Item, long Count) entry) => new(entry.Item, entry.Count);

    public static Goods operator *(Goods goods, long times) => goods with { Count = goods.Count * times };

    /// <summary>All that a row lists.</summary>
    public static Goods[] Of(IEnumerable<IDCount> list) => [.. list.Select(static entry => (Goods)entry)];

    /// <inheritdoc cref="Of(IEnumerable{IDCount})"/>
    public static Goods[] Of(IEnumerable<IDIntValue> list) => [.. list.Select(static entry => (Goods)entry)];

    /// <summary>The same, but each item once.</summary>
    public static Goods[] Together(IEnumerable<Goods> all) =>
        [.. all.GroupBy(static goods => goods.Item, static (item, parts) => new Goods(item, parts.Sum(static goods => goods.Count)))];

    /// <summary>As clients hear of it.</summary>
    public ItemProtocol ToItem() => new() { ItemId = Item, ItemCount = Count };
}
