/*
 * Plays the campaigns, groups their notes by chapter and prints a Markdown table with a line for
 * each chapter. The last columns split the mean number of runs by weapon.
 */
using System.Globalization;
using Zelk.Tables;

namespace Zelk.Night;

/// <summary>How many runs each chapter takes somebody who plays them one after the other, with each of the weapons in turn.</summary>
internal static class CampaignTable
{
    public static void Print(int campaigns)
    {
        // Campaign.Play is lazy, and ToLookup runs it to the end here, one campaign after the
        // other. This matters because they share the game's static state.
        var notes = Enumerable.Range(1, campaigns).SelectMany(Campaign.Play).ToLookup(static note => note.Chapter);
        Row("Chapter", "Runs until it was won", "Most", "Talents by then", "Points a run", Campaign.Arms.Select(static weapon => $"{weapon}"));
        Row("---", "---", "---", "---", "---", Campaign.Arms.Select(static _ => "---"));
        foreach (var chapter in TableDataSystem.GetAllMowChapterTableData())
        {
            var seen = notes[chapter.ID].ToList();
            // Max needs at least one note, so campaigns must be above 0. Points a run is the mean
            // of each campaign's own quotient: 100 points in 1 run and 120 in 4 give 65, not 44.
            Row($"{chapter.ID}", Mean(seen, "0.0", static note => note.Runs), $"{seen.Max(static note => note.Runs)}",
                Mean(seen, "0", static note => note.Talents), Mean(seen, "0", static note => (double)note.Points / note.Runs),
                Campaign.Arms.Select(weapon => Mean(seen.Where(note => note.Weapon == weapon), "0.0", static note => note.Runs)));
        }
    }

    /// <summary>
    /// Without notes the mean is 0, as for a weapon whose turn never came in a few campaigns.
    /// </summary>
    private static string Mean(IEnumerable<Note> notes, string format, Func<Note, double> value) =>
        notes.Select(value).DefaultIfEmpty().Average().ToString(format, CultureInfo.InvariantCulture);

    private static void Row(string chapter, string runs, string most, string talents, string points, IEnumerable<string> weapons) =>
        Console.WriteLine($"| {string.Join(" | ", [chapter, runs, most, talents, points, .. weapons])} |");
}
