/*
 * Reads each room file under the content root and turns whatever is wrong with it into findings
 * under the room's name. Check gathers the known units first and hands ProblemsOf a test for ids.
 * ProblemsOf looks at the form of the room, and only if that is right at its tiles, its tracks and
 * the ways through it.
 */
using System.Collections.Frozen;
using System.Xml;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Rooms are as large as their names say, hold only what the game knows, and can be fought through from the start to the door.</summary>
public sealed class RoomRule : IRule
{
    private const int Width = 17;

    /// <summary>
    /// The keys are the sizes that a RoomMap gives; FormProblems looks them up without a test, so a
    /// new size needs its height here or the check throws.
    /// </summary>
    private static readonly Dictionary<char, int> Heights = new() { ['S'] = 14, ['M'] = 21, ['L'] = 28 };

    public IEnumerable<Finding> Check(GameContent content)
    {
        // Towers fight, but are no monsters.
        var units = content.Rows<MonsterTableData>().Select(row => row.ID).Union(content.Rows<UnitTableData>().Select(row => row.ID).Where(RoomTile.IsTower)).ToHashSet();
        // Ordinal order keeps the findings in the same order whatever the culture of the machine.
        foreach (var path in RoomMap.FilesIn(content.Root).Order(StringComparer.Ordinal))
        {
            var name = Path.GetFileNameWithoutExtension(path);
            // Units are known by their tables, everything else by an asset in "maps" that bears
            // the id in its name.
            foreach (var problem in ProblemsOf(path, id => RoomTile.IsUnit(id) ? units.Contains(id) : content.Assets.Has("maps", $"ObstacleEntity_{id}")))
                yield return new Finding(name, 0, "", problem);
        }
    }

    private static IEnumerable<string> ProblemsOf(string path, Func<int, bool> isKnown)
    {
        // An iterator can't yield from a try that has a catch, so the problems are returned as a
        // whole. A file that can't be read becomes a finding, and the other rooms are still
        // checked.
        try
        {
            var map = RoomMap.Read(path);
            // The form goes first because the later checks build on it: TileProblems takes
            // Layers[0] for granted. The spreads run the lazy checks here, inside the try.
            return FormProblems(map) is { Count: > 0 } faults ? faults : [.. TileProblems(map, isKnown), .. TrackProblems(map), .. new RoomWays(map, FrozenSet<(int, int)>.Empty).FindProblems()];
        }
        catch (Exception fault) when (fault is FormatException or XmlException)
        {
            return [fault.Message];
        }
    }

    private static List<string> FormProblems(RoomMap map)
    {
        var problems = new List<string>();
        if (map.Width != Width || map.Height != Heights[map.Size])
            problems.Add($"is {map.Width} x {map.Height} cells, but a room of size {map.Size} has {Width} x {Heights[map.Size]}");
        // A room without waves still has one layer: 0 waves ask for 1 layer, 3 waves for 3.
        if (map.Layers.Count != Math.Max(map.Waves, 1))
            problems.Add($"has {map.Layers.Count} layers for {map.Waves} waves");
        if (map.Layers.Any(layer => layer.Length != map.Width * map.Height))
            problems.Add("has a layer with too few cells or too many");
        return problems;
    }

    private static IEnumerable<string> TileProblems(RoomMap map, Func<int, bool> isKnown)
    {
        // Distinct reports an id once per room, however many cells hold it. A saw on a track is
        // one id made of two things, so both the saw and the track have to be known.
        foreach (var id in map.Cells.Select(cell => cell.Id).Distinct())
            if (id == RoomTile.Saw)
                yield return "has a saw without a track";
            else if (id == RoomTile.SawOnTrack ? !isKnown(RoomTile.Saw) || !isKnown(RoomTile.Track) : !isKnown(id))
                yield return $"has {id} in it, which nobody knows";

        if (map.Layers.Skip(1).Any(layer => layer.Any(id => id > 0 && !RoomTile.IsUnit(id))))
            yield return "has obstacles in a later wave, where they would fall on somebody's head";
        // Goes by the first filled cell of the first layer, in the order of its cells.
        if (map.IsBossRoom && !RoomTile.IsBoss(map.Layers[0].FirstOrDefault(id => id > 0)))
            yield return "has something before its boss, which the game would take for the boss";
    }

    // Saws turn back where their track bends.
    private static IEnumerable<string> TrackProblems(RoomMap map) =>
        from cell in map.Cells
        where RoomTile.IsTrack(cell.Id)
        let across = IsTrackAt(map, cell.X - 1, cell.Y) || IsTrackAt(map, cell.X + 1, cell.Y)
        let along = IsTrackAt(map, cell.X, cell.Y - 1) || IsTrackAt(map, cell.X, cell.Y + 1)
        where across == along
        select $"has a track at {cell.X}, {cell.Y} that bends or leads nowhere";

    /// <summary>
    /// Cells beyond the edge count as no track, so TrackProblems may ask for all four neighbours of
    /// a border cell. A straight piece has neighbours on one axis; a bend has them on both and a
    /// lone piece on neither, which makes across equal along.
    /// </summary>
    private static bool IsTrackAt(RoomMap map, int x, int y) =>
        x >= 0 && x < map.Width && y >= 0 && y < map.Height && map.At(x, y).Any(RoomTile.IsTrack);
}
