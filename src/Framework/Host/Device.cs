using System.Runtime.InteropServices;
using System.Text;

namespace GameFramework;

/// <summary>What the computer says of itself.</summary>
public static class Device
{
    private const string MacFoundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

    /// <summary>The kind of computer and its system.</summary>
    public static string Info => $"{RuntimeInformation.OSArchitecture}-{RuntimeInformation.OSDescription}";

    /// <summary>The region's two letters, or nothing.</summary>
    public static string Country => Language.Split('-', '_', '.', '@').Skip(1).FirstOrDefault(static part => part.Length == 2, "");

    /// <summary>The system's language and region, such as "zh-CN", "zh-Hans_CN" or "en_US.UTF-8".</summary>
    public static string Language
    {
        get
        {
            if (!OperatingSystem.IsWindows())
                return Variable("LC_ALL") ?? Variable("LANG") ?? (OperatingSystem.IsMacOS() ? AskMac() : "");
            var name = new char[85];
            var length = GetUserDefaultLocaleName(name, name.Length);
            return length > 0 ? new string(name, 0, length - 1) : "";
        }
    }

    private static string? Variable(string name) => Environment.GetEnvironmentVariable(name) is { Length: > 0 } value ? value : null;

    // A program that was started by a double-click gets no variables there.
    private static string AskMac()
    {
        const uint Utf8 = 0x08000100;
        var locale = CFLocaleCopyCurrent();
        var name = new byte[85];
        var isKnown = CFStringGetCString(CFLocaleGetIdentifier(locale), name, name.Length, Utf8) != 0;
        CFRelease(locale);
        return isKnown ? Encoding.UTF8.GetString(name).TrimEnd('\0') : "";
    }

    [DllImport(MacFoundation)]
    private static extern nint CFLocaleCopyCurrent();

    [DllImport(MacFoundation)]
    private static extern nint CFLocaleGetIdentifier(nint locale);

    [DllImport(MacFoundation)]
    private static extern byte CFStringGetCString(nint text, [Out] byte[] buffer, nint length, uint encoding);

    [DllImport(MacFoundation)]
    private static extern void CFRelease(nint thing);

    [DllImport("kernel32.dll", CharSet = CharSet.Unicode)]
    private static extern int GetUserDefaultLocaleName([Out] char[] name, int length);
}
