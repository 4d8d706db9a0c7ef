using System.Diagnostics;

namespace Zelk.Desktop.Looking;

/// <summary>Measures frames: how long the game and the drawing took, and what they allocated.</summary>
internal sealed class FrameReport
{
    // The first frames load and compile.
    private const int WarmUp = 60;

    private long start, stepped, allocated;
    private double stepTime, drawTime, worst;
    private long bytes, calls;
    private int frames, measured;

    public void Begin()
    {
        frames++;
        allocated = GC.GetAllocatedBytesForCurrentThread();
        start = Stopwatch.GetTimestamp();
    }

    public void Stepped() => stepped = Stopwatch.GetTimestamp();

    public void Drawn(int drawCalls)
    {
        if (frames <= WarmUp) return;
        measured++;
        var (step, draw) = (Stopwatch.GetElapsedTime(start, stepped).TotalMilliseconds, Stopwatch.GetElapsedTime(stepped).TotalMilliseconds);
        stepTime += step;
        drawTime += draw;
        worst = Math.Max(worst, step + draw);
        bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
        calls += drawCalls;
    }

    public void Print()
    {
        if (measured == 0) return;
        Console.WriteLine($"{measured} frames: game {stepTime / measured:0.00} ms, drawing {drawTime / measured:0.00} ms, worst {worst:0.00} ms, " +
            $"{calls / measured} draw calls, {bytes / measured} bytes allocated a frame");
    }
}
