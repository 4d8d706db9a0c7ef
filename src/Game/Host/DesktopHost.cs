/*
 * Stands in for the phone's system on a desktop. Login, store, restart and the installation's id
 * do real work, while advertising, rating and similar calls only write to the log or do nothing.
 * Login reports an account name made of platform and AdvertisingId, so the same guest returns as
 * long as Preferences keep that id.
 */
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
            // 16 random bytes become 32 hex digits. They are saved at once, because a lost id
            // would make the next start a different guest.
            var made = Convert.ToHexStringLower(System.Security.Cryptography.RandomNumberGenerator.GetBytes(16));
            Preferences.Set(InstallId, made);
            Preferences.Save();
            return made;
        }
    }

    /// <summary>
    /// Posted instead of called directly, so the caller's own code finishes before the success
    /// arrives.
    /// </summary>
    public void Login(AccountPlatform platform) => MainThread.Post(() => NativeCallHost.PlatformLoginSuccess($"{platform}_{AdvertisingId}"));

    public void LoginSilently(AccountPlatform platform) => Login(platform);

    public void Logout(int platform) => Debug.Log("logout");

    public void EnterGame(string json) => Debug.Log("enterGame");

    public void LevelUp(int level) => Debug.Log("levelUp");

    public void StartWatchAD() => Debug.Log("startWatchAD");

    public void StopWatchAD() => Debug.Log("stopWatchAD");

    public void GotoRate() => Debug.Log("gotoRate");

    public void Vibrate(int milliseconds)
    {
    }

    public void Restart() => Application.Restart();

    public bool ShowQuitDialog() => false;
}
