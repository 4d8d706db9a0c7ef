namespace Zelk.Server.Players;

/// <summary>An amount of an item or a currency, whatever form the table gives it in.</summary>
internal readonly record struct Goods(int Item, long Count)
{
    public static implicit operator Goods(IDCount entry) => new(entry.id, entry.count);

    public static implicit operator Goods(IDIntValue entry) => new(entry.id, entry.value);

    public static implicit operator Goods((int Item, long Count) entry) => new(entry.Item, entry.Count);

    public static Goods operator *(Goods goods, long times) => goods with { Count = goods.Count * times };
}
