namespace GameFramework;

/// <summary>Something that takes time: it is begun, goes on tick by tick, and ends. It may be begun again in a later frame.</summary>
public abstract class ActionBase
{
    private int endFrame = -1;
    private bool isInit;
    private bool isPause;

    /// <summary>Nobody but its manager knows it, who uses it again.</summary>
    internal bool IsSpare { get; init; }

    /// <summary>Whom it moves, if anybody.</summary>
    public EntityBase? entity { get; set; }

    /// <summary>False when it begins ends it at once.</summary>
    public Func<bool>? conditionBase { get; set; }

    public object? conditionBase1Data { get; set; }

    /// <inheritdoc cref="conditionBase"/>
    public Func<object?, bool>? conditionBase1 { get; set; }

    /// <summary>True ends it.</summary>
    public Func<bool>? conditionUpdate { get; set; }

    /// <summary>False has it wait for this tick.</summary>
    public Func<bool>? conditionContinue { get; set; }

    public bool IsEnd { get; private set; }

    /// <summary>When it should have ended; frames notice that a little later.</summary>
    internal virtual float DueEnd => Updater.AliveTime;

    /// <summary>It has ended, and nobody is in the middle of it.</summary>
    internal bool IsFree => IsEnd && endFrame != Clock.Frame;

    /// <summary>Begins it, unless it runs or has just ended.</summary>
    public void Init()
    {
        if (isInit || (IsEnd && endFrame == Clock.Frame)) return;
        IsEnd = false;
        OnInit();
        if (IsEnd) return;
        isInit = true;
        if (conditionBase?.Invoke() == false || conditionBase1?.Invoke(conditionBase1Data) == false) End();
    }

    public void Update()
    {
        if (IsEnd || isPause) return;
        if (conditionUpdate?.Invoke() == true) End();
        else if (conditionContinue?.Invoke() != false) OnUpdate();
    }

    public void End()
    {
        (endFrame, IsEnd, isInit) = (Clock.Frame, true, false);
        OnEnd();
    }

    /// <summary>Breaks it off; one that has ended is left alone.</summary>
    public void ForceEnd()
    {
        if (IsEnd) return;
        OnForceEnd();
        End();
    }

    public void Reset() => (IsEnd, isInit) = (false, false);

    /// <summary>Has it and the unit stand still.</summary>
    public void Pause()
    {
        if (entity.IsAlive() && entity.rvoAgentID > 0) Simulator.Instance.setAgentPrefVelocity(entity.rvoAgentID, Vector2.Zero);
        isPause = true;
    }

    public void Resume() => isPause = false;

    protected abstract void OnInit();

    protected virtual void OnUpdate()
    {
    }

    protected virtual void OnForceEnd()
    {
    }

    protected virtual void OnEnd()
    {
    }
}
