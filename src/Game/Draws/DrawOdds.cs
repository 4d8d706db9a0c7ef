using System.Globalization;

namespace GameFramework;

/// <summary>Says how likely each prize of a box is, as the hero and equipment boxes do.</summary>
internal static class DrawOdds
{
    /// <param name="text">Explains the box.</param>
    /// <param name="prizes">What can be drawn now, with its weight.</param>
    public static string Explain(int text, IEnumerable<(int ID, int Count, int Weight)> prizes)
    {
        var all = prizes.OrderByDescending(static prize => prize.Weight).ToList();
        var sum = Math.Max(all.Sum(static prize => prize.Weight), 1);
        return TextSystem.GetText(text) + "\n\n" + string.Join('\n', all.Select((prize, i) => string.Create(CultureInfo.InvariantCulture,
            $"{i + 1}.{PropsBasicData.GetOne(prize.ID)?.Name}x{prize.Count}: {prize.Weight * 100f / sum:F2}%")));
    }
}
