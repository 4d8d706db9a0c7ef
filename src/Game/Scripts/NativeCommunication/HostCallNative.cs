/*
 * Passes the game's requests for login, payment, restart and quitting to one replaceable host
 * object, and purchase calls one step further to that host's store. The language, the country and
 * the machine's hash are read from the operating system here, so they stay the same whichever host
 * is set.
 */
using System.Runtime.InteropServices;

namespace GameFramework;

/// <summary>What the game asks of the system it runs on.</summary>
public static class HostCallNative
{
    /// <summary>
    /// The callback puts a new DesktopHost in place, so a host set through the property is gone
    /// once it has run.
    /// </summary>
    static HostCallNative() => Statics.Register(typeof(HostCallNative), () => Host = new DesktopHost());

    public static IHost Host { get; set; } = new DesktopHost();

    public static AccountPlatform GetPlatform() => Host.Platform;

    public static string GetPackageName() => Host.PackageName;

    public static string GetAppVersion() => Host.AppVersion;

    public static string GetAndroidScreenSafeArea() => Host.ScreenSafeArea;

    /// <summary>Names this installation; a guest's account hangs on it.</summary>
    public static string GetDeviceUniqueID() => $"|||{Host.AdvertisingId}|{GetMachineId()}|";

    public static void Login(AccountPlatform platform) => Host.Login(platform);

    public static void EnterGame(string jsonString) => Host.EnterGame(jsonString);

    public static bool ShowNativeQuitDialog() => Host.ShowQuitDialog();

    public static void RestartApplication() => Host.Restart();

    public static void Purchase(StartPurchaseData purchase) => Host.Store.Purchase(purchase);

    public static void RestorePurchase() => Host.Store.RestorePurchase();

    public static void DeleteOrder(string orderID) => Host.Store.DeleteOrder(orderID);

    public static void RestoreOrder(string orderID) => Host.Store.RestoreOrder(orderID);

    public static void ClearPurchase() => Host.Store.ClearPurchase();

    /// <summary>The kind of computer and its system.</summary>
    public static string GetDeviceInfo() => $"{RuntimeInformation.OSArchitecture}-{RuntimeInformation.OSDescription}";

    /// <returns>The region's two letters, or nothing.</returns>
    public static string GetDeviceCountry()
    {
        // "zh-CN" gives "CN", and "en_US.UTF-8" gives "US". In "C.UTF-8" the second part is "UTF",
        // which isn't two letters, so the result is empty.
        var parts = GetDeviceLanguage().Split('-', '_', '.');
        return parts.Length > 1 && parts[1].Length == 2 ? parts[1] : "";
    }

    /// <returns>The system's language and region, such as "zh-CN" or "en_US.UTF-8".</returns>
    public static string GetDeviceLanguage()
    {
        // LC_ALL overrides LANG, but only when it isn't empty.
        if (!OperatingSystem.IsWindows())
            return Environment.GetEnvironmentVariable("LC_ALL") is { Length: > 0 } all ? all : Environment.GetEnvironmentVariable("LANG") ?? "";
        var name = new char[85];
        var length = GetUserDefaultLocaleName(name, name.Length);
        // The length Windows returns counts the closing null character, which is cut off here;
        // zero means that the call failed.
        return length > 0 ? new string(name, 0, length - 1) : "";
    }

    /// <summary>
    /// Eight bytes of the hash become 16 hex digits. They depend on the machine's name alone, so
    /// renaming the machine changes GetDeviceUniqueID too.
    /// </summary>
    private static string GetMachineId() => Convert.ToHexStringLower(
        System.Security.Cryptography.SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(Environment.MachineName)).AsSpan(0, 8));

    [DllImport("kernel32.dll", CharSet = CharSet.Unicode)]
    private static extern int GetUserDefaultLocaleName([Out] char[] name, int length);
}
