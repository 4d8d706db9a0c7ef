namespace GameFramework;

/// <summary>What stands still while the fight is paused: bullets, drops, mount points, the camera.</summary>
public abstract class PauseObject : BindableBehaviour
{
    /// <summary>Every frame, except while the fight is paused.</summary>
    public virtual void UpdateProcess()
    {
    }

    protected sealed override void OnUpdate()
    {
        if (!GameLogic.Paused && Clock.TimeScale > 0) UpdateProcess();
    }
}
