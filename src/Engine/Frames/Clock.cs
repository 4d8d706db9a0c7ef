using System.Diagnostics;

namespace Zelk.Frames;

/// <summary>The time of the current frame, in seconds. Game time runs at the time scale and stands still at 0; real frame time always runs.</summary>
public static class Clock
{
    public const float FixedDelta = 1f / 60f;

    // After a long hitch the game goes on slower instead of jumping.
    private const float LongestFrame = 0.1f;

    private static readonly Stopwatch SinceStart = Stopwatch.StartNew();
    private static double time;
    private static double unscaledTime;

    /// <summary>0 while the game is paused, else 1. Only the game's pause may set it.</summary>
    public static float TimeScale { get; set; } = 1f;

    public static float Delta { get; private set; }

    public static float UnscaledDelta { get; private set; }

    public static float Time => (float)time;

    public static float UnscaledTime => (float)unscaledTime;

    /// <summary>Frames since the start; several rules of the game count them.</summary>
    public static int Frame { get; private set; }

    /// <summary>Seconds since the process started, read at this very moment.</summary>
    public static float RealTime => (float)SinceStart.Elapsed.TotalSeconds;

    internal static void Advance(float seconds)
    {
        UnscaledDelta = Math.Clamp(seconds, 0, LongestFrame);
        Delta = UnscaledDelta * TimeScale;
        time += Delta;
        unscaledTime += UnscaledDelta;
        Frame++;
    }

    internal static void Reset()
    {
        time = unscaledTime = 0;
        Delta = UnscaledDelta = 0;
        Frame = 0;
        TimeScale = 1;
    }
}
