using Zelk.Tweens;

namespace GameFramework;

/// <summary>The base of widgets that fly to a counter.</summary>
public abstract class TipFly : Component
{
    protected const float BURST_TIME = 0.5f;
    protected const float FLY_MAX_COUNT = 10;
    protected const float MIN_BURST_DISTANCE = 50;
    protected const float MAX_BURST_DISTANCE = 300;

    protected TipFlyMessage data = new();
    protected Sequence? sequence;

    public event Action<TipFly>? Event_AnimationOver;

    public TipFlyMessage Data => data;

    /// <summary>Waits for its turn behind others that start at the same point.</summary>
    [Authored] public bool DelayForSamePoint { get; set; }

    public virtual void SetData(TipFlyMessage data) => this.data = data;

    public virtual void StartPlay() { }

    /// <summary>Ends the flight without an arrival.</summary>
    public void ClearAnimation()
    {
        sequence?.Kill();
        sequence = null;
        TipFlyManager.RecycleTipFly(this);
    }

    protected void RaiseAnimationOver() => Event_AnimationOver.Raise(this);
}
