namespace GameFramework;

/// <summary>Carries out actions one after another, each for one tick at least. It stands still while the fight is paused.</summary>
public class ActionManager
{
    private readonly Queue<ActionBase> actionQueue = new();
    private readonly Action<float> update;
    private bool isRegistered;

    public ActionManager() => update = OnUpdate;

    public ActionBase? CurrentAction => actionQueue.TryPeek(out var action) ? action : null;

    public bool IsPaused { get; set; }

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
            action.ForceEnd();
        OnActionClear();
    }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    public void AddAction(ActionBase action) => actionQueue.Enqueue(action);

    public void AddActionWait(float waitTime) => AddAction(new ActionWait(waitTime));

    public void AddActionIgnoreWait(float waitTime) => AddAction(new ActionWaitIgnoreTime(waitTime));

    /// <param name="callback">What to do.</param>
    /// <param name="triggerActionWhenForceEnd">Whether it is done all the same when the queue is cleared.</param>
    public void AddActionDelegate(Action? callback, bool triggerActionWhenForceEnd = false) => AddAction(new ActionDelegate(callback, triggerActionWhenForceEnd));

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
        if (IsPaused || !actionQueue.TryPeek(out var action)) return;
        action.Init();
        action.Update();
        if (action.IsEnd && actionQueue.TryPeek(out var head) && head == action) actionQueue.Dequeue();
    }
}
