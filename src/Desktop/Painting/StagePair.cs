namespace Zelk.Desktop.Painting;

/// <summary>Two stages that needn't wait for each other.</summary>
internal sealed class StagePair(IStage first, IStage second) : IStage
{
    public int Jobs => first.Jobs + second.Jobs;

    public void Do(int worker, int job)
    {
        if (job < first.Jobs) first.Do(worker, job);
        else second.Do(worker, job - first.Jobs);
    }
}
