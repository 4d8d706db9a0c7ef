namespace GameFramework;

/// <summary>Turns and moves a unit.</summary>
public class MoveController
{
    private const float NoLength = 1e-10f;

    public EntityBase entity { get; private set; } = null!;

    public bool IsMoving { get; protected set; }

    /// <summary>Neither moves nor turns.</summary>
    public bool IsPause { get; private set; }

    /// <summary>Where it goes, at length 1.</summary>
    public Vector3 direction { get; protected set; }

    /// <summary>Where it wants to face, in degrees clockwise from +z.</summary>
    public float rotateAngle { get; protected set; } = 270;

    /// <summary>Units a second.</summary>
    public Vector3 MoveDirection { get; protected set; }

    /// <summary>Where it faces.</summary>
    public float UpdateAngle { get; protected set; }

    /// <summary>How far the unit goes in one frame.</summary>
    public float FrameMoveDistance => MoveDirection.Length() * Updater.delta;

    /// <summary>Can't move at all.</summary>
    public bool IsHeld => entity.ShouldDie() || entity.entityData.IsDizzied() || entity.entityData.IsMoveDisabled();

    // Movement runs in fixed steps.
    protected static float Step => Clock.FixedDelta;

    public void Init(EntityBase entity)
    {
        this.entity = entity;
        (IsMoving, IsPause, MoveDirection) = (false, false, Vector3.Zero);
        entity.entityData.attribute.Event_OnMoveSpeedUpdate += OnMoveSpeedUpdate;
        OnInit();
    }

    public void DeInit()
    {
        entity.entityData.attribute.Event_OnMoveSpeedUpdate -= OnMoveSpeedUpdate;
        OnDeInit();
    }

    /// <summary>Faces somewhere at once.</summary>
    public void SetRotate(float angle)
    {
        UpdateAngle = rotateAngle = angle;
        Face(angle);
    }

    public void Rotate(EntityBase? target)
    {
        if (target.IsAlive()) Rotate(Utils.GetAngle(target.Position - entity.Position));
    }

    /// <summary>Turns there, as fast as the unit can.</summary>
    public void Rotate(float angle) => rotateAngle = angle % 360;

    /// <summary>Turns to a living target while the unit stands.</summary>
    public void RotateToTarget(EntityBase? target)
    {
        if (!IsMoving && target.IsAlive() && !target.ShouldDie()) Rotate(target);
    }

    /// <summary>Whether it faces where it wants to.</summary>
    public bool RotateOver()
    {
        if (MathF.Abs(Difference) >= 1) return false;
        SetRotate(rotateAngle);
        return true;
    }

    public void SetPos(Vector3 position) => entity.SetPosition(position);

    public void MoveStart()
    {
        IsMoving = true;
        entity.MoveStart();
        if (entity.IsPlayer) entity.SetMoveState(EntityMoveState.Running);
        OnMoveStart();
    }

    public void MoveEnd()
    {
        if (!IsMoving || entity.ShouldDie()) return;
        IsMoving = false;
        entity.MoveEnd();
        MoveDirection = Vector3.Zero;
        OnMoveEnd();
    }

    public virtual void SetMoving(bool moving)
    {
        if (moving && !IsMoving) MoveStart();
        else if (!moving) MoveEnd();
    }

    /// <summary>Sets out in a direction of length 1, or goes on in it.</summary>
    public void Moving(Vector3 direction)
    {
        if (IsHeld || entity.logicState == EntityLogicState.Roll) return;
        if (!IsMoving) MoveStart();
        this.direction = direction;
        Rotate(Utils.GetAngle(direction));
        OnMoveSpeedUpdate();
    }

    public void AIMoving(Vector3 direction) => Moving(direction);

    public void AIMoveEnd() => MoveEnd();

    /// <summary>Goes where the crowd has room.</summary>
    /// <param name="position">The place that the crowd found for it.</param>
    /// <param name="pathNodePosition">Where it is on its way to.</param>
    public void RVOMoving(Vector3 position, Vector3 pathNodePosition)
    {
        if (IsHeld) return;
        if (!IsMoving) MoveStart();
        var velocity = Simulator.Instance.getAgentVelocity(entity.rvoAgentID);
        var way = velocity == Vector2.Zero ? (pathNodePosition - entity.Position) with { Y = 0 } : new Vector3(velocity.X, 0, velocity.Y);
        direction = MathUtil.Normalise(way);
        if (velocity == Vector2.Zero) Simulator.Instance.setAgentVelocity(entity.rvoAgentID, new Vector2(direction.X, direction.Z) * entity.unitTableData.Speed);
        if (direction != Vector3.Zero) Rotate(Utils.GetAngle(direction));
        OnMoveSpeedUpdate();
        entity.RVOMove(position);
    }

    public void Pause() => IsPause = true;

    public void Resume() => IsPause = false;

    /// <summary>Every fixed step.</summary>
    public virtual void UpdateProgress()
    {
        if (IsHeld || IsPause) return;
        if (entity.logicStackState == EntityLogicStackState.Hitted)
        {
            // The strength of the blow is in its speed already.
            MoveDirection = IsNone(entity.HittedDirection) ? Vector3.Zero : Vector3.Normalize(entity.HittedDirection) * entity.HittedV;
            if (MoveDirection.LengthSquared() >= NoLength)
            {
                entity.Move(MoveDirection * Step);
                if (entity.rvoAgentID > 0) entity.RVOSetPosition();
            }
        }
        OnUpdateProgress();
    }

    protected void Face(float angle) => entity.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, angle * MathF.PI / 180);

    protected static bool IsNone(Vector3 vector) => vector.LengthSquared() < NoLength;

    protected virtual void OnInit()
    {
    }

    protected virtual void OnDeInit()
    {
    }

    protected virtual void OnUpdateProgress()
    {
        var step = entity.entityData.attribute.RotateSpeed.Value * Step;
        var difference = Difference;
        UpdateAngle = MathF.Abs(difference) <= step ? rotateAngle : UpdateAngle + (difference > 0 ? step : -step);
        Face(UpdateAngle);
    }

    protected virtual void OnMoveSpeedUpdate() => MoveDirection = direction * entity.entityData.attribute.Pace;

    protected virtual void OnMoveStart()
    {
    }

    protected virtual void OnMoveEnd()
    {
    }

    // The shorter way round.
    private float Difference
    {
        get
        {
            var difference = (rotateAngle - UpdateAngle) % 360;
            return difference > 180 ? difference - 360 : difference <= -180 ? difference + 360 : difference;
        }
    }
}
