namespace Zelk.Frames;

/// <summary>Awaitable moments of the frame. They resume on the main thread, in the order the waiting began.</summary>
public static class Wait
{
    private static readonly List<Waiter> Waiters = [];
    private static readonly List<Waiter> EndOfFrameWaiters = [];

    public static Task NextFrame(CancellationToken cancel = default) => Frames(1, cancel);

    public static Task Frames(int count, CancellationToken cancel = default)
    {
        var due = Clock.Frame + count;
        return Until(() => Clock.Frame >= due, cancel);
    }

    /// <summary>Asked once each frame, the first time in the coming pass.</summary>
    public static Task Until(Func<bool> condition, CancellationToken cancel = default) => Add(Waiters, condition, cancel);

    public static Task Seconds(float seconds, CancellationToken cancel = default)
    {
        var due = Clock.Time + seconds;
        return Until(() => Clock.Time >= due, cancel);
    }

    /// <summary>Goes on while the game is paused.</summary>
    public static Task UnscaledSeconds(float seconds, CancellationToken cancel = default)
    {
        var due = Clock.UnscaledTime + seconds;
        return Until(() => Clock.UnscaledTime >= due, cancel);
    }

    /// <summary>After all late updates, before the frame is drawn.</summary>
    public static Task EndOfFrame(CancellationToken cancel = default) => Add(EndOfFrameWaiters, static () => true, cancel);

    /// <summary>Lets a task run on its own; a failure is logged.</summary>
    public static void Forget(this Task task) => _ = Watch(task);

    internal static void Run() => Run(Waiters);

    internal static void RunEndOfFrame() => Run(EndOfFrameWaiters);

    internal static void Clear()
    {
        Waiters.Clear();
        EndOfFrameWaiters.Clear();
    }

    private static Task Add(List<Waiter> list, Func<bool> condition, CancellationToken cancel)
    {
        if (cancel.IsCancellationRequested) return Task.FromCanceled(cancel);
        // Continuations run inside SetResult, so that waiters resume in order and see the state of that moment.
        var signal = new TaskCompletionSource();
        list.Add(new(condition, signal, cancel));
        return signal.Task;
    }

    private static void Run(List<Waiter> list)
    {
        var count = list.Count;
        for (var i = 0; i < count && i < list.Count;)
        {
            var waiter = list[i];
            if (!waiter.Cancel.IsCancellationRequested && !IsTrue(waiter))
            {
                i++;
                continue;
            }
            list.RemoveAt(i);
            count--;
            if (waiter.Cancel.IsCancellationRequested) waiter.Signal.TrySetCanceled(waiter.Cancel);
            else waiter.Signal.TrySetResult();
        }
    }

    private static bool IsTrue(Waiter waiter)
    {
        try
        {
            return waiter.Condition();
        }
        catch (Exception exception)
        {
            waiter.Signal.TrySetException(exception);
            return true;
        }
    }

    // No "async void": whoever counts those, as a test runner does, would wait for ever for what never comes.
    private static async Task Watch(Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception exception)
        {
            EngineLog.Error("A task nobody waits for failed", exception);
        }
    }

    private readonly record struct Waiter(Func<bool> Condition, TaskCompletionSource Signal, CancellationToken Cancel);
}
