using Zelk.Platform;

namespace GameFramework;

/// <summary>Notices when the player puts the game aside. Fights wait until they are back.</summary>
public sealed class ApplicationEvent : Component
{
    // The date may be corrected by less.
    private static readonly TimeSpan leastSleep = TimeSpan.FromSeconds(5);

    private DateTimeOffset lastDate = Time.GetUtcNow();
    private long lastFrame = Time.GetTimestamp();
    private bool wasMinimised;

    static ApplicationEvent() => Statics.Register(typeof(ApplicationEvent), static () =>
    {
        isPause = isFirstInGame = true;
        Time = new MachineTime();
    });

    /// <summary>The window was minimised or is back, the computer has slept, or another window has the keyboard, for as long as it does. A fight shows its pause menu.</summary>
    public static event Action? Event_PutAside;

    /// <summary>The program is about to end. What can't be taken up again at the next start is told to the server now.</summary>
    public static event Action? Event_Closing;

    /// <summary>Tells sleep from a frame that took long.</summary>
    public static TimeProvider Time { get; set; } = new MachineTime();

    /// <summary>True until the player came back for the first time.</summary>
    public static bool isPause { get; private set; } = true;

    /// <summary>The game was neither put aside nor taken up again yet.</summary>
    public static bool isFirstInGame { get; private set; } = true;

    public static bool isQuiting => Application.WantsToQuit;

    public static void Close() => Event_Closing.Raise();

    protected override void OnUpdate()
    {
        var isMinimised = Application.IsMinimised;
        // A fight may also have begun meanwhile: it waits as well.
        if (HasSlept() || isMinimised != wasMinimised || Application.IsBehind) Event_PutAside.Raise();
        if (isMinimised == wasMinimised) return;
        GameLogic.SetAbsent(Absence.WindowMinimised, isMinimised);
        wasMinimised = isMinimised;
        if (isFirstInGame) isFirstInGame = false;
        else isPause = wasMinimised;
    }

    private bool HasSlept()
    {
        var (date, frame) = (Time.GetUtcNow(), Time.GetTimestamp());
        var slept = date - lastDate - Time.GetElapsedTime(lastFrame, frame);
        (lastDate, lastFrame) = (date, frame);
        return slept > leastSleep;
    }
}
