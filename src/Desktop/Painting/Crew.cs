using System.Runtime.ExceptionServices;

namespace Zelk.Desktop.Painting;

/// <summary>Has all cores do one stage after the other, while the calling thread goes on with something else.</summary>
internal sealed class Crew
{
    private readonly IStage[] stages;
    private readonly int[] begun;
    private readonly SemaphoreSlim start = new(0);
    private readonly Barrier stageEnd;
    private readonly ManualResetEventSlim end = new(true);
    private ExceptionDispatchInfo? failure;

    /// <param name="size">How many threads.</param>
    /// <param name="stages">Each begins when the one before is done.</param>
    public Crew(int size, params IStage[] stages)
    {
        this.stages = stages;
        begun = new int[stages.Length];
        stageEnd = new(size);
        for (var i = 0; i < size; i++)
        {
            var worker = i;
            new Thread(() => Work(worker)) { IsBackground = true, Name = "painter " + worker }.Start();
        }
    }

    public void Start()
    {
        Array.Clear(begun);
        end.Reset();
        start.Release(stageEnd.ParticipantCount);
    }

    /// <summary>Waits until all is done.</summary>
    public void Wait()
    {
        end.Wait();
        var thrown = failure;
        failure = null;
        thrown?.Throw();
    }

    private void Work(int worker)
    {
        while (true)
        {
            start.Wait();
            for (var i = 0; i < stages.Length; i++)
            {
                Work(worker, stages[i], ref begun[i]);
                stageEnd.SignalAndWait();
            }
            if (worker == 0) end.Set();
        }
    }

    private void Work(int worker, IStage stage, ref int next)
    {
        for (var job = Interlocked.Increment(ref next) - 1; job < stage.Jobs; job = Interlocked.Increment(ref next) - 1)
            try
            {
                stage.Do(worker, job);
            }
            catch (Exception exception)
            {
                // The other jobs are done all the same, or who needs them would wait for ever; who waits for the picture hears of it.
                failure = ExceptionDispatchInfo.Capture(exception);
            }
    }
}
