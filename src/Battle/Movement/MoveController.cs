namespace GameFramework;


/// <summary>Turns and moves a unit.</summary>
public class MoveController
{
    public EntityBase entity { get; private set; } = null!;

    public bool IsMoving { get; protected set; }

    public bool IsPause { get; private set; }

    public Vector3 direction { get; protected set; }

    public float rotateAngle { get; protected set; } = 270;

    public Vector3 MoveDirection { get; protected set; }

    /// <summary>How far the unit goes in one frame.</summary>
    public float FrameMoveDistance => MoveDirection.Length() * Updater.delta;

    public float UpdateAngle { get; protected set; }

    public void Init(EntityBase entity)
    {
        this.entity = entity;
        OnInit();
    }

    public void DeInit() => OnDeInit();

    public void SetRotate(float angle) { }

    public void Rotate(EntityBase? target) { }

    public void Rotate(float angle) { }

    public void RotateToTarget(EntityBase? target) { }

    public bool RotateOver() => true;

    public void MoveStart() { }

    public void MoveEnd() { }

    public virtual void SetMoving(bool moving) { }

    public void Moving(Vector3 direction) { }

    public void AIMoving(Vector3 direction) => Moving(direction);

    public void AIMoveEnd() => MoveEnd();

    public void RVOMoving(Vector3 position, Vector3 pathNodePosition) { }

    public void Pause() => IsPause = true;

    public void Resume() => IsPause = false;

    public virtual void UpdateProgress() { }

    protected virtual void OnInit() { }

    protected virtual void OnDeInit() { }

    protected virtual void OnUpdateProgress() { }

    protected virtual void OnMoveSpeedUpdate() { }

    protected virtual void OnMoveStart() { }

    protected virtual void OnMoveEnd() { }
}
