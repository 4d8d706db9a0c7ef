using Zelk.Platform;

namespace GameFramework;

/// <summary>Remembers, for each screen, whether the player skips the show before a prize.</summary>
internal static class SkippedShow
{
    /// <param name="choice">The player's choice on the screen.</param>
    /// <param name="screen">The screen's name.</param>
    public static void Remember(ToggleButton choice, string screen) =>
        choice.onValueChanged.AddListener(isOn => Preferences.Set(KeyOf(screen), isOn ? 1 : 0));

    /// <summary>Shows the choice of whoever is signed in.</summary>
    public static void Recall(ToggleButton choice, string screen) => choice.SetIsOnWithoutNotify(Preferences.GetInt(KeyOf(screen)) == 1);

    private static string KeyOf(string screen) => LocalSaveSystem.GetAccountKey("SkipsShow" + screen);
}
