namespace Zelk.Desktop.Devices;

/// <summary>Has the graphics card, or the cores that stand in for it, begin with what it was told so far.</summary>
internal static unsafe class GraphicsQueue
{
    // Without it everything is drawn all the same, only later.
    private static readonly delegate* unmanaged<void> flush = (delegate* unmanaged<void>)GraphicsLibrary.Find("glFlush");

    public static void Start()
    {
        if (flush != null) flush();
    }
}
