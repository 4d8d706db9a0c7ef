using Zelk.Platform;

namespace GameFramework;

/// <summary>Remembers whether the player has put the game aside.</summary>
public sealed class ApplicationEvent : Component
{
    private bool wasMinimised;

    static ApplicationEvent() => Statics.Register(typeof(ApplicationEvent), static () => isPause = isFirstInGame = true);

    /// <summary>True until the player came back for the first time.</summary>
    public static bool isPause { get; private set; } = true;

    /// <summary>The game was neither put aside nor taken up again yet.</summary>
    public static bool isFirstInGame { get; private set; } = true;

    public static bool isQuiting => Application.WantsToQuit;

    protected override void OnUpdate()
    {
        if (Application.IsMinimised == wasMinimised) return;
        wasMinimised = Application.IsMinimised;
        if (isFirstInGame) isFirstInGame = false;
        else isPause = wasMinimised;
    }
}
