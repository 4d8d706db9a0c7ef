/*
 * Cuts each frame into game, drawing and showing by timestamps, and sums them up for a final
 * printout. The calls must come in the order Begin, Stepped, Drawn, Shown, since each part is the
 * time between two of them, and all on one thread, since allocations are counted for the calling
 * thread. Shown does the adding up; Print turns the sums into averages and the sorted frame times
 * into shares.
 */
using System.Diagnostics;
using GameFramework;
using Zelk.Desktop.Drawing;

namespace Zelk.Desktop.Looking;

/// <summary>Measures frames: how long the game and the drawing took, what they drew and allocated; and how long the start took.</summary>
internal sealed class FrameReport
{
    // The first frames load and compile.
    private const int WarmUp = 30;

    private readonly List<double> frames = [];
    /// <summary>
    /// The process's age at construction; together with the time since the timestamp below,
    /// SinceStart thus covers the loading before this object existed, too.
    /// </summary>
    private readonly double begun = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
    private readonly long ready = Stopwatch.GetTimestamp();
    private readonly ThreadWork work = new();
    private readonly SlowFrames slow = new();
    private readonly BattleTimes battles = new();
    private long start, stepped, drawn, allocated;
    private double stepTime, drawTime, showTime, untilLogin, untilLobby;
    private long bytes;
    private DrawCost last;
    private (double Own, double All) worked;
    private int count;

    public void Begin()
    {
        slow.Begin();
        allocated = GC.GetAllocatedBytesForCurrentThread();
        start = Stopwatch.GetTimestamp();
    }

    public void Stepped() => stepped = Stopwatch.GetTimestamp();

    public void Drawn() => drawn = Stopwatch.GetTimestamp();

    public void Shown(in DrawCost cost)
    {
        // Zero means not seen yet, so the time of the first sighting is kept. This and the battles
        // count in warm-up frames, too.
        if (untilLogin == 0 && UISystem.IsOpen("LoginUI")) untilLogin = SinceStart;
        if (untilLobby == 0 && UISystem.IsOpen("HomeUI")) untilLobby = SinceStart;
        battles.Look(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        if (++count <= WarmUp)
        {
            // Overwritten until frame 30, so the work up to then is what Print subtracts, and
            // frame 31 is the first one counted.
            worked = Worked();
            return;
        }
        bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
        // Without a graphics card showing is where the pixels are made; with one it is mostly waiting for the screen.
        showTime += Stopwatch.GetElapsedTime(drawn).TotalMilliseconds;
        stepTime += Stopwatch.GetElapsedTime(start, stepped).TotalMilliseconds;
        drawTime += Stopwatch.GetElapsedTime(stepped, drawn).TotalMilliseconds;
        frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        slow.End(count, frames[^1], Stopwatch.GetElapsedTime(start, stepped).TotalMilliseconds);
        last = cost;
    }

    private double SinceStart => begun + Stopwatch.GetElapsedTime(ready).TotalMilliseconds;

    public void Print()
    {
        if (untilLogin > 0) Console.WriteLine($"Login after {untilLogin:0} ms{(untilLobby > 0 ? $", lobby after {untilLobby:0} ms" : "")}");
        battles.Print();
        if (frames.Count == 0)
        {
            Console.WriteLine($"Too short to measure: the first {WarmUp} frames don't count.");
            return;
        }
        // Sorting makes the last entry the slowest, and At relies on it.
        frames.Sort();
        Console.WriteLine($"{frames.Count} frames: median {At(0.5):0.0} ms, fastest tenth below {At(0.1):0.0}, slowest {frames[^1]:0.0}; " +
            $"on average game {stepTime / frames.Count:0.00}, drawing {drawTime / frames.Count:0.00}, showing {showTime / frames.Count:0.00}, {bytes / frames.Count} bytes allocated");
        var (own, all) = Worked();
        Console.WriteLine($"Work a frame, however busy the computer is: {(own - worked.Own) / frames.Count:0.0} ms in the first thread, {(all - worked.All) / frames.Count:0.0} ms in all");
        Console.WriteLine($"The last one: {last.Calls} draw calls, {last.Corners} corners, {last.Triangles} triangles");
        slow.Print();
    }

    private (double Own, double All) Worked() => (work.Milliseconds, Environment.CpuUsage.TotalTime.TotalMilliseconds);

    /// <summary>
    /// Rounds the index down: of 10 sorted frames the median is index (int)4.5 = 4, the fifth
    /// fastest. An empty list would fail, hence the early return in Print.
    /// </summary>
    private double At(double share) => frames[(int)(share * (frames.Count - 1))];
}
