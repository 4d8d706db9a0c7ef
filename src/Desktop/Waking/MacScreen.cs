/*
 * Holds a power assertion with macOS while the screen is to stay lit, and gives it back
 * afterwards. AwakeScreen calls only when the wish changes, beginning with true, so creation and
 * release take turns and one field is enough for the id.
 */
using System.Runtime.InteropServices;

namespace Zelk.Desktop.Waking;

/// <summary>Tells a Mac whether the screen is needed.</summary>
internal static partial class MacScreen
{
    private const string Power = "/System/Library/Frameworks/IOKit.framework/IOKit";
    private const string Foundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

    private static uint assertion;

    public static void Keep(bool isAwake)
    {
        const uint On = 255;
        if (!isAwake)
        {
            // The id comes from the last creation; creating a second assertion before this release
            // would overwrite the first id, and nothing could release that one.
            _ = IOPMAssertionRelease(assertion);
            return;
        }
        var (kind, name) = (TextOf("PreventUserIdleDisplaySleep"), TextOf("Zelk"));
        _ = IOPMAssertionCreateWithName(kind, On, name, out assertion);
        // Strings from a Create function belong to the caller, so both references are given up
        // here, or each call would leak them.
        CFRelease(kind);
        CFRelease(name);
    }

    private static nint TextOf(string text)
    {
        const uint Utf8 = 0x08000100;
        return CFStringCreateWithCString(0, text, Utf8);
    }

    [LibraryImport(Power)]
    private static partial int IOPMAssertionCreateWithName(nint kind, uint level, nint name, out uint assertion);

    [LibraryImport(Power)]
    private static partial int IOPMAssertionRelease(uint assertion);

    [LibraryImport(Foundation, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint CFStringCreateWithCString(nint allocator, string text, uint encoding);

    [LibraryImport(Foundation)]
    private static partial void CFRelease(nint thing);
}
