namespace Zelk.Desktop.Devices;

/// <summary>Has the cores that stand in for a graphics card begin with what they were told so far.</summary>
internal static unsafe class GraphicsQueue
{
    // Without it everything is drawn all the same, only later.
    private static readonly delegate* unmanaged<void> flush = (delegate* unmanaged<void>)GraphicsLibrary.Find("glFlush");

    public static void Start()
    {
        if (flush != null) flush();
    }
}
