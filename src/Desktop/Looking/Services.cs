using GameFramework;
using Zelk.Frames;

namespace Zelk.Desktop.Looking;

/// <summary>What a screen or a battle needs that is shown without the game around it.</summary>
internal static class Services
{
    private static bool areReady;

    static Services() => Statics.Register(typeof(Services), static () => areReady = false);

    /// <summary>Makes tables, texts, settings and panels ready. A second call does nothing.</summary>
    public static void Start()
    {
        if (areReady) return;
        areReady = true;
        GameSceneLoader.InitializeServices();
        GameLauncher.InitializeScreens();
    }
}
