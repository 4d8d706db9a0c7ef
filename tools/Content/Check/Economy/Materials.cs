/*
 * Carries gold, honeydrops and scrolls as one value, so that pay and costs can be added and scaled
 * together. `Of` turns an item into such a value, and the operators return new ones.
 */
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>An amount of each thing that the player's strength is made of.</summary>
public readonly record struct Materials(double Gold, double Honeydrops, double Scrolls)
{
    private const int Honeydrop = 12;
    /// <summary>
    /// All ids from here to LastScroll count alike: two of 1001 and three of 1006 make 5 scrolls.
    /// </summary>
    private const int FirstScroll = 1001;
    private const int LastScroll = 1006;

    public IEnumerable<double> All => [Gold, Honeydrops, Scrolls];

    public static Materials operator +(Materials one, Materials other) =>
        new(one.Gold + other.Gold, one.Honeydrops + other.Honeydrops, one.Scrolls + other.Scrolls);

    public static Materials operator *(Materials one, double times) =>
        new(one.Gold * times, one.Honeydrops * times, one.Scrolls * times);

    /// <returns>Nothing for items that make nobody stronger by level.</returns>
    public static Materials Of(int item, double count) => item switch
    {
        (int)Currency.Gold => new(count, 0, 0),
        Honeydrop => new(0, count, 0),
        >= FirstScroll and <= LastScroll => new(0, 0, count),
        _ => default,
    };

    /// <summary>
    /// Starts from zero amounts, so an empty sequence gives zeros instead of throwing.
    /// </summary>
    public static Materials Sum(IEnumerable<Materials> all) => all.Aggregate(default(Materials), (sum, one) => sum + one);
}
