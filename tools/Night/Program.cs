using System.Globalization;
using GameFramework;
using Zelk.Assets;
using Zelk.Night;
using Zelk.Tables;

// Plays the chapters of the endless night one after the other, several times over, and tells how many runs each of them took.
if (!int.TryParse(args.FirstOrDefault() ?? "6", NumberStyles.None, CultureInfo.InvariantCulture, out var campaigns) || campaigns == 0)
{
    Console.WriteLine("Say how many campaigns to play.");
    return 2;
}
Debug.ConsoleSink = static (_, _) => { };
TableDataSystem.Event_OnLoadOneTableData += static name => BuiltInAssets.Load<TextAsset>("tables/" + name)?.Text;
AssetSystem.Initialize();

var chapters = TableDataSystem.GetAllMowChapterTableData();
var notes = Enumerable.Range(1, campaigns).SelectMany(Campaign.Play).ToLookup(static note => note.Chapter);
Console.WriteLine("| Chapter | Runs until it was won | Most | Talents by then | Points a run |\n| --- | --- | --- | --- | --- |");
foreach (var chapter in chapters)
{
    var seen = notes[chapter.ID].ToList();
    Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
        $"| {chapter.ID} | {seen.Average(static note => note.Runs):0.0} | {seen.Max(static note => note.Runs)} | {seen.Average(static note => note.Talents):0} | {seen.Average(static note => (double)note.Points / note.Runs):0} |"));
}
return 0;
