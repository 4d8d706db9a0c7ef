using System.Runtime.InteropServices;

namespace GameFramework;

/// <summary>What the game asks of the system it runs on.</summary>
public static partial class HostCallNative
{
    /// <returns>The system's language and region, such as "zh-CN" or "en_US.UTF-8".</returns>
    public static string GetDeviceLanguage()
    {
        if (!OperatingSystem.IsWindows())
            return Environment.GetEnvironmentVariable("LC_ALL") is { Length: > 0 } all ? all : Environment.GetEnvironmentVariable("LANG") ?? "";
        var name = new char[85];
        var length = GetUserDefaultLocaleName(name, name.Length);
        return length > 0 ? new string(name, 0, length - 1) : "";
    }

    [DllImport("kernel32.dll", CharSet = CharSet.Unicode)]
    private static extern int GetUserDefaultLocaleName([Out] char[] name, int length);
}
