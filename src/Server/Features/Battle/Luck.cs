using Zelk.Tables;

namespace Zelk.Server.Features.Battle;

/// <summary>How much of an item something drops.</summary>
/// <param name="Mean">In the long run.</param>
/// <param name="Variance">Around the mean.</param>
/// <param name="Most">At once.</param>
internal readonly record struct Luck(double Mean, double Variance, double Most)
{
    private const double Certain = 10_000;

    // So wide that hardly any honest battle ever brings more.
    private const int Deviations = 6;
    private const int Windfalls = 3;

    public static Luck operator +(Luck one, Luck other) =>
        new(one.Mean + other.Mean, one.Variance + other.Variance, one.Most + other.Most);

    public static Luck operator *(Luck luck, double factor) => new(luck.Mean * factor, luck.Variance * factor * factor, luck.Most * factor);

    /// <param name="item">Whose amount counts.</param>
    /// <param name="drop">The row from which one entry is drawn, if any.</param>
    public static Luck Of(int item, Drop_NewDrop drop)
    {
        var (mean, square, most) = (0.0, 0.0, 0);
        var chance = Math.Clamp(drop.Prob / Certain, 0, 1) / Math.Max(drop.Weight.Sum(), 1);
        foreach (var ((id, count), weight) in drop.Item.Zip(drop.Num).Zip(drop.Weight))
            if (id == item)
                (mean, square, most) = (mean + chance * weight * count, square + chance * weight * count * count, Math.Max(most, count));
        return new(mean, Math.Max(square - mean * mean, 0), most);
    }

    /// <summary>What all of them together can bring.</summary>
    public static long MostOf(IReadOnlyCollection<Luck> all) =>
        SumOf(all).Limit(all.Select(static luck => luck.Most).DefaultIfEmpty().Max());

    public static Luck SumOf(IEnumerable<Luck> all) => all.Aggregate(default(Luck), static (sum, luck) => sum + luck);

    /// <param name="windfall">The most that one of all who are in this sum brings at once.</param>
    public long Limit(double windfall) =>
        (long)Math.Ceiling(Math.Min(Most, Mean + Deviations * Math.Sqrt(Variance) + Windfalls * windfall));
}
