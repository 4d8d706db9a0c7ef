/*
 * Sets the execution state of the calling thread, so the request lasts no longer than that thread.
 */
using System.Runtime.InteropServices;

namespace Zelk.Desktop.Waking;

/// <summary>Tells Windows whether the screen is needed.</summary>
internal static partial class WindowsScreen
{
    public static void Keep(bool isAwake)
    {
        const uint NeedsSystem = 1, NeedsDisplay = 2, FromNowOn = 0x80000000;
        // FromNowOn alone drops both needs; without it a call would only restart the idle timers
        // once.
        _ = SetThreadExecutionState(isAwake ? FromNowOn | NeedsSystem | NeedsDisplay : FromNowOn);
    }

    [LibraryImport("kernel32.dll")]
    private static partial uint SetThreadExecutionState(uint needs);
}
