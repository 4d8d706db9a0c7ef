using System.Globalization;

namespace GameFramework;

/// <summary>Says how likely the prizes of a box are.</summary>
internal static class DrawOdds
{
    private const int SureText = 1922021;

    /// <summary>The chance of each quality that can be drawn.</summary>
    public static IReadOnlyDictionary<int, string> ByQuality(IEnumerable<(int Quality, int Weight)> prizes)
    {
        var weights = prizes.GroupBy(static prize => prize.Quality, static prize => prize.Weight).ToDictionary(static group => group.Key, static group => group.Sum());
        var sum = Math.Max(weights.Values.Sum(), 1);
        return weights.ToDictionary(static entry => entry.Key, entry => string.Create(CultureInfo.InvariantCulture, $"{entry.Value * 100f / sum:0.#}%"));
    }

    /// <returns>What a drop list holds, with the quality of each thing.</returns>
    public static IEnumerable<(int Quality, int Weight)> QualitiesOf(int drop) => TableDataSystem.GetSingleDrop_NewDrop(drop) is not { } row ? []
        : row.Item.Zip(row.Weight, static (item, weight) => (PropsBasicData.GetOne(item)?.Quality ?? 1, weight));

    /// <returns>What a draw may bring, and what comes for sure after so many, each with how likely it is.</returns>
    public static string Explain(int drop, int sureDrop, int every) =>
        $"{UIHelper.GetRecruitRadioDesc(drop)}\n\n{TextSystem.Format(SureText, every)}\n{UIHelper.GetRecruitRadioDesc(sureDrop)}";

    /// <summary>The same for each prize, under a text.</summary>
    /// <param name="text">Explains the box.</param>
    /// <param name="prizes">What can be drawn now, with its weight.</param>
    public static string Explain(int text, IEnumerable<(int ID, int Count, int Weight)> prizes)
    {
        var all = prizes.OrderByDescending(static prize => prize.Weight).ToList();
        var sum = Math.Max(all.Sum(static prize => prize.Weight), 1);
        return TextSystem.GetText(text) + "\n\n" + string.Join('\n', all.Select((prize, i) =>
            $"{i + 1}.{UIHelper.DescribeChance(PropsBasicData.GetOne(prize.ID)?.Name, prize.Count, (float)prize.Weight / sum)}"));
    }
}
