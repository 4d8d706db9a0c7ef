namespace GameFramework;

/// <summary>Moves a unit, and stops it at the end. A stun has it wait.</summary>
public abstract class ActionMoveBase : ActionBase
{
    protected const float DistanceThreshold = 0.1f;

    private readonly Action<bool> hold;
    private bool isListening;

    protected ActionMoveBase(EntityBase entity)
    {
        this.entity = entity;
        hold = OnDisabledChanged;
    }

    public Vector3 direction { get; protected set; }

    protected EntityBase Unit => entity!;

    /// <summary>Makes it as good as new.</summary>
    internal virtual void Renew()
    {
        Reset();
        Resume();
    }

    protected override void OnInit()
    {
        if (!entity.IsAlive())
        {
            End();
            return;
        }
        if (isListening) return;
        isListening = true;
        Unit.Event_OnMovAndAttackDisabledChanged += hold;
    }

    protected override void OnEnd()
    {
        if (isListening) Unit.Event_OnMovAndAttackDisabledChanged -= hold;
        isListening = false;
        if (entity.IsAlive()) Unit.moveCtrl.AIMoveEnd();
    }

    /// <summary>Whether the unit is there, or gets there within this frame.</summary>
    protected bool IsAt(Vector3 place)
    {
        var distance = Unit.GetHorizontalDistanceTo(place);
        return distance <= DistanceThreshold || (Unit.moveCtrl.FrameMoveDistance > 0 && distance <= Unit.moveCtrl.FrameMoveDistance);
    }

    private void OnDisabledChanged(bool isDisabled)
    {
        if (isDisabled) Pause();
        else Resume();
    }
}
