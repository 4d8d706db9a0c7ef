using System.Collections.Concurrent;

namespace Zelk.Desktop.Devices;

/// <summary>
/// Something the graphics or sound device keeps for the game. It is given back at once when disposed, else when nobody refers to it
/// any more; either way between two frames, since the devices only listen to the main thread.
/// </summary>
internal abstract class DeviceResource : IDisposable
{
    private static readonly ConcurrentQueue<DeviceResource> Unused = new();

    private bool isUnused;

    ~DeviceResource() => GiveBack();

    /// <summary>Once a frame.</summary>
    public static void FreeUnused()
    {
        while (Unused.TryDequeue(out var resource))
            resource.Free();
    }

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        GiveBack();
    }

    protected abstract void Free();

    private void GiveBack()
    {
        if (isUnused) return;
        isUnused = true;
        Unused.Enqueue(this);
    }
}
