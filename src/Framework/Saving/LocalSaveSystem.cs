/*
 * Reads and writes small values in Preferences, and the password in ProtectedStore. Values of the
 * device lie under a plain name, those of an account under a name followed by its identity.
 * GetAccountKey looks the identity up and caches it in UID; saving an identity or deleting the
 * platform's empties that cache. A new identity must therefore be saved before the account's
 * values are read or written, or they are sought under the former one.
 */
using System.Globalization;
using System.Text.Json;
using Zelk.Platform;

namespace GameFramework;

/// <summary>The client's small lasting values. Those of an account are kept under its id; the password goes to the protected store.</summary>
public static class LocalSaveSystem
{
    /// <summary>
    /// Used without an account id, so one showing counts for whichever account is signed in that
    /// day.
    /// </summary>
    private const string ShowFirstRecharge = "ShowFirstRecharge";

    /// <summary>
    /// The identity at the end of account keys; null means that it must be looked up again.
    /// </summary>
    private static string? UID;

    static LocalSaveSystem() => Statics.Register(typeof(LocalSaveSystem), () => UID = null);

    /// <summary>
    /// The member's name is the stored key, so renaming a member leaves its saved value behind. The
    /// same holds for AccountKey.
    /// </summary>
    public static string GetNoAccountKey(NoAccountKey key) => key.ToString();

    /// <summary>The key with the id of the account that signed in last; without one the bare key.</summary>
    public static string GetAccountKey(AccountKey key) => GetAccountKey(key.ToString());

    /// <inheritdoc cref="GetAccountKey(AccountKey)"/>
    public static string GetAccountKey(string key)
    {
        // The platform's id goes before the username, so saving a username changes no account key
        // while a platform id is stored. With neither, UID stays null, adds nothing to the key,
        // and is looked up again at the next call.
        UID ??= LoadPlatformUID() ?? LoadUsername();
        return key + UID;
    }

    /// <summary>Keeps the account's values for another identity, by which it will be signed in from now on.</summary>
    public static void CopyAccountValues(string identity)
    {
        // An empty key yields the identity alone. Without one there is no suffix to search for,
        // and an empty suffix would match all keys.
        if (GetAccountKey("") is not { Length: > 0 } former) return;
        // From "A1" to "B2", "SettingA1" is copied to "SettingB2". The former entry stays, and UID
        // is untouched: the new keys are used only once the new identity has been saved.
        foreach (var key in Preferences.Keys)
            if (key.EndsWith(former, StringComparison.Ordinal))
                Preferences.Set(key[..^former.Length] + identity, Preferences.GetText(key)!);
    }

    /// <summary>
    /// The password is not in Preferences, so it has to be asked for in its own store.
    /// </summary>
    public static bool HasNoAccountKey(NoAccountKey key) =>
        key == NoAccountKey.LoginPassword ? LoadPassword() != null : Preferences.Has(GetNoAccountKey(key));

    public static bool HasAccountKey(AccountKey key) => Preferences.Has(GetAccountKey(key));

    public static void SaveServerIndex(int serverIndex) => Preferences.Set(GetNoAccountKey(NoAccountKey.ServerIndex), serverIndex);

    public static int LoadServerIndex() => Preferences.GetInt(GetNoAccountKey(NoAccountKey.ServerIndex), 1);

    /// <summary>
    /// Stored as a number, so the enum's members must keep their values, or a saved platform is
    /// read as another.
    /// </summary>
    public static void SavePlatform(AccountPlatform platform) => Preferences.Set(GetNoAccountKey(NoAccountKey.Platform), (int)platform);

    public static AccountPlatform LoadPlatform() => (AccountPlatform)Preferences.GetInt(GetNoAccountKey(NoAccountKey.Platform));

    public static void SavePlatformUID(string platformUID) => SaveIdentity(NoAccountKey.PlatformUID, platformUID);

    public static string? LoadPlatformUID() => Preferences.GetText(GetNoAccountKey(NoAccountKey.PlatformUID));

    public static void DeletePlatformUID()
    {
        Preferences.Delete(GetNoAccountKey(NoAccountKey.PlatformUID));
        // The next account key falls back to the username, if one is stored.
        UID = null;
    }

    public static void SaveUsername(string username) => SaveIdentity(NoAccountKey.LoginUsername, username);

    public static string? LoadUsername() => Preferences.GetText(GetNoAccountKey(NoAccountKey.LoginUsername));

    public static void SavePassword(string password) => ProtectedStore.Set(GetNoAccountKey(NoAccountKey.LoginPassword), password);

    public static string? LoadPassword() => ProtectedStore.Get(GetNoAccountKey(NoAccountKey.LoginPassword));

    public static void SaveIsPoorDevice(bool isPoorDevice) => Preferences.Set(GetNoAccountKey(NoAccountKey.IsPoorDevice), isPoorDevice ? 1 : 0);

    public static bool LoadIsPoorDevice() => Preferences.GetInt(GetNoAccountKey(NoAccountKey.IsPoorDevice)) == 1;

