/*
 * Turns the notes of all roads into markdown tables and, when asked, into two files of the
 * repository. Battles are first gathered into sieges, one for each player and place, sorted along
 * the road; nearly all figures are built from these. Battles, Lands, LongestStays, WorstRooms and
 * Players yield lines to print. Write puts the rows of Lands into the book and the strength by
 * land into the recipe, but only if everybody won the last place.
 */
using System.Globalization;

namespace Zelk.Road;

/// <summary>What the road asked of all who walked it: battle by battle, and shorter by land.</summary>
internal sealed class Report(IReadOnlyList<Notes> roads)
{
    /// <summary>
    /// Write finds the old table in the book by this text, so the header there and the one in
    /// headerOfLands must both begin with it.
    /// </summary>
    private const string FirstColumn = "| On the road ";
    private const int LongestShown = 15;
    private const int WorstShown = 15;

    // By fewer visits a room tells little.
    private const int VisitsToTell = 8;

    /// <summary>
    /// Three columns for each kind of player, then the four of StrengthOf. Walkers.Kinds has to
    /// keep the order named here, since TimesOf fills the cells in that order.
    /// </summary>
    private static readonly string[] headerOfLands =
    [
        FirstColumn + "| Diligent: won on day | Tries | Stay | Ordinary: won on day | Tries | Stay | Level | Power | Health | Attack |",
        "| --- | --- | --- | --- | --- | --- | --- | --- | --- | --- | --- |",
    ];

    /// <summary>
    /// Grouping keeps the order of the battles, so the tries of a siege run from first to last.
    /// Sorting by place first lets the later groupings by place and by land come out in the order
    /// of the road.
    /// </summary>
    private readonly List<Siege> sieges =
    [
        .. from road in roads
           from battle in road.Battles
           group battle by (battle.Player, battle.Place) into tries
           let siege = new Siege([.. tries])
           orderby siege.Place, siege.Player
           select siege,
    ];

    public IEnumerable<string> Battles()
    {
        yield return "| Battle | Day | Tries | Most | Days | Falls | Minutes | Level | Power | Health | Attack | Least left | Hits | Worst foe | Gold earned | spent |";
        yield return "| --- | --- | --- | --- | --- | --- | --- | --- | --- | --- | --- | --- | --- | --- | --- | --- |";
        foreach (var place in sieges.GroupBy(static siege => siege.Place))
        {
            var battles = place.SelectMany(static siege => siege.Tries).ToList();
            // Roads without an entry for this place are left out of the average rather than
            // counted as zero. If none has one, a single pair of zeros keeps Average from failing.
            var gold = roads.Select(road => road.Gold.GetValueOrDefault(place.Key.ToString())).OfType<long[]>().DefaultIfEmpty([0, 0]).ToList();
            yield return Text($"| {place.Key} | {place.Average(static siege => siege.LastDay):0} | {place.Average(static siege => siege.Tries.Count):0.0} | {place.Max(static siege => siege.Tries.Count)} | {place.Max(static siege => siege.Days)} | {place.Average(static siege => siege.Falls):0.0} | {place.Average(static siege => siege.Minutes):0} | {StrengthOf(place)} | {battles.Average(static battle => battle.Lowest):0%} | {battles.Average(static battle => battle.Hits):0} | {WorstOf(battles)} | {gold.Average(static entry => entry[0]):N0} | {gold.Average(static entry => entry[1]):N0} |");
        }
    }

    /// <summary>Where somebody stood longest.</summary>
    public IEnumerable<string> LongestStays()
    {
        yield return "| Stood at | Player | Days | Tries | Fell most by |";
        yield return "| --- | --- | --- | --- | --- |";
        // Days decide, and the number of tries breaks a tie: 3 days with 9 tries come before 3
        // days with 4.
        foreach (var siege in sieges.OrderByDescending(static siege => (siege.Days, siege.Tries.Count)).Take(LongestShown))
            yield return Text($"| {siege.Place} | {siege.Player}, {siege.Kind} | {siege.Days} | {siege.Tries.Count} | {string.Join("; ", siege.Tries.SelectMany(static battle => battle.Falls).CountBy(static fall => fall).OrderByDescending(static entry => entry.Value).Take(3).Select(static entry => $"{entry.Value} × {entry.Key}"))} |");
    }

