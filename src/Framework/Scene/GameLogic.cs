using Zelk.Platform;

namespace GameFramework;

/// <summary>The static toolbox of the fighting layer: pause, screen measures, random numbers.</summary>
public static partial class GameLogic
{
    public const int DesignWidth = 720;
    public const int DesignHeight = 1280;

    private static int pauseCount;
    private static float pace = 1;

    static GameLogic() => Statics.Register(typeof(GameLogic), () => (pauseCount, pace) = (0, 1));

    public static int ScreenWidth => (int)Display.PixelSize.X;

    public static int ScreenHeight => (int)Display.PixelSize.Y;

    public static float ScreenRatio => (float)ScreenHeight / ScreenWidth;

    /// <summary>The design's width; <see cref="Height"/> is what the screen shows of its height at that width.</summary>
    public static int Width => DesignWidth;

    public static int Height => (int)(ScreenHeight * 720f / ScreenWidth);

    public static float WidthScale => (float)Width / DesignWidth;

    public static float HeightScale => (float)Height / DesignHeight;

    public static Vector2 ScreenSize => new(ScreenWidth * 1280f / ScreenHeight, 1280);

    /// <summary>True while somebody holds a pause.</summary>
    public static bool Paused => pauseCount > 0;

    /// <summary>Takes or gives back one pause; game time stands still while at least one is held.</summary>
    public static void SetPause(bool pause)
    {
        Debug.Log("SetPause:" + pause);
        pauseCount += pause ? 1 : -1;
        Apply();
    }

    /// <summary>Slows the fight down, or sets it back to 1. A pause stays one.</summary>
    public static void SetPace(float value)
    {
        pace = value;
        Apply();
    }

    private static void Apply() => Clock.TimeScale = Paused ? 0 : pace;

    /// <returns>A whole number from the minimum up to, but not including, the maximum.</returns>
    public static int Random(int min, int max) => Chance.Range(min, max);

    /// <returns>A number from the minimum to the maximum, both included.</returns>
    public static float Random(float min, float max) => Chance.Range(min, max);
}
