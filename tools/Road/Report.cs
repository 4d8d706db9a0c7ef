using System.Globalization;

namespace Zelk.Road;

/// <summary>The road of all players as a table: what each sub-stage asked of them.</summary>
internal static class Report
{
    public static IEnumerable<string> Draw(IReadOnlyList<Notes> roads)
    {
        yield return "| Battle | Tries | Falls | Minutes | Level | Power | Health | Attack | Least health left | Hits | Worst foe | Gold earned | spent |";
        yield return "| --- | --- | --- | --- | --- | --- | --- | --- | --- | --- | --- | --- | --- |";
        var places = roads.SelectMany(road => road.Battles).Select(battle => battle.Place).Distinct().OrderBy(name => Place.Parse(name) is var place ? (place.Difficulty, place.Stage, place.SubStage) : default);
        foreach (var place in places)
        {
            var battles = roads.SelectMany(road => road.Battles).Where(battle => battle.Place == place).ToList();
            var players = roads.Count(road => road.Battles.Exists(battle => battle.Place == place));
            var gold = roads.Select(road => road.Gold.GetValueOrDefault(place)).OfType<long[]>().ToList();
            yield return string.Create(CultureInfo.InvariantCulture,
                $"| {place} | {(double)battles.Count / players:0.#} | {(double)battles.Sum(battle => battle.Falls.Length) / players:0.#} | {battles.Sum(battle => battle.Seconds) / 60 / players:0.#} | {battles.Average(battle => battle.Level):0} | {battles.Average(battle => battle.Power):N0} | {battles.Average(battle => battle.Health):N0} | {battles.Average(battle => battle.Attack):N0} | {battles.Average(battle => battle.Lowest):0%} | {battles.Average(battle => battle.Hits):0} | {Worst(battles)} | {(gold.Count == 0 ? 0 : gold.Average(entry => entry[0])):N0} | {(gold.Count == 0 ? 0 : gold.Average(entry => entry[1])):N0} |");
        }
        foreach (var road in roads)
            yield return string.Create(CultureInfo.InvariantCulture,
                $"\n{road.Battles.Count} battles, {road.Battles.Count(battle => !battle.IsWon)} lost, {road.Battles.Sum(battle => battle.Seconds) / 3600:0.#} hours, {road.Sweeps} sweeps, {road.Absences} times out of energy, reached {road.Battles[^1].Place} at level {road.Battles[^1].Level}.");
    }

    private static string Worst(List<Battle> battles)
    {
        var falls = battles.SelectMany(battle => battle.Falls).GroupBy(fall => fall.Split(' ')[0]).OrderByDescending(group => group.Count()).FirstOrDefault();
        return falls?.Key ?? battles.CountBy(battle => battle.Foe).MaxBy(entry => entry.Value).Key.ToString();
    }
}