    /// <summary>Where to look first: what took most lives and most time.</summary>
    public IEnumerable<string> WorstRooms()
    {
        yield return "| Room | Visits | Falls | A visit | Most by | Seconds | Longest |";
        yield return "| --- | --- | --- | --- | --- | --- | --- |";
        var battles = roads.SelectMany(static road => road.Battles).ToList();
        // A fall is text whose first word is the foe and whose last is the room. The room must be
        // spelt like the keys of Stays, or its falls won't be found.
        var falls = battles.SelectMany(static battle => battle.Falls).ToLookup(static fall => fall.Split(' ')[^1], static fall => fall.Split(' ')[0]);
        // The list is needed: Union below knows a room again only because both orderings hold the
        // same group objects.
        var rooms = battles.SelectMany(static battle => battle.Stays).GroupBy(static stay => stay.Key, static stay => stay.Value).Where(static room => room.Count() >= VisitsToTell).ToList();
        // The 15 rooms with most falls a visit come first, then those of the 5 longest on average
        // that aren't among them, so there are 15 to 20 rows if there are rooms enough.
        foreach (var room in rooms.OrderByDescending(FallsAVisit).Take(WorstShown).Union(rooms.OrderByDescending(static room => room.Average()).Take(WorstShown / 3)))
        {
            var worst = falls[room.Key].CountBy(static foe => foe).OrderByDescending(static entry => entry.Value).FirstOrDefault();
            yield return Text($"| {room.Key} | {room.Count()} | {falls[room.Key].Count()} | {FallsAVisit(room):0.00} | {worst.Key} ({worst.Value}) | {room.Average():0} | {room.Max():0} |");
        }

        // A battle counts as one visit to each room in its Stays. With 6 falls in 8 visits this
        // gives 0.75; a room without falls gives 0.
        double FallsAVisit(IGrouping<string, double> room) => (double)falls[room.Key].Count() / room.Count();
    }

    /// <summary>A row for each land: how long each kind of player took, and how strong all were there.</summary>
    public IEnumerable<string> Lands() => headerOfLands.Concat(ByLand().Select(static land => $"| {land.Key} | {TimesOf(land)} | {StrengthOf(land)} |"));

    /// <summary>
    /// The share "not at once" counts places that took more than one try: 5 of 35 give 14%.
    /// </summary>
    public IEnumerable<string> Players() =>
        from road in roads
        where road.Battles.Count > 0
        let places = sieges.Where(siege => siege.Player == road.Battles[0].Player).ToLookup(static siege => siege.Place.Difficulty)
        select Text($"{Walkers.KindOf(road.Battles[0].Player)} {road.Battles[0].Player}: {road.Battles.Count} battles, {road.Battles.Count(static battle => !battle.IsWon)} lost, {road.Battles.Sum(static battle => battle.Seconds) / 3600:0.0} hours, {road.Sweeps} sweeps, {road.Day} days, came to {road.Battles[^1].Place} at level {road.Battles[^1].Level}; ")
            + string.Join(", ", places.Select(static own => Text($"{own.Key} until day {own.Max(static siege => siege.LastDay)}, {own.Average(static siege => siege.Tries.Count > 1 ? 1 : 0):0%} not at once")));

    /// <summary>Puts the lands into the table of docs/economy.md, and how strong players were there into the recipe that the game's tables use.</summary>
    /// <param name="root">The repository's folder.</param>
    /// <returns>What kept it from being written, or null.</returns>
    public string? Write(string root)
    {
        // Everything that can refuse comes before the first file is written, so a refusal leaves
        // both files as they were.
        if (!roads.All(static road => road.HasWon(Place.Last))) return "not everybody walked the whole road";
        if (roads.Count < 2) return "it takes a player of each kind";
        var book = Path.Combine(root, "docs", "economy.md");
        var lines = File.ReadAllLines(book).ToList();
        var header = lines.FindIndex(static line => line.StartsWith(FirstColumn));
        if (header < 0) return $"{book} has no table that begins with '{FirstColumn}'";
        // Only the unbroken run of lines that begin with a bar is taken out; text before and after
        // the table stays.
        lines.RemoveRange(header, lines.Skip(header).TakeWhile(static line => line.StartsWith('|')).Count());
        lines.InsertRange(header, Lands());
        File.WriteAllLines(book, lines);
        // Lands are numbered on across difficulties: with seven to each, the second difficulty
        // begins at LevelOnRoad8. Numbers are written without separators between thousands, unlike
        // in the tables.
        File.WriteAllLines(Path.Combine(root, "tools", "Content", "Tables", "road.rows"),
        [
            "// How strong players were in each land of the road, one difficulty after the other. `tools/Road --write` writes it.", "", "names",
            .. ByLand().SelectMany(static (land, index) => new[]
            {
                Text($"    LevelOnRoad{index + 1} = {OnAverage(land, static battle => battle.Level):0}"), Text($"    PowerOnRoad{index + 1} = {OnAverage(land, static battle => battle.Power):0}"),
            }),
        ]);
        return null;
    }

