using System.Runtime;
using GameFramework;
using Zelk.Frames;

namespace Zelk.Desktop.Looking;

/// <summary>Keeps the frames that held the player up most, and what they waited for.</summary>
internal sealed class SlowFrames
{
    private const int Most = 8;
    private const int MostReasons = 4;

    // Shorter than this nobody notices.
    private static readonly TimeSpan least = TimeSpan.FromMilliseconds(0.5);

    private readonly ThreadWork work = new();
    private readonly List<(double Time, string Line)> slowest = [];
    private readonly List<(string Kind, string Name, TimeSpan Time)> delays = [];
    private double worked;
    private TimeSpan compiled, collected;

    public SlowFrames() => Delays.AreMeasured = true;

    public void Begin()
    {
        delays.Clear();
        Delays.Take(delays);
        (compiled, collected, worked) = (JitInfo.GetCompilationTime(currentThread: true), GC.GetTotalPauseDuration(), work.Milliseconds);
    }

    /// <param name="frame">Its number.</param>
    /// <param name="passed">Milliseconds from its begin to its end.</param>
    /// <param name="game">How many of them the game took.</param>
    public void End(int frame, double passed, double game)
    {
        // A busy computer makes any frame long: then only the work tells.
        var spent = work.Milliseconds - worked;
        var time = double.IsNaN(spent) ? passed : spent;
        if (slowest.Count == Most && time <= slowest[^1].Time) return;
        delays.Clear();
        Delays.Take(delays);
        Count("compiling", JitInfo.GetCompilationTime(currentThread: true) - compiled);
        Count("collecting garbage", GC.GetTotalPauseDuration() - collected);
        var reasons = delays.Where(static delay => delay.Time > least).OrderByDescending(static delay => delay.Time).Take(MostReasons)
            .Select(static delay => $"{delay.Kind}{(delay.Name.Length > 0 ? " " : "")}{delay.Name} {delay.Time.TotalMilliseconds:0.0}");
        slowest.Add((time, $"{time,6:0.0} ms of work in frame {frame} ({UISystem.TopUI?.Name}), which took {passed:0.0}, the game {game:0.0}: {string.Join(", ", reasons)}"));
        slowest.Sort(static (a, b) => b.Time.CompareTo(a.Time));
        if (slowest.Count > Most) slowest.RemoveAt(Most);
    }

    public void Print()
    {
        foreach (var (_, line) in slowest)
            Console.WriteLine(line);
    }

    private void Count(string kind, TimeSpan time) => delays.Add((kind, "", time));
}
