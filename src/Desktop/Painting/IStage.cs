namespace Zelk.Desktop.Painting;

/// <summary>Work that any core can take on job by job.</summary>
internal interface IStage
{
    int Jobs { get; }

    /// <param name="worker">Counts from 0, for memory that only one of them uses.</param>
    /// <param name="job">Counts from 0; those at the end are begun last.</param>
    void Do(int worker, int job);
}
