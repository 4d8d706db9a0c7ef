using System.Diagnostics;
using Raylib_cs;
using Zelk.Frames;

namespace Zelk.Desktop;

/// <summary>Lets frames begin evenly and never more often than wanted, and tells the game how much time each stands for.</summary>
internal sealed class FramePacer
{
    // The screen's own beat may come a little before ours: then it sets the pace.
    private const double Slack = 0.002;

    private const double SecondsBetweenLooks = 0.002;

    private double begun = Now;
    private double due = Now;
    private double owed;

    private static double Now => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    /// <summary>Waits until the next frame is due.</summary>
    /// <param name="framesPerSecond">How many are wanted.</param>
    /// <param name="look">Called again and again meanwhile.</param>
    /// <returns>The seconds it stands for.</returns>
    public float Next(int framesPerSecond, Action look)
    {
        // Late frames are not made up for.
        due = Math.Max(due + 1.0 / framesPerSecond, Now);
        for (var wait = due - Now - Slack; wait > 0; wait = due - Now - Slack)
        {
            Raylib.WaitTime(Math.Min(wait, SecondsBetweenLooks));
            look();
        }
        var last = begun;
        begun = Now;
        return ToGameTime(begun - last);
    }

    /// <summary>
    /// Whole beats of 1/60 s, close to the time that passed: no two frames start exactly as far apart as they are shown, and the
    /// game's fixed steps must come evenly.
    /// </summary>
    internal float ToGameTime(double passed)
    {
        const double Beat = Clock.FixedDelta;
        var beats = Math.Max(1, Math.Round(passed / Beat));
        owed += passed - beats * Beat;
        // What the rounding left over comes back once it is most of a beat.
        if (Math.Abs(owed) > Beat * 0.75 && beats + Math.Sign(owed) > 0)
        {
            beats += Math.Sign(owed);
            owed -= Math.Sign(owed) * Beat;
        }
        owed = Math.Clamp(owed, -Beat, Beat);
        return (float)(beats * Beat);
    }
}
