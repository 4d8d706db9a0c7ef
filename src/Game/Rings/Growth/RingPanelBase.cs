namespace GameFramework;

/// <summary>A page of a ring screen.</summary>
public abstract class RingPanelBase : BindableBehaviour
{
    public virtual void Init() { }

    public virtual void Refresh() { }
}
