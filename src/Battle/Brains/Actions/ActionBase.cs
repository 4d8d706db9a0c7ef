namespace GameFramework;


/// <summary>Something that takes time: it is begun, goes on tick by tick, and ends.</summary>
public abstract class ActionBase
{
    public EntityBase? entity { get; set; }

    public Func<bool>? conditionBase { get; set; }

    public object? conditionBase1Data { get; set; }

    public Func<object?, bool>? conditionBase1 { get; set; }

    public Func<bool>? conditionUpdate { get; set; }

    public Func<bool>? conditionContinue { get; set; }

    public bool IsEnd { get; private set; }

    public void Init() => OnInit();

    public void Update() => OnUpdate();

    public void End()
    {
        IsEnd = true;
        OnEnd();
    }

    public void ForceEnd()
    {
        if (IsEnd) return;
        OnForceEnd();
        End();
    }

    public void Reset() => IsEnd = false;

    public void Pause() { }

    public void Resume() { }

    protected abstract void OnInit();

    protected virtual void OnUpdate() { }

    protected abstract void OnForceEnd();

    protected virtual void OnEnd() { }
}
