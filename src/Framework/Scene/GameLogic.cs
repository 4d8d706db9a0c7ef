using Zelk.Platform;

namespace GameFramework;

/// <summary>The static toolbox of the fighting layer: pause, screen measures, random numbers.</summary>
public static partial class GameLogic
{
    public const int DesignWidth = 720;
    public const int DesignHeight = 1280;

    static GameLogic() => Statics.Register(typeof(GameLogic), () => (pauseCount, pace, isStopped, absence) = (0, 1, false, Absence.None));

    public static int ScreenWidth => (int)Display.PixelSize.X;

    public static int ScreenHeight => (int)Display.PixelSize.Y;

    public static float ScreenRatio => (float)ScreenHeight / ScreenWidth;

    /// <summary>The design's width; <see cref="Height"/> is what the screen shows of its height at that width.</summary>
    public static int Width => DesignWidth;

    public static int Height => (int)(ScreenHeight * 720f / ScreenWidth);

    public static float WidthScale => (float)Width / DesignWidth;

    public static float HeightScale => (float)Height / DesignHeight;

    public static Vector2 ScreenSize => new(ScreenWidth * 1280f / ScreenHeight, 1280);

    /// <returns>A whole number from the minimum up to, but not including, the maximum.</returns>
    public static int Random(int min, int max) => Chance.Range(min, max);

    /// <returns>A number from the minimum to the maximum, both included.</returns>
    public static float Random(float min, float max) => Chance.Range(min, max);
}
