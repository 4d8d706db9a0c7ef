using System.Runtime.InteropServices;
using GameFramework;
using Zelk.Platform;

namespace Zelk.Desktop.Devices;

/// <summary>Says why the program ends by itself: in the log, on the console, and on Windows, where players have none, in a box.</summary>
internal static class LastWord
{
    public const int NoOpenGL = 1940009;
    public const int Fault = 1940010;

    /// <summary>Somebody sits before the game, who can read a box and close it.</summary>
    public static bool HasReader { get; set; }

    /// <param name="textID">What to tell the player.</param>
    /// <param name="reason">Becomes part of it.</param>
    /// <param name="details">For the log and the console.</param>
    public static void Say(int textID, string reason, object? details = null)
    {
        Debug.SetLogOutputEnable(true);
        var text = TextOf(textID, reason);
        var note = details == null ? text : $"{text}\n{details}";
        Debug.LogError(note);
        Console.Error.WriteLine(note);
        const uint IsError = 0x10, ComesToFront = 0x10000;
        if (HasReader && OperatingSystem.IsWindows()) _ = MessageBox(0, text, "Zelk", IsError | ComesToFront);
    }

    private static string TextOf(int id, string reason)
    {
        try
        {
            GameSceneLoader.InitializeServices();
            return TextSystem.HasText(id) ? TextSystem.Format(id, reason, Path.Combine(DataFolder.Path, "Log")) : reason;
        }
        // The texts may be what is at fault.
        catch (Exception)
        {
            return reason;
        }
    }

    [DllImport("user32.dll", EntryPoint = "MessageBoxW", CharSet = CharSet.Unicode)]
    private static extern int MessageBox(nint owner, string text, string title, uint kind);
}
