using System.Globalization;
using Zelk.Tables;

namespace Zelk.Night;

/// <summary>How many runs each chapter takes somebody who plays them one after the other.</summary>
internal static class CampaignTable
{
    public static void Print(int campaigns)
    {
        var notes = Enumerable.Range(1, campaigns).SelectMany(Campaign.Play).ToLookup(static note => note.Chapter);
        Console.WriteLine("| Chapter | Runs until it was won | Most | Talents by then | Points a run |\n| --- | --- | --- | --- | --- |");
        foreach (var chapter in TableDataSystem.GetAllMowChapterTableData())
        {
            var seen = notes[chapter.ID].ToList();
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"| {chapter.ID} | {seen.Average(static note => note.Runs):0.0} | {seen.Max(static note => note.Runs)} | {seen.Average(static note => note.Talents):0} | {seen.Average(static note => (double)note.Points / note.Runs):0} |"));
        }
    }
}
