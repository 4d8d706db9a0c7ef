namespace GameFramework;


/// <summary>Carries out actions one after another, on the fight's clock.</summary>
public class ActionManager
{
    public ActionBase? CurrentAction => null;

    public bool IsPaused { get; set; }

    public void Init(bool IgnoreTimeScale) { }

    public void DeInit() { }

    public void ActionClear() { }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    public void AddAction(ActionBase action) { }

    public void AddActionWait(float waitTime) { }

    public void AddActionIgnoreWait(float waitTime) { }

    public void AddActionDelegate(Action callback, bool triggerActionWhenForceEnd = false) { }

    public void AddActionWaitDelegate(float waitTime, Action callback) { }

    public void AddActionIgnoreWaitDelegate(float waitTime, Action callback) { }
}
