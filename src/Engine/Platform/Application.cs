using Zelk.Frames;

namespace Zelk.Platform;

/// <summary>The program as the player's system sees it.</summary>
public static class Application
{
    private static string clipboard = "";

    static Application() => Statics.Register(typeof(Application), () =>
    {
        TargetFrameRate = 60;
        WantsToQuit = WantsToRestart = IsMinimised = IsBehind = false;
    });

    /// <summary>Game frames a second; the window never runs more, since some rules count them.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    /// <summary>Pictures a second that the screen can show.</summary>
    public static int RefreshRate { get; set; } = 60;

    /// <summary>The player has put the game aside.</summary>
    public static bool IsMinimised { get; set; }

    /// <summary>Another window has taken the keyboard.</summary>
    public static bool IsBehind { get; set; }

    /// <summary>Set to end the program after the present frame.</summary>
    public static bool WantsToQuit { get; private set; }

    /// <summary>The program starts anew after its end.</summary>
    public static bool WantsToRestart { get; private set; }

    /// <summary>The text on the system's clipboard; the window connects it.</summary>
    public static Func<string> ReadClipboard { get; set; } = static () => clipboard;

    public static Action<string> WriteClipboard { get; set; } = static text => clipboard = text;

    public static void Quit() => WantsToQuit = true;

    public static void Restart() => WantsToQuit = WantsToRestart = true;

    /// <summary>Shows a page in the player's browser. Anything but a whole http or https address is refused.</summary>
    public static bool OpenAddress(string? address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https")) return false;
        try
        {
            if (OperatingSystem.IsWindows()) System.Diagnostics.Process.Start(new System.Diagnostics.ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true })?.Dispose();
            else System.Diagnostics.Process.Start(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [uri.AbsoluteUri])?.Dispose();
            return true;
        }
        catch (Exception exception) when (exception is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            EngineLog.Warning("The browser can't be opened: " + exception.Message);
            return false;
        }
    }
}
