using System.Globalization;

namespace Zelk.Duel;

/// <summary>Has builds fight the same fights, and compares how they went.</summary>
internal sealed class Trial(int seeds)
{
    // Whom many are compared with should hang less on luck.
    private const int SeedsOfOthers = 4;

    // A crowd, foes that shoot, a boss, a small room, and two of Hard and Abyss, where those who keep their distance are hunted.
    private static readonly string[] rooms = ["Wave_M_1_2", "Wave_M_6_2", "Boss_M_1_2", "Normal_S_1_8", "Hard_Normal_S_4_5", "Abyss_Normal_M_5_2"];

    private readonly Arena arena = new();
    private readonly Dictionary<string, Outcome> known = [];

    /// <summary>Prints how each build did beside another, the best one first.</summary>
    public void Compare(string what, IEnumerable<(string Name, Build Build, Build Other)> entries)
    {
        var lines = entries.Select(entry => (entry.Name, Own: Of(entry.Build, seeds), Other: Of(entry.Other, seeds * SeedsOfOthers)))
            .OrderByDescending(static line => line.Own.WorthBeside(line.Other)).ToList();
        Console.WriteLine($"| {what} | Seconds | Health lost | Faster | Safer | Worth |\n| --- | --- | --- | --- | --- | --- |");
        foreach (var (name, own, other) in lines)
            Console.WriteLine(Text($"| {name} | {own.Seconds:0} | {own.Harm:0%} | {own.FasterThan(other):0%} | {own.SaferThan(other):0%} | {own.WorthBeside(other):0%} |"));
        Console.WriteLine(Text($"\nMedian worth: {lines[lines.Count / 2].Own.WorthBeside(lines[lines.Count / 2].Other):0%}\n"));
    }

    /// <summary>Prints how long each build took in each room and what health it lost, standing and running.</summary>
    public void CompareByRoom(string what, IReadOnlyList<(string Name, Build Build)> entries)
    {
        var ways = rooms.SelectMany(static room => (IEnumerable<(string Room, bool Runs)>)[(room, false), (room, true)]).ToList();
        Console.WriteLine($"| {what} | {string.Join(" | ", ways.Select(static way => $"{way.Room}{(way.Runs ? ", running" : "")}"))} |\n| --- |{string.Concat(ways.Select(static _ => " --- |"))}");
        foreach (var (name, build) in entries)
        {
            var outcomes = ways.Select(way => In(way.Room, build with { Runs = way.Runs }, seeds * SeedsOfOthers));
            Console.WriteLine($"| {name} | {string.Join(" | ", outcomes.Select(static outcome => Text($"{outcome.Seconds:0.0} s, {outcome.Harm:0%}")))} |");
        }
        Console.WriteLine();
    }

    private Outcome Of(Build build, int seeds)
    {
        var all = rooms.Select(room => In(room, build, seeds)).ToList();
        return new(all.Sum(static outcome => outcome.Seconds), all.Sum(static outcome => outcome.Harm));
    }

    // For an average seed.
    private Outcome In(string room, Build build, int seeds)
    {
        var key = $"{room} {build} {seeds}";
        return known.TryGetValue(key, out var outcome) ? outcome : known[key] = Average([.. Enumerable.Range(1, seeds).Select(seed => arena.Fight(build, room, seed))]);
    }

    private static Outcome Average(IReadOnlyCollection<Outcome> outcomes) =>
        new(outcomes.Average(static outcome => outcome.Seconds), outcomes.Average(static outcome => outcome.Harm));

    private static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
