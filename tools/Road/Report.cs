using System.Globalization;

namespace Zelk.Road;

/// <summary>What the road asked of all who walked it: battle by battle, and shorter by stage.</summary>
internal sealed class Report(IReadOnlyList<Notes> roads)
{
    private const string FirstColumn = "| On the road ";
    private const int WorstShown = 8;

    private readonly List<(Place Place, Battle Battle)> battles =
        [.. roads.SelectMany(static road => road.Battles).Select(static battle => (Place.Parse(battle.Place), battle)).OrderBy(static entry => entry.Item1)];

    public IEnumerable<string> Battles()
    {
        yield return "| Battle | Day | Tries | Most | Falls | Minutes | Level | Power | Health | Attack | Least left | Hits | Worst foe | Gold earned | spent |";
        yield return "| --- | --- | --- | --- | --- | --- | --- | --- | --- | --- | --- | --- | --- | --- | --- |";
        foreach (var tries in battles.GroupBy(static entry => entry.Place, static entry => entry.Battle))
        {
            var gold = roads.Select(road => road.Gold.GetValueOrDefault(tries.Key.ToString())).OfType<long[]>().DefaultIfEmpty([0, 0]).ToList();
            yield return Text($"| {tries.Key} | {Common([.. tries])} | {tries.Average(static battle => battle.Hits):0} | {WorstOf([.. tries])} | {gold.Average(static entry => entry[0]):N0} | {gold.Average(static entry => entry[1]):N0} |");
        }
    }

    /// <summary>Where to look first: what took most lives and most time.</summary>
    public IEnumerable<string> WorstRooms()
    {
        yield return "| Room | Visits | Falls | Seconds | Longest |";
        yield return "| --- | --- | --- | --- | --- |";
        var falls = battles.SelectMany(static entry => entry.Battle.Falls).CountBy(static fall => fall.Split(' ')[^1]).ToDictionary();
        var rooms = battles.SelectMany(static entry => entry.Battle.Stays).GroupBy(static stay => stay.Key, static stay => stay.Value).ToList();
        foreach (var room in rooms.OrderByDescending(room => falls.GetValueOrDefault(room.Key)).Take(WorstShown).Union(rooms.OrderByDescending(static room => room.Average()).Take(WorstShown)))
            yield return Text($"| {room.Key} | {room.Count()} | {falls.GetValueOrDefault(room.Key)} | {room.Average():0} | {room.Max():0} |");
    }

    public IEnumerable<string> Stages() =>
        from entry in battles
        group entry.Battle by (entry.Place.Difficulty, entry.Place.Stage) into stage
        select Text($"| {stage.Key.Difficulty} {stage.Key.Stage} | {Common([.. stage])} |");

    public IEnumerable<string> Players() =>
        from road in roads
        where road.Battles.Count > 0
        select Text($"{road.Battles.Count} battles, {road.Battles.Count(static battle => !battle.IsWon)} lost, {road.Battles.Sum(static battle => battle.Seconds) / 3600:0.0} hours, {road.Sweeps} sweeps, {road.Day} days, came to {road.Battles[^1].Place} at level {road.Battles[^1].Level}");

    /// <summary>Puts the stages into the table of a document.</summary>
    public void Write(string path)
    {
        var lines = File.ReadAllLines(path).ToList();
        var first = lines.FindIndex(static line => line.StartsWith(FirstColumn)) + 2;
        lines.RemoveRange(first, lines.Skip(first).TakeWhile(static line => line.StartsWith('|')).Count());
        lines.InsertRange(first, Stages());
        File.WriteAllLines(path, lines);
    }

    // Of a battle, or of those of a stage: what each player met there on average.
    private static string Common(List<Battle> battles)
    {
        var places = battles.CountBy(static battle => battle.Place).Count();
        var tries = battles.CountBy(static battle => (battle.Player, battle.Place)).ToList();
        var players = battles.DistinctBy(static battle => battle.Player).Count();
        var day = battles.GroupBy(static battle => battle.Player).Average(static own => own.Max(static battle => battle.Day));
        return Text($"{day:0} | {(double)battles.Count / tries.Count:0.0} | {tries.Max(static entry => entry.Value)} | {(double)battles.Sum(static battle => battle.Falls.Length) / players:0.0} | {battles.Sum(static battle => battle.Seconds) / 60 / players:0} | {battles.Average(static battle => battle.Level):0} | {battles.Average(static battle => battle.Power):N0} | {battles.Average(static battle => battle.Health):N0} | {battles.Average(static battle => battle.Attack):N0} | {battles.Average(static battle => battle.Lowest):0%}");
    }

    private static string WorstOf(List<Battle> battles) =>
        battles.SelectMany(static battle => battle.Falls).CountBy(static fall => fall.Split(' ')[0]).OrderByDescending(static entry => entry.Value).FirstOrDefault().Key
        ?? battles.CountBy(static battle => battle.Foe).MaxBy(static entry => entry.Value).Key.ToString();

    private static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
