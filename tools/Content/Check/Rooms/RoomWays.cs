namespace Zelk.Content.Checks;

/// <summary>Where the hero can walk in a room.</summary>
public sealed class RoomWays(RoomMap map)
{
    private const int Spikes = 1004;

    private static readonly (int X, int Y)[] steps = [(0, -1), (0, 1), (-1, 0), (1, 0)];

    /// <summary>All cells that can be reached from one of them.</summary>
    /// <param name="overTraps">Whether the way may lead over spikes and past saws, which hurt but stop nobody.</param>
    public HashSet<(int X, int Y)> From((int X, int Y) start, bool overTraps)
    {
        var reached = new HashSet<(int X, int Y)> { start };
        var open = new Queue<(int X, int Y)>(reached);
        while (open.TryDequeue(out var cell))
            foreach (var step in steps)
                if ((cell.X + step.X, cell.Y + step.Y) is var next && IsFree(next, overTraps) && reached.Add(next))
                    open.Enqueue(next);
        return reached;
    }

    private bool IsFree((int X, int Y) cell, bool overTraps) =>
        cell.X >= 0 && cell.X < map.Width && cell.Y >= 0 && cell.Y < map.Height
        && map.At(cell.X, cell.Y).All(id => RoomTile.IsUnit(id) || overTraps && (id == Spikes || RoomTile.IsTrack(id)));
}
