using System.Diagnostics;
using GameFramework;
using Zelk.Inputs;

namespace Zelk.Desktop.Looking;

/// <summary>How long a player waits for the first room of a battle, and for each further one.</summary>
internal sealed class BattleTimes
{
    private readonly List<double> first = [], further = [];
    private long tapped;
    private bool isAwaited = true;
    private Room? room;

    /// <summary>After each frame.</summary>
    /// <param name="frame">The milliseconds it took. A room is built within one.</param>
    public void Look(double frame)
    {
        if (BattleManager.Mode == BattleMode.None)
        {
            if (PointerEvents.PressedThisFrame != null) tapped = Stopwatch.GetTimestamp();
            (isAwaited, room) = (true, null);
            return;
        }
        if (isAwaited)
        {
            if (!UISystem.IsOpen<BattleUI>()) return;
            isAwaited = false;
            first.Add(Stopwatch.GetElapsedTime(tapped).TotalMilliseconds);
        }
        else if (BattleManager.RoomGenerate.CurrentRoom != room)
        {
            further.Add(frame);
        }
        room = BattleManager.RoomGenerate.CurrentRoom;
    }

    public void Print()
    {
        if (first.Count == 0) return;
        Console.WriteLine($"From the last tap to the first room of a battle: {string.Join(", ", first.Select(static time => $"{time:0} ms"))}" +
            (further.Count > 0 ? $"; {further.Count} further rooms, the slowest after {further.Max():0} ms" : ""));
    }
}
