namespace GameFramework;

/// <summary>What the game asks of the system it runs on.</summary>
public static class HostCallNative
{
    // Whoever comes back over another network, which calls the computer otherwise, must be known again.
    private static string? machineId;

    static HostCallNative() => Statics.Register(typeof(HostCallNative), () => (Host, machineId) = (new DesktopHost(), null));

    public static IHost Host { get; set; } = new DesktopHost();

    public static AccountPlatform GetPlatform() => Host.Platform;

    public static IReadOnlyList<AccountPlatform> GetLogins() => Host.Logins;

    public static string GetPackageName() => Host.PackageName;

    public static string GetAppVersion() => Host.AppVersion;

    public static string GetAndroidScreenSafeArea() => Host.ScreenSafeArea;

    /// <summary>Names this installation; a guest's account hangs on it.</summary>
    public static string GetDeviceUniqueID() => $"|||{Host.AdvertisingId}|{machineId ??= GetMachineId()}|";

    public static void Login(AccountPlatform platform) => Host.Login(platform);

    public static void LoginSilently(AccountPlatform platform) => Host.LoginSilently(platform);

    public static void Logout(int platform) => Host.Logout(platform);

    public static void EnterGame(string jsonString) => Host.EnterGame(jsonString);

    public static void LevelUp() => Host.LevelUp(UserInfoModel.Level);

    public static void StartWatchAD() => Host.StartWatchAD();

    public static void StopWatchAD() => Host.StopWatchAD();

    public static void GotoRate() => Host.GotoRate();

    public static void Vibrate(int milliseconds) => Host.Vibrate(milliseconds);

    /// <summary>No host shares anything yet.</summary>
    public static void Share()
    {
    }

    /// <returns>The name as it is: the system itself finds the address.</returns>
    public static string GetIPV6Address(string host) => host;

    public static bool ShowNativeQuitDialog() => Host.ShowQuitDialog();

    public static void RestartApplication() => Host.Restart();

    public static void Purchase(StartPurchaseData purchase) => Host.Store.Purchase(purchase);

    public static void RestorePurchase() => Host.Store.RestorePurchase();

    public static void DeleteOrder(string orderID) => Host.Store.DeleteOrder(orderID);

    public static void FinishOrder(string orderID) => Host.Store.FinishOrder(orderID);

    public static void RestoreOrder(string orderID) => Host.Store.RestoreOrder(orderID);

    public static void ClearPurchase() => Host.Store.ClearPurchase();

    /// <inheritdoc cref="Device.Info"/>
    public static string GetDeviceInfo() => Device.Info;

    /// <inheritdoc cref="Device.Country"/>
    public static string GetDeviceCountry() => Device.Country;

    /// <inheritdoc cref="Device.Language"/>
    public static string GetDeviceLanguage() => Device.Language;

    private static string GetMachineId() => Convert.ToHexStringLower(
        System.Security.Cryptography.SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(Host.MachineName)).AsSpan(0, 8));
}
