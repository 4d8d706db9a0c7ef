namespace Common.Util;

/// <summary>
/// Calls registered functions every frame. Those on game time stop while the game is paused; the others always run. Functions run in
/// the order they were registered, over the list as it stood when the run began.
/// </summary>
public sealed class Updater : Component
{
    private static Updater? updater;

    private readonly CallList<Action<float>> onUpdateIgnoreTime = new();
    private readonly CallList<Action<float>> onUpdate = new();
    private readonly CallList<Action<float>> onUpdateUI = new();
    private readonly CallList<Action<float>> onUpdateUIIgnoreTime = new();
    private readonly CallList<Action> onLateUpdate = new();
    private readonly CallList<Action> onFixedUpdate = new();

    /// <summary>Game time since the start, in seconds.</summary>
    public static float AliveTime => Clock.Time;

    /// <summary>The frame's game time; 0 while paused.</summary>
    public static float delta => Clock.Delta;

    public static float deltaIgnoreTime => Clock.UnscaledDelta;

    public static float unscaleAliveTime => Clock.UnscaledTime;

    /// <param name="name">A label for readers of the code.</param>
    /// <param name="func">Takes the frame's time in seconds.</param>
    /// <param name="ignoreTimeScale">Runs also while the game is paused.</param>
    public static void AddUpdate(string name, Action<float> func, bool ignoreTimeScale = false)
    {
        var hub = GetUpdater();
        (ignoreTimeScale ? hub.onUpdateIgnoreTime : hub.onUpdate).Add(func);
    }

    /// <summary>Takes back the newest registration of the function, on whichever clock.</summary>
    public static void RemoveUpdate(string name, Action<float> func)
    {
        if (!updater.IsAlive()) return;
        updater.onUpdate.Remove(func);
        updater.onUpdateIgnoreTime.Remove(func);
    }

    public static void AddUpdateUI(Action<float> func, bool ignoreTimeScale)
    {
        var hub = GetUpdater();
        (ignoreTimeScale ? hub.onUpdateUIIgnoreTime : hub.onUpdateUI).Add(func);
    }

    public static void RemoveUpdateUI(Action<float> func)
    {
        if (!updater.IsAlive()) return;
        updater.onUpdateUI.Remove(func);
        updater.onUpdateUIIgnoreTime.Remove(func);
    }

    public static void AddLateUpdate(Action func) => GetUpdater().onLateUpdate.Add(func);

    public static void RemoveLateUpdate(Action func) => updater.OrNull()?.onLateUpdate.Remove(func);

    public static void AddFixedUpdate(Action func) => GetUpdater().onFixedUpdate.Add(func);

    public static void RemoveFixedUpdate(Action func) => updater.OrNull()?.onFixedUpdate.Remove(func);

    public static Updater GetUpdater()
    {
        if (updater.IsAlive()) return updater;
        var host = new SceneObject("updater");
        host.Persist();
        return updater = Get(host);
    }

    public static Updater Get(SceneObject sceneObject) => sceneObject.GetComponent<Updater>() ?? sceneObject.AddComponent<Updater>();

    public static void UpdaterDeinit()
    {
        updater.OrNull()?.SceneObject.Destroy();
        updater = null;
    }

    // The pause is read anew before each list: a function may pause the game for those after it.
    protected override void OnUpdate()
    {
        Run(onUpdateIgnoreTime, deltaIgnoreTime);
        if (!GameLogic.Paused) Run(onUpdate, delta);
        if (!GameLogic.Paused) Run(onUpdateUI, delta);
        Run(onUpdateUIIgnoreTime, deltaIgnoreTime);
    }

    protected override void OnLateUpdate() => RunUnlessPaused(onLateUpdate);

    protected override void OnFixedUpdate() => RunUnlessPaused(onFixedUpdate);

    private static void Run(CallList<Action<float>> list, float time) => list.Run(time, static (function, time) => function(time));

    private static void RunUnlessPaused(CallList<Action> list)
    {
        if (!GameLogic.Paused) list.Run(0, static (function, _) => function());
    }
}
