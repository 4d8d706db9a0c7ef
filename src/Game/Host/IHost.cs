namespace GameFramework;

/// <summary>
/// The side of the system that a game can't do by itself: accounts, the store, what the device says of itself. It answers through
/// <see cref="NativeCallHost"/>.
/// </summary>
public interface IHost
{
    /// <summary>The platform whose accounts the host signs in with.</summary>
    AccountPlatform Platform { get; }

    /// <summary>The stores whose accounts the player may sign in with, or bind a guest's account to.</summary>
    IReadOnlyList<AccountPlatform> Logins { get; }

    string AppVersion { get; }

    string PackageName { get; }

    IStore Store { get; }

    /// <summary>Left, top, right and bottom edges of the screen that something covers, in pixels and separated by commas.</summary>
    string ScreenSafeArea { get; }

    /// <summary>A random id made once for this installation.</summary>
    string AdvertisingId { get; }

    /// <summary>What the computer is called in its network.</summary>
    string MachineName { get; }

    /// <summary>Answers with <see cref="NativeCallHost.PlatformLoginSuccess"/> or <see cref="NativeCallHost.PlatformLoginFailed"/>.</summary>
    void Login(AccountPlatform platform);

    /// <summary>Signs in without a word to the player, and answers as <see cref="Login"/> does.</summary>
    void LoginSilently(AccountPlatform platform);

    void Logout(int platform);

    /// <summary>The player is in.</summary>
    void EnterGame(string json);

    void LevelUp(int level);

    /// <summary>A rewarded video is about to be shown.</summary>
    void StartWatchAD();

    /// <summary>The video's window is closed, or it never showed.</summary>
    void StopWatchAD();

    /// <summary>Leads the player to where the game can be rated.</summary>
    void GotoRate();

    void Vibrate(int milliseconds);

    /// <summary>Ends the game and starts it again.</summary>
    void Restart();

    /// <returns>Whether the host asks the player itself before the game is left.</returns>
    bool ShowQuitDialog();
}
