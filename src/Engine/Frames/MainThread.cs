using System.Collections.Concurrent;

namespace Zelk.Frames;

/// <summary>Brings work from any thread to the game's own, in order. Awaited work resumes here by itself.</summary>
public static class MainThread
{
    private static readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> Queue = new();
    private static readonly FrameContext Context = new();
    private static readonly ManualResetEventSlim Posted = new(false, spinCount: 0);
    private static int threadId;

    public static bool IsCurrent => Environment.CurrentManagedThreadId == threadId;

    /// <summary>Runs the action on the main thread, in the next pass over posted work: never inside this call.</summary>
    public static void Post(Action action) => Enqueue(static state => ((Action)state!)(), action);

    /// <summary>Makes the calling thread the main one.</summary>
    public static void Claim()
    {
        threadId = Environment.CurrentManagedThreadId;
        SynchronizationContext.SetSynchronizationContext(Context);
    }

    /// <summary>Lets the calling thread rest until work was posted, as the next message of a server. For those who step frames without a picture.</summary>
    public static void WaitForWork(TimeSpan most)
    {
        Posted.Reset();
        if (Queue.IsEmpty) Posted.Wait(most);
    }

    internal static void Run()
    {
        // Only what waited when the pass began, or work that posts itself again would hold up the frame for ever.
        for (var left = Queue.Count; left > 0 && Queue.TryDequeue(out var work); left--)
        {
            try
            {
                work.Call(work.State);
            }
            catch (Exception exception)
            {
                EngineLog.Error("Posted work failed", exception);
            }
        }
    }

    internal static void Clear() => Queue.Clear();

    private static void Enqueue(SendOrPostCallback call, object? state)
    {
        Queue.Enqueue((call, state));
        Posted.Set();
    }

    private sealed class FrameContext : SynchronizationContext
    {
        public override void Post(SendOrPostCallback d, object? state) => Enqueue(d, state);

        public override void Send(SendOrPostCallback d, object? state)
        {
            if (IsCurrent)
            {
                d(state);
                return;
            }
            using var done = new ManualResetEventSlim();
            Enqueue(s =>
            {
                try { d(s); }
                finally { done.Set(); }
            }, state);
            done.Wait();
        }

        public override SynchronizationContext CreateCopy() => this;
    }
}
