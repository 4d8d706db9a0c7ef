using Zelk.Platform;

namespace Zelk.Graphics;

/// <summary>How much the computer can spend on the picture of the world. It is found out while playing, and kept.</summary>
public static class Quality
{
    private const string Key = "Quality";

    public const int Full = 0, Least = 3;

    /// <summary>From <see cref="Full"/> to <see cref="Least"/>.</summary>
    public static int Level { get; set; }

    /// <summary>Pixels drawn for each one of the screen, in each direction.</summary>
    public static float Resolution => Level == Full ? 1 : Level == Least ? 0.6f : 0.75f;

    public static bool HasShadows => Level < 2;

    public static bool HasLines => Level < Least;

    /// <returns>False before the first measurement.</returns>
    public static bool Load()
    {
        Level = Math.Clamp(Preferences.GetInt(Key), Full, Least);
        return Preferences.Has(Key);
    }

    public static void Save(int level) => Preferences.Set(Key, level);
}
