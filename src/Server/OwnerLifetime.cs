namespace Zelk.Server;

/// <summary>Leaves the signals of the process to the program that runs the server; the usual lifetime would catch them.</summary>
internal sealed class OwnerLifetime : IHostLifetime
{
    public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

    public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
}
