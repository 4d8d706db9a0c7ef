namespace Zelk.Canvases;

/// <summary>Brings all layouts up to date before the frame is drawn.</summary>
internal static class CanvasLayout
{
    public static void Run() { }
}
