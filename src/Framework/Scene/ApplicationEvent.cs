using Zelk.Platform;

namespace GameFramework;

/// <summary>Notices when the player puts the game aside. Fights wait until they are back.</summary>
public sealed class ApplicationEvent : Component
{
    // In a game that goes on no frame takes this long.
    private static readonly TimeSpan LongestFrame = TimeSpan.FromSeconds(5);

    private DateTimeOffset lastFrame = DateTimeOffset.UtcNow;
    private bool wasMinimised;

    static ApplicationEvent() => Statics.Register(typeof(ApplicationEvent), static () => isPause = isFirstInGame = true);

    /// <summary>The window was minimised, or the computer has slept. A fight shows its pause menu.</summary>
    public static event Action? Event_PutAside;

    /// <summary>True until the player came back for the first time.</summary>
    public static bool isPause { get; private set; } = true;

    /// <summary>The game was neither put aside nor taken up again yet.</summary>
    public static bool isFirstInGame { get; private set; } = true;

    public static bool isQuiting => Application.WantsToQuit;

    protected override void OnUpdate()
    {
        var (now, last) = (DateTimeOffset.UtcNow, lastFrame);
        lastFrame = now;
        var isMinimised = Application.IsMinimised;
        if ((isMinimised && !wasMinimised) || now - last > LongestFrame) Event_PutAside.Raise();
        if (isMinimised == wasMinimised) return;
        GameLogic.SetAbsent(Absence.WindowMinimised, isMinimised);
        wasMinimised = isMinimised;
        if (isFirstInGame) isFirstInGame = false;
        else isPause = wasMinimised;
    }
}
