using System.Runtime.InteropServices;

namespace Zelk.Desktop.Waking;

/// <summary>
/// Asks the Linux desktops that dim and lock the screen by themselves, over their message bus. They do as asked for as long as the
/// connection lasts.
/// </summary>
internal static unsafe partial class DesktopScreen
{
    private const string Bus = "libdbus-1.so.3";
    private const string ScreenSaver = "org.freedesktop.ScreenSaver";

    private static Task last = Task.CompletedTask;
    private static nint connection;

    /// <summary>Returns at once: a desktop may take long to answer.</summary>
    public static void Keep(bool isAwake)
    {
        // Without its address the library would start a bus of its own.
        if (Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is { Length: > 0 } && NativeLibrary.TryLoad(Bus, out _))
            last = last.ContinueWith(_ => Ask(isAwake), TaskScheduler.Default);
    }

    private static void Ask(bool isAwake)
    {
        const int Session = 0;
        if (connection != 0)
        {
            dbus_connection_close(connection);
            dbus_connection_unref(connection);
            connection = 0;
        }
        if (!isAwake || (connection = dbus_bus_get_private(Session, 0)) == 0) return;
        // Else the library ends the game with the desktop's bus.
        dbus_connection_set_exit_on_disconnect(connection, 0);
        var message = dbus_message_new_method_call(ScreenSaver, "/org/freedesktop/ScreenSaver", ScreenSaver, "Inhibit");
        Add(message, "Zelk");
        Add(message, "The game is running");
        dbus_connection_send(connection, message, 0);
        dbus_connection_flush(connection);
        dbus_message_unref(message);
    }

    private static void Add(nint message, string text)
    {
        // More than the library needs to remember where it writes.
        var place = stackalloc nint[16];
        var bytes = Marshal.StringToCoTaskMemUTF8(text);
        dbus_message_iter_init_append(message, place);
        dbus_message_iter_append_basic(place, 's', &bytes);
        Marshal.FreeCoTaskMem(bytes);
    }

    [LibraryImport(Bus)]
    private static partial nint dbus_bus_get_private(int kind, nint error);

    [LibraryImport(Bus)]
    private static partial void dbus_connection_set_exit_on_disconnect(nint connection, int ends);

    [LibraryImport(Bus)]
    private static partial int dbus_connection_send(nint connection, nint message, nint serial);

    [LibraryImport(Bus)]
    private static partial void dbus_connection_flush(nint connection);

    [LibraryImport(Bus)]
    private static partial void dbus_connection_close(nint connection);

    [LibraryImport(Bus)]
    private static partial void dbus_connection_unref(nint connection);

    [LibraryImport(Bus, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint dbus_message_new_method_call(string service, string path, string face, string method);

    [LibraryImport(Bus)]
    private static partial void dbus_message_iter_init_append(nint message, nint* place);

    [LibraryImport(Bus)]
    private static partial int dbus_message_iter_append_basic(nint* place, int kind, nint* value);

    [LibraryImport(Bus)]
    private static partial void dbus_message_unref(nint message);
}
