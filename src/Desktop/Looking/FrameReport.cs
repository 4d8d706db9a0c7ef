using System.Diagnostics;

namespace Zelk.Desktop.Looking;

/// <summary>Measures frames: how long the game and the drawing took, and what they allocated.</summary>
internal sealed class FrameReport
{
    // The first frames load and compile.
    private const int WarmUp = 30;

    private long start, stepped, drawn, allocated;
    private double stepTime, drawTime, showTime, worst;
    private long bytes, calls;
    private int frames;

    public void Begin()
    {
        allocated = GC.GetAllocatedBytesForCurrentThread();
        start = Stopwatch.GetTimestamp();
    }

    public void Stepped() => stepped = Stopwatch.GetTimestamp();

    public void Drawn() => drawn = Stopwatch.GetTimestamp();

    public void Shown(int drawCalls)
    {
        if (++frames <= WarmUp) return;
        var (step, draw) = (Stopwatch.GetElapsedTime(start, stepped).TotalMilliseconds, Stopwatch.GetElapsedTime(stepped, drawn).TotalMilliseconds);
        // Without a graphics card this is where the pixels are made; with one it is mostly waiting for the screen.
        showTime += Stopwatch.GetElapsedTime(drawn).TotalMilliseconds;
        stepTime += step;
        drawTime += draw;
        worst = Math.Max(worst, step + draw);
        bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
        calls += drawCalls;
    }

    public void Print()
    {
        var measured = frames - WarmUp;
        Console.WriteLine(measured <= 0 ? $"Too short to measure: the first {WarmUp} frames don't count."
            : $"{measured} frames: game {stepTime / measured:0.00} ms, drawing {drawTime / measured:0.00} ms (at worst {worst:0.00} ms together), showing {showTime / measured:0.00} ms, " +
              $"{calls / measured} draw calls, {bytes / measured} bytes allocated a frame");
    }
}
