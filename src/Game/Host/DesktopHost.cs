using Zelk.Platform;

namespace GameFramework;

/// <summary>A computer in the phone's place. It answers in the next frame, as a phone does at the earliest.</summary>
public sealed class DesktopHost : IHost
{
    private const string InstallId = "InstallId";

    public AccountPlatform Platform { get; init; } = AccountPlatform.Google;

    public IReadOnlyList<AccountPlatform> Logins { get; init; } = [];

    public string AppVersion => "1.0.0";

    public string PackageName => "com.zelk.client";

    public string ScreenSafeArea => "0,0,0,0";

    public string MachineName { get; init; } = Environment.MachineName;

    public IStore Store { get; } = new DesktopStore();

    public string AdvertisingId
    {
        get
        {
            // Who knows it can sign in as this guest: it must not be guessable.
            if (Preferences.GetText(InstallId) is { } known) return known;
            var made = Convert.ToHexStringLower(System.Security.Cryptography.RandomNumberGenerator.GetBytes(16));
            Preferences.Set(InstallId, made);
            Preferences.Save();
            return made;
        }
    }

    public void Login(AccountPlatform platform) => MainThread.Post(() => NativeCallHost.PlatformLoginSuccess($"{platform}_{AdvertisingId}"));

    public void EnterGame(string json) => Debug.Log("enterGame");

    public void Restart() => Application.Restart();

    public bool ShowQuitDialog() => false;
}
