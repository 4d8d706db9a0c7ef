namespace GameFramework;

/// <summary>Does something at once.</summary>
public sealed class ActionDelegate(Action? action, bool triggerActionWhenForceEnd = false) : ActionBase
{
    private float due;

    internal override float DueEnd => due;

    internal void Set(Action? callback, bool always) => (action, triggerActionWhenForceEnd) = (callback, always);

    protected override void OnInit()
    {
        due = ActionManager.Moment;
        // One that fails isn't tried again in every frame.
        try
        {
            action?.Invoke();
        }
        finally
        {
            End();
        }
    }

    protected override void OnForceEnd()
    {
        if (triggerActionWhenForceEnd) action?.Invoke();
    }
}

/// <summary>Does something with a unit's id.</summary>
public sealed class ActionCall(ActionCall.ActionCallData data, Action<ActionCall.ActionCallData>? action) : ActionBase
{
    public sealed record ActionCallData(int entityId);

    protected override void OnInit()
    {
        action?.Invoke(data);
        End();
    }
}

/// <summary>How many units a summoner may call: in all, at once, and at a time.</summary>
public sealed class CallData(int callid, int alivecount, int count, int percount, int radiusmin, int radiusmax)
{
    public int CallID { get; } = callid;

    public int MaxAliveCount { get; } = alivecount;

    public int MaxCount { get; } = count;

    public int perCount { get; } = percount;

    public int radiusmin { get; } = radiusmin;

    public int radiusmax { get; } = radiusmax;

    public int CurAliveCount { get; private set; }

    public int CurAllCount { get; private set; }

    public void AddCall()
    {
        CurAliveCount++;
        CurAllCount++;
    }

    public void RemoveCall() => CurAliveCount--;

    public bool GetCanCall() => CurAliveCount < MaxAliveCount && CurAllCount < MaxCount;

    public int GetCallCount() => Math.Min(Math.Min(perCount, MaxAliveCount - CurAliveCount), MaxCount - CurAllCount);
}

/// <summary>Keeps the place of a veil among other actions. Battles have none, so it ends at once.</summary>
public sealed class ActionShowMaskUI : ActionBase
{
    public bool show { get; set; }

    protected override void OnInit() => End();
}
