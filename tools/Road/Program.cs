/*
 * Lets several players walk the road, each in a process of its own, and reports on them together.
 * Without a player's number it starts this program once for each player, waits, and reads the
 * notes.json that each left in its folder. With a number it runs Walk, which plays battle after
 * battle and keeps notes and copies of the game on the way. The exit code is 0 when all went well,
 * 2 for a bad command line, and 1 when a walk or the writing failed.
 */
using System.Diagnostics;
using System.Text.Json;
using Zelk.Road;

// One process for each player: the game's systems are static.
Options options;
try
{
    options = new Options(args);
}
catch (FormatException fault)
{
    Console.WriteLine(fault.Message);
    return 2;
}
if (options.Player > 0) return Walk(options);

// The children get the same arguments and a number at the end, which sends them into Walk.
var players = Enumerable.Range(1, options.Players).Select(player => Process.Start(Environment.ProcessPath!, [.. args, "--player", player.ToString()])).ToList();
foreach (var player in players) player.WaitForExit();
var roads = Enumerable.Range(1, options.Players).Select(player => Path.Combine(options.FolderOf(player), "notes.json")).Where(File.Exists).Select(Read).ToList();
if (roads.Count == 0) return 1;
var report = new Report(roads);
foreach (var line in (string[])[.. report.Battles(), "", .. report.Lands(), "", .. report.LongestStays(), "", .. report.WorstRooms(), "", .. report.Players()]) Console.WriteLine(line);
var result = players.Max(static player => player.ExitCode);
// Write returns null once it has written, so only a reason for not writing leads into this block.
if (options.IsWritten && (result == 0 ? report.Write(options.Root) : "not everybody came home") is { } hindrance)
{
    Console.WriteLine($"Nothing is written: {hindrance}.");
    return 1;
}
return result;

static int Walk(Options options)
{
    var (root, play) = (options.FolderOf(options.Player), Path.Combine(options.FolderOf(options.Player), "play"));
    // The folder of play is emptied so that nothing of the last walk leaks into this one.
    if (Directory.Exists(play)) Directory.Delete(play, recursive: true);
    var notes = new Notes();
    if (options.From is { } from)
    {
        var kept = Path.Combine(root, from.ToString());
        if (!Directory.Exists(kept))
        {
            Console.WriteLine($"Player {options.Player} hasn't come by {from} yet: walk there first.");
            return 1;
        }
        Session.Copy(kept, play);
        // The notes come from the kept copy, not from the player's folder, since those may tell of
        // battles beyond this place.
        notes = Read(Path.Combine(play, "notes.json"));
    }
    try
    {
        var habits = Walkers.HabitsOf(options.Player);
        // Without a time the session begins as a new player with lessons; otherwise its clock goes
        // on from where the notes stopped.
        using var session = new Session(play, options.Player, habits, options.From == null ? null : notes.Time);
        var traveller = new Traveller(options.Player, session, habits, notes, options.Plan);
        // The walk ends on reaching the place in To, without fighting there.
        while (traveller.Goal.CompareTo(options.To) < 0 && !notes.HasWon(traveller.Goal) && notes.Battles.Count < options.MostBattles)
        {
            var last = traveller.Goal;
            var battle = traveller.GoOn();
            Console.WriteLine($"Player {options.Player}, day {battle.Day}: {battle.Place} {(battle.IsWon ? "won" : "lost")} at level {battle.Level}, power {battle.Power:N0}, least health {battle.Lowest:0%}");
            notes.Time = session.Clock.GetUtcNow();
            Write(Path.Combine(root, "notes.json"), notes);
            if (traveller.Goal == last) continue;
            // The notes must be in the folder of play before SaveTo copies it, or a later walk
            // from here would read old ones.
            Write(Path.Combine(play, "notes.json"), notes);
            session.SaveTo(Path.Combine(root, traveller.Goal.ToString()));
        }
        return 0;
    }
    catch (RoadException exception)
    {
        Console.WriteLine($"Player {options.Player}: {exception.Message}");
        return 1;
    }
}

static Notes Read(string file) => JsonSerializer.Deserialize<Notes>(File.ReadAllText(file))!;

static void Write(string file, Notes notes) => File.WriteAllText(file, JsonSerializer.Serialize(notes));