    /// <summary>
    /// Lies under the account's key, so the identity of this sign-in has to be saved first.
    /// </summary>
    public static void SaveLastLoginServerID(int serverID) => Preferences.Set(GetAccountKey(AccountKey.LastLoginServerID), serverID);

    public static int LoadLastLoginServerID() => Preferences.GetInt(GetAccountKey(AccountKey.LastLoginServerID));

    public static void SaveShowDamage(bool show) => Preferences.Set(GetAccountKey(AccountKey.ShowDamage), show ? 1 : 0);

    /// <summary>
    /// The default of 1 leaves damage shown until the player turns it off.
    /// </summary>
    public static bool LoadShowDamage() => Preferences.GetInt(GetAccountKey(AccountKey.ShowDamage), 1) == 1;

    public static void SaveSetting(int setting) => Preferences.Set(GetAccountKey(AccountKey.Setting), setting);

    public static int LoadSetting() => Preferences.GetInt(GetAccountKey(AccountKey.Setting));

    public static void SaveMusicVolume(float volume) => Preferences.Set(GetAccountKey(AccountKey.MusicVolume), volume);

    /// <summary>
    /// An account that has saved no volume gets 1, the same as for sound.
    /// </summary>
    public static float LoadMusicVolume() => Preferences.GetFloat(GetAccountKey(AccountKey.MusicVolume), 1);

    public static void SaveSoundVolume(float volume) => Preferences.Set(GetAccountKey(AccountKey.SoundVolume), volume);

    public static float LoadSoundVolume() => Preferences.GetFloat(GetAccountKey(AccountKey.SoundVolume), 1);

    public static void SaveUserWeaponTypeIndex(int typeIndex) => Preferences.Set(GetAccountKey(AccountKey.WeaponType), typeIndex);

    /// <summary>
    /// Shares its key with SaveUserWeaponTypeIndex despite the different name; 1 when nothing was
    /// saved.
    /// </summary>
    public static int LoadUserWeaponIndex() => Preferences.GetInt(GetAccountKey(AccountKey.WeaponType), 1);

    public static void SaveEmojiHistory(List<int> emojis) => Preferences.Set(GetAccountKey(AccountKey.EmojiHistory), JsonSerializer.Serialize(emojis));

    /// <returns>None when nothing is saved, or nothing that can be read.</returns>
    public static List<int>? LoadEmojiHistory()
    {
        // The list is kept as JSON text under a single key, so each save replaces the whole
        // history.
        var text = Preferences.GetText(GetAccountKey(AccountKey.EmojiHistory));
        if (string.IsNullOrEmpty(text)) return null;
        try
        {
            return JsonSerializer.Deserialize<List<int>>(text);
        }
        catch (JsonException)
        {
            // Damaged text counts as no history, so the caller needs only one check for null.
            return null;
        }
    }

    public static void SaveMoviePopupTime(long time) => SaveLong(GetAccountKey(AccountKey.MoviePopupTime), time);

    public static long LoadMoviePopupTime() => LoadLong(GetAccountKey(AccountKey.MoviePopupTime));

    public static void SaveAutoLeaveRoom(bool auto) => Preferences.Set(GetAccountKey(AccountKey.AutoLeaveRoom), auto ? 1 : 0);

    public static void SaveDifficulty(int difficulty) => Preferences.Set(GetAccountKey(AccountKey.Difficulty), difficulty);

    public static int LoadDifficulty() => Preferences.GetInt(GetAccountKey(AccountKey.Difficulty));

    /// <summary>
    /// Only a stored 1 means yes, and unlike LoadShowDamage no default of 1 is given.
    /// </summary>
    public static bool LoadAutoLeaveRoom() => Preferences.GetInt(GetAccountKey(AccountKey.AutoLeaveRoom)) == 1;

    /// <summary>Notes that the first-recharge offer was shown now.</summary>
    public static void SaveShowFirstRecharge() => SaveLong(ShowFirstRecharge, TimerSystem.TimestampMillisecond);

    /// <returns>Whether the first-recharge offer was not shown yet today.</returns>
    public static bool LoadShowFirstRecharge() => TimeUtil.IsDifferentDay(LoadLong(ShowFirstRecharge), TimerSystem.TimestampMillisecond);

    /// <summary>
    /// Both kinds of identity are saved through here, so that neither can change while UID still
    /// holds the former one.
    /// </summary>
    private static void SaveIdentity(NoAccountKey key, string identity)
    {
        Preferences.Set(GetNoAccountKey(key), identity);
        // Another account may have signed in: its own values count from now on.
        UID = null;
    }

    /// <summary>
    /// Written as text, since a millisecond timestamp doesn't fit into an int. The invariant
    /// culture keeps it readable after the device's language has changed.
    /// </summary>
    private static void SaveLong(string key, long value) => Preferences.Set(key, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// Missing text, text that is no number and a number too large for a long all give 0, so
    /// callers can't tell these from a saved 0.
    /// </summary>
    private static long LoadLong(string key) => long.TryParse(Preferences.GetText(key), CultureInfo.InvariantCulture, out var value) ? value : 0;
}