    /// <summary>
    /// The key always names the difficulty, as in "Normal 3", though a place leaves Normal out.
    /// </summary>
    private IEnumerable<IGrouping<string, Siege>> ByLand() => sieges.GroupBy(static siege => $"{siege.Place.Difficulty} {siege.Place.Stage}");

    /// <summary>
    /// The day is each player's last in the land, averaged: 6 and 10 give 8. Of the sorted tries it
    /// shows the middle and the most, so 1, 1, 2, 5 become "2 to 5". A kind that nobody played
    /// still yields three empty cells, to keep the columns in line.
    /// </summary>
    private static string TimesOf(IEnumerable<Siege> land) => string.Join(" | ",
        from name in Walkers.Kinds
        let kind = land.Where(siege => siege.Kind == name).ToList()
        let tries = kind.Select(static siege => siege.Tries.Count).Order().ToList()
        select kind.Count == 0 ? " | | " : Text($"{kind.GroupBy(static siege => siege.Player).Average(static own => own.Max(static siege => siege.LastDay)):0} | {tries[tries.Count / 2]} to {tries[^1]} | {kind.Max(static siege => siege.Days)}"));

    /// <summary>
    /// Fills four cells. Nine tries at level 10 by one player and a single one at level 20 by
    /// another give 15, not 11.
    /// </summary>
    private static string StrengthOf(IEnumerable<Siege> sieges)
    {
        var all = sieges.ToList();
        return Text($"{OnAverage(all, static battle => battle.Level):0} | {OnAverage(all, static battle => battle.Power):N0} | {OnAverage(all, static battle => battle.Health):N0} | {OnAverage(all, static battle => battle.Attack):N0}");
    }

    // Who tried a battle often counts no more there than the others.
    private static double OnAverage(IEnumerable<Siege> sieges, Func<Battle, double> value) => sieges.Average(siege => siege.Tries.Average(value));

    /// <summary>
    /// The foe that felt heroes most often comes first. Without any falls the key is null, and the
    /// unit that most often took the most health stands in, as its number.
    /// </summary>
    private static string WorstOf(List<Battle> battles) =>
        battles.SelectMany(static battle => battle.Falls).CountBy(static fall => fall.Split(' ')[0]).OrderByDescending(static entry => entry.Value).FirstOrDefault().Key
        ?? battles.CountBy(static battle => battle.Foe).MaxBy(static entry => entry.Value).Key.ToString();

    /// <summary>
    /// Keeps points and commas the same on every machine. The text must be passed as an
    /// interpolated string, because once it is a plain string its numbers are already formatted.
    /// </summary>
    private static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    /// <summary>All that one player tried to win a battle.</summary>
    private sealed record Siege(IReadOnlyList<Battle> Tries)
    {
        /// <summary>
        /// Read once from the first try; a siege comes from a group, so it has at least one.
        /// </summary>
        public Place Place { get; } = Place.Parse(Tries[0].Place);

        public int Player => Tries[0].Player;

        public string Kind => Walkers.KindOf(Player);

        /// <summary>
        /// The day of the win, if the place was won on the last try. Tries on days 4, 4 and 6 give
        /// 6 here and 2 for Days.
        /// </summary>
        public int LastDay => Tries[^1].Day;

        /// <summary>From the first try to the last.</summary>
        public int Days => LastDay - Tries[0].Day;

        public int Falls => Tries.Sum(static battle => battle.Falls.Length);

        public double Minutes => Tries.Sum(static battle => battle.Seconds) / 60;
    }
}
