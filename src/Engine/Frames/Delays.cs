using System.Diagnostics;

namespace Zelk.Frames;

/// <summary>What held up the current frame. Whoever does something on the main thread that may take long says so, and the report of slow frames names it.</summary>
public static class Delays
{
    private static readonly List<(string Kind, string Name, TimeSpan Time)> Heard = [];
    private static TimeSpan inner;

    /// <summary>Somebody measures; otherwise nothing is kept.</summary>
    public static bool AreMeasured { get; set; }

    /// <summary>Measures up to the end of the block. What is measured inside doesn't count twice.</summary>
    public static Watch Of(string kind, string name) => AreMeasured && MainThread.IsCurrent ? new Watch(kind, name) : default;

    /// <summary>Moves what was heard since the last call into an empty list.</summary>
    public static void Take(List<(string Kind, string Name, TimeSpan Time)> into)
    {
        into.AddRange(Heard);
        Heard.Clear();
        inner = default;
    }

    public readonly struct Watch : IDisposable
    {
        private readonly string? kind;
        private readonly string name;
        private readonly long begun;
        private readonly TimeSpan before;

        internal Watch(string kind, string name)
        {
            (this.kind, this.name, begun, before) = (kind, name, Stopwatch.GetTimestamp(), inner);
            inner = default;
        }

        public void Dispose()
        {
            if (kind == null) return;
            var whole = Stopwatch.GetElapsedTime(begun);
            Heard.Add((kind, name, whole - inner));
            inner = before + whole;
        }
    }
}
