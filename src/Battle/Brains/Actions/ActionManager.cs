namespace GameFramework;

/// <summary>Carries out actions one after another, each for one tick at least. It stands still while the fight is paused.</summary>
public class ActionManager
{
    // Each action takes a frame, which counts as one of the faster rate.
    private const float Tick = 1 / 60f;

    // Every blow waits for something: what is done is taken again.
    private static readonly Stack<ActionWait> spareWaits = new();
    private static readonly Stack<ActionDelegate> spareCalls = new();

    // What a wait leads to begins when the wait should have ended, not when a frame noticed: else slow machines would shoot less.
    private static float? moment;

    private readonly Queue<ActionBase> actionQueue = new();
    private readonly Action<float> update;
    private ActionBase? running;
    private float since;
    private bool isRegistered;

    public ActionManager() => update = OnUpdate;

    public ActionBase? CurrentAction => actionQueue.TryPeek(out var action) ? action : null;

    public bool IsPaused { get; set; }

    /// <summary>The moment that what runs now belongs to, a little before the frame's.</summary>
    internal static float Moment => moment ?? Updater.AliveTime;

    /// <param name="IgnoreTimeScale">Whether it goes on during a pause.</param>
    public void Init(bool IgnoreTimeScale)
    {
        if (isRegistered) return;
        isRegistered = true;
        Updater.AddUpdate("ActionBasic", update, IgnoreTimeScale);
        OnInit();
    }

    public void DeInit()
    {
        OnDeInit();
        ActionClear();
        Updater.RemoveUpdate("ActionBasic", update);
        isRegistered = false;
    }

    /// <summary>Breaks off all that is queued.</summary>
    public void ActionClear()
    {
        while (actionQueue.TryDequeue(out var action))
        {
            action.ForceEnd();
            if (action != running) TakeBack(action);
        }
        OnActionClear();
    }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    public void AddAction(ActionBase action)
    {
        if (actionQueue.Count == 0) since = Moment;
        actionQueue.Enqueue(action);
    }

    public void AddActionWait(float waitTime)
    {
        if (!spareWaits.TryPop(out var wait)) wait = new ActionWait(0) { IsSpare = true };
        wait.waitTime = waitTime;
        AddAction(wait);
    }

    public void AddActionIgnoreWait(float waitTime) => AddAction(new ActionWaitIgnoreTime(waitTime));

    /// <param name="callback">What to do.</param>
    /// <param name="triggerActionWhenForceEnd">Whether it is done all the same when the queue is cleared.</param>
    public void AddActionDelegate(Action? callback, bool triggerActionWhenForceEnd = false)
    {
        if (!spareCalls.TryPop(out var call)) call = new ActionDelegate(null) { IsSpare = true };
        call.Set(callback, triggerActionWhenForceEnd);
        AddAction(call);
    }

    public void AddActionWaitDelegate(float waitTime, Action? callback)
    {
        AddActionWait(waitTime);
        AddActionDelegate(callback);
    }

    public void AddActionIgnoreWaitDelegate(float waitTime, Action? callback)
    {
        AddActionIgnoreWait(waitTime);
        AddActionDelegate(callback);
    }

    protected virtual void OnInit()
    {
    }

    protected virtual void OnDeInit()
    {
    }

    protected virtual void OnActionClear()
    {
    }

    // One that its own action has emptied must not lose what was queued since.
    protected virtual void OnUpdate(float delta)
    {
        if (!actionQueue.TryPeek(out var action)) return;
        if (IsPaused)
        {
            since = Updater.AliveTime;
            return;
        }
        running = action;
        try
        {
            moment = since;
            action.Init();
            moment = null;
            action.Update();
        }
        finally
        {
            (running, moment) = (null, null);
            if (action.IsEnd) Finish(action);
        }
    }

    private void Finish(ActionBase action)
    {
        if (actionQueue.TryPeek(out var head) && head == action)
        {
            actionQueue.Dequeue();
            since = MathF.Min(action.DueEnd + Tick, Updater.AliveTime);
        }
        TakeBack(action);
    }

    private static void TakeBack(ActionBase action)
    {
        if (!action.IsSpare) return;
        action.Reset();
        if (action is ActionWait wait)
        {
            spareWaits.Push(wait);
        }
        else if (action is ActionDelegate call)
        {
            call.Set(null, false);
            spareCalls.Push(call);
        }
    }
}
