/*
 * Searches the room's grid outward from a start cell in the middle column and yields a sentence
 * for whatever breaks a rule. FindProblems first looks at cells that must be empty, then has From
 * search three times: around traps for the door in row 0, over traps for the units, and over traps
 * with a wide body for the elites. IsFree judges a single cell, IsGap the cells on both sides of
 * it.
 */
namespace Zelk.Content.Checks;

/// <summary>Whether the hero can walk through a room, and reach everybody in it.</summary>
/// <param name="landmarks">Cells that are taken by the scenery.</param>
public sealed class RoomWays(RoomMap map, IReadOnlySet<(int X, int Y)> landmarks)
{
    private const int Middle = 8;
    private const int EventRow = 3;
    private const int Spikes = 1004;

    private static readonly (int X, int Y)[] steps = [(0, -1), (0, 1), (-1, 0), (1, 0)];

    public IEnumerable<string> FindProblems()
    {
        // The first row given here is also where the searches start, so the order counts: an S
        // room starts at (8, 11), an L room at (8, 25).
        int[] start = map.Size switch { 'S' => [11, 12], 'M' => [18], _ => [25, 26] };
        foreach (var row in (int[])[0, .. start, .. map.IsBossRoom ? [EventRow] : Array.Empty<int>()])
            if (map.At(Middle, row).Any() || landmarks.Contains((Middle, row)))
                yield return $"has something at {Middle}, {row}, which must stay free";
        foreach (var (x, y, id) in map.Cells.Where(cell => landmarks.Contains((cell.X, cell.Y))))
            yield return $"has {id} at {x}, {y}, inside a landmark";

        if (!From((Middle, start[0]), overTraps: false).Contains((Middle, 0)))
            yield return "has no way to the door without a trap";
        var reached = From((Middle, start[0]), overTraps: true);
        foreach (var (x, y, id) in map.Cells.Where(cell => RoomTile.IsUnit(cell.Id) && !reached.Contains((cell.X, cell.Y))))
            yield return $"has {id} at {x}, {y}, where no blade reaches it";
        // A cell blocked at both x - 1 and x + 1, or both y - 1 and y + 1, is left out here, so an
        // elite standing in such a gap is reported although the search before reached it.
        var wide = From((Middle, start[0]), overTraps: true, isWide: true);
        foreach (var (x, y, id) in map.Cells.Where(cell => RoomTile.IsElite(cell.Id) && !wide.Contains((cell.X, cell.Y))))
            yield return $"has {id} at {x}, {y}, who is too wide to get out";
    }

    // Spikes and saws hurt but stop nobody.
    private HashSet<(int X, int Y)> From((int X, int Y) start, bool overTraps, bool isWide = false)
    {
        // The start is taken as reached without being tested. Add refuses a known cell, so none is
        // queued twice and the search ends.
        var reached = new HashSet<(int X, int Y)> { start };
        var open = new Queue<(int X, int Y)>(reached);
        while (open.TryDequeue(out var cell))
            foreach (var step in steps)
                if ((cell.X + step.X, cell.Y + step.Y) is var next && IsFree(next, overTraps) && !(isWide && IsGap(next)) && reached.Add(next))
                    open.Enqueue(next);
        return reached;
    }

    // Elites need two cells beside each other.
    private bool IsGap((int X, int Y) cell) => steps.Any(step => !IsFree((cell.X + step.X, cell.Y + step.Y), overTraps: true) && !IsFree((cell.X - step.X, cell.Y - step.Y), overTraps: true));

    /// <summary>
    /// The bounds come first because At computes an index from x and y. Units block nobody; with
    /// overTraps false, one spike or track in any wave closes the cell.
    /// </summary>
    private bool IsFree((int X, int Y) cell, bool overTraps) =>
        cell.X >= 0 && cell.X < map.Width && cell.Y >= 0 && cell.Y < map.Height && !landmarks.Contains(cell)
        && map.At(cell.X, cell.Y).All(id => RoomTile.IsUnit(id) || overTraps && (id == Spikes || RoomTile.IsTrack(id)));
}
