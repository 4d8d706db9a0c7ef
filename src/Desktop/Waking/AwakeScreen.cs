namespace Zelk.Desktop.Waking;

/// <summary>
/// Keeps the screen from dimming and sleeping while the game is in sight, though nobody may touch anything for minutes. All systems
/// forget it when the game ends, however it ends.
/// </summary>
internal static class AwakeScreen
{
    private static bool isKept;

    /// <summary>Once there is a window, and on its thread. May be called every frame.</summary>
    public static void Keep(bool isAwake)
    {
        if (isKept == isAwake) return;
        isKept = isAwake;
        if (OperatingSystem.IsWindows()) WindowsScreen.Keep(isAwake);
        else if (OperatingSystem.IsMacOS()) MacScreen.Keep(isAwake);
        else if (OperatingSystem.IsLinux())
        {
            X11Screen.Keep(isAwake);
            DesktopScreen.Keep(isAwake);
        }
    }
}
