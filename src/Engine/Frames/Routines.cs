using System.Collections;
using Zelk.Objects;

namespace Zelk.Frames;

/// <summary>A frame-stepped routine: an iterator that goes on once a frame, waits for seconds it yields as a number, or for a routine it yields.</summary>
public sealed class Routine
{
    internal Routine(IEnumerator steps, Component? owner)
    {
        Calls.Push(steps);
        Owner = owner;
    }

    public bool IsDone { get; private set; }

    internal Component? Owner { get; }

    private Stack<IEnumerator> Calls { get; } = new();

    private float resumeTime;

    public void Stop() => IsDone = true;

    internal void Step()
    {
        if (Owner is { IsDestroyed: true }) IsDone = true;
        if (IsDone || Clock.Time < resumeTime) return;
        try
        {
            Advance();
        }
        catch (Exception exception)
        {
            IsDone = true;
            EngineLog.Error($"A routine of {Owner?.GetType().Name ?? "the game"} failed", exception);
        }
    }

    private void Advance()
    {
        while (Calls.TryPeek(out var steps))
        {
            if (!steps.MoveNext())
            {
                Calls.Pop();
                continue;
            }
            if (steps.Current is IEnumerator inner)
            {
                Calls.Push(inner);
                continue;
            }
            resumeTime = steps.Current is float seconds ? Clock.Time + seconds : 0;
            return;
        }
        IsDone = true;
    }
}

/// <summary>Steps all routines once a frame, in the order they were started.</summary>
public static class Routines
{
    private static readonly List<Routine> Running = [];

    /// <summary>Runs the routine up to its first wait inside this call. Without an owner it ends only by itself or by Stop.</summary>
    public static Routine Start(IEnumerator steps, Component? owner = null)
    {
        var routine = new Routine(steps, owner);
        routine.Step();
        if (!routine.IsDone) Running.Add(routine);
        return routine;
    }

    internal static void Run()
    {
        var count = Running.Count;
        for (var i = 0; i < count; i++)
            Running[i].Step();
        Running.RemoveAll(static routine => routine.IsDone);
    }

    internal static void Clear() => Running.Clear();
}
