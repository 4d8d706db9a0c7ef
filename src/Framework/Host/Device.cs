using System.Runtime.InteropServices;

namespace GameFramework;

/// <summary>What the computer says of itself.</summary>
public static class Device
{
    /// <summary>The kind of computer and its system.</summary>
    public static string Info => $"{RuntimeInformation.OSArchitecture}-{RuntimeInformation.OSDescription}";

    /// <summary>The region's two letters, or nothing.</summary>
    public static string Country => Language.Split('-', '_', '.') is [_, { Length: 2 } region, ..] ? region : "";

    /// <summary>The system's language and region, such as "zh-CN" or "en_US.UTF-8".</summary>
    public static string Language
    {
        get
        {
            if (!OperatingSystem.IsWindows())
                return Environment.GetEnvironmentVariable("LC_ALL") is { Length: > 0 } all ? all : Environment.GetEnvironmentVariable("LANG") ?? "";
            var name = new char[85];
            var length = GetUserDefaultLocaleName(name, name.Length);
            return length > 0 ? new string(name, 0, length - 1) : "";
        }
    }

    [DllImport("kernel32.dll", CharSet = CharSet.Unicode)]
    private static extern int GetUserDefaultLocaleName([Out] char[] name, int length);
}
