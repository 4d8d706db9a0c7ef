/*
 * Ties a Transform to an agent of the Simulator and eases its position and rotation towards what
 * the simulator works out. Acquire registers the agent; UpdatePositionAndRotation then reads its
 * place and velocity and hands back the direction to the goal as the preferred velocity for the
 * next step. LogicUpdate writes the eased values to the Transform and refreshes the goal from the
 * followed object. The simulator's X and Y stand for X and Z here, and the height stays as it was
 * at the start.
 */
namespace GameFramework;

/// <summary>Steers an object through the crowd towards a point or after another object, and smooths how it moves and turns.</summary>
public sealed class RVONavAgent
{
    private const float MIN_FLOAT_CHECK = 0.01f;

    private readonly Transform m_Transform;
    private Transform? m_MoveTarget;
    private Vector3 m_MoveTargetPos;
    private Vector3 mCurrentPosition;
    private Quaternion mCurrentRotation;
    private Vector2 m_MoveDirection;
    private float m_AvoidanceWeight = 0.5f;
    private float m_RotateSmoothSpeed = 10;
    private float m_MoveSmoothSpeed = 20;
    private bool m_StopMoving;

    private RVONavAgent(Transform transform) =>
        (m_Transform, mCurrentPosition, mCurrentRotation, m_MoveTargetPos) = (transform, transform.Position, transform.Rotation, transform.Position);

    /// <summary>The agent's number in the simulator; -1 once it was taken out.</summary>
    public int Id { get; private set; }

    /// <summary>For whoever owns the agent.</summary>
    public bool IsReached { get; set; }

    public Vector2 Velocity => Simulator.Instance.getAgentVelocity(Id);

    public Vector2 Position => Simulator.Instance.getAgentPosition(Id);

    public Vector2 MoveDirection
    {
        get => m_MoveDirection;
        set => Simulator.Instance.setAgentPrefVelocity(Id, m_MoveDirection = value);
    }

    public float Radius
    {
        get;
        set => Simulator.Instance.setAgentRadius(Id, field = value);
    }

    /// <summary>Units a step.</summary>
    public float MaxSpeed
    {
        get;
        // The simulator counts by time and not by step: 0.5 a step becomes 5 with a time step of
        // 0.1. The time step at the moment of setting counts, and its lower bound prevents a
        // division by 0.
        set => Simulator.Instance.setAgentMaxSpeed(Id, (field = value) / MathF.Max(Simulator.Instance.getTimeStep(), 0.001f));
    }

    /// <summary>
    /// Read back from the simulator, so it is 0 once the agent is gone. A value set is held between
    /// 0.01 and 1.
    /// </summary>
    public float AvoidanceWeight
    {
        get => Simulator.Instance.getAgent(Id)?.weight_ ?? 0;
        set => Simulator.Instance.setAgentWeight(Id, Math.Clamp(value, MIN_FLOAT_CHECK, 1));
    }

    /// <summary>Who stands still makes no way for others.</summary>
    public bool StopMoving
    {
        get => m_StopMoving;
        set
        {
            if (m_StopMoving == value) return;
            m_StopMoving = value;
            Simulator.Instance.setAgentWeight(Id, value ? MIN_FLOAT_CHECK : m_AvoidanceWeight);
        }
    }

    public static RVONavAgent Acquire(Transform transform, float radius, float maxSpeed)
    {
        var (simulator, place) = (Simulator.Instance, new Vector2(transform.Position.X, transform.Position.Z));
        var id = simulator.addAgent(place);
        if (id < 0)
        {
            // Without default values addAgent refuses, so they are set here and it is tried again.
            // Later agents share them, except for radius and top speed, which are set for each one
            // below.
            simulator.setAgentDefaults(5, 10, 1, 1, radius, maxSpeed, Vector2.Zero);
            id = simulator.addAgent(place);
        }
        // Id has to come first, as the setters of Radius and MaxSpeed pass it to the simulator.
        return new RVONavAgent(transform) { Id = id, Radius = radius, MaxSpeed = maxSpeed };
    }

    public void SetAgentActionSmooth(float moveSmooth, float rotateSmooth) => (m_MoveSmoothSpeed, m_RotateSmoothSpeed) = (moveSmooth, rotateSmooth);

    /// <summary>Follows an object.</summary>
    public void SetMoveTarget(Transform target) => (m_MoveTarget, m_MoveTargetPos) = (target, target.Position);

    /// <summary>Goes to a point.</summary>
    public void SetMoveTarget(Vector3 target) => (m_MoveTarget, m_MoveTargetPos) = (null, target);

    public void UpdatePositionAndRotation(float elapseSeconds)
    {
        // At speed 20 a frame of 0.02 seconds covers 0.4 of the way, and one of 0.05 or more all
        // of it; without the bound a long frame would overshoot.
        var share = Math.Clamp(m_MoveSmoothSpeed * elapseSeconds, 0, 1);
        mCurrentPosition = Vector3.Lerp(mCurrentPosition, new(Position.X, mCurrentPosition.Y, Position.Y), share);
        if (m_StopMoving)
        {
            MoveDirection = Vector2.Zero;
            return;
        }
        // Measured from the eased position; length 1, or zero right at the goal.
        MoveDirection = RVOMath.normalize(new(m_MoveTargetPos.X - mCurrentPosition.X, m_MoveTargetPos.Z - mCurrentPosition.Z));
        // The bound is a squared speed, so above 0.1 it faces where it really goes, and below that
        // towards the goal.
        var facing = RVOMath.absSq(Velocity) > MIN_FLOAT_CHECK ? RVOMath.normalize(Velocity) : MoveDirection;
        if (facing == Vector2.Zero) return;
        mCurrentRotation = Quaternion.Slerp(mCurrentRotation, Angles.LookRotation(new(facing.X, 0, facing.Y)), Math.Clamp(m_RotateSmoothSpeed * elapseSeconds, 0, 1));
    }

    /// <summary>Moves the object, as long as it follows another.</summary>
    public void LogicUpdate(float elapseSeconds)
    {
        if (!m_MoveTarget.IsAlive()) return;
        // The new goal counts from the next UpdatePositionAndRotation on.
        m_MoveTargetPos = m_MoveTarget.Position;
        (m_Transform.Position, m_Transform.Rotation) = (mCurrentPosition, mCurrentRotation);
    }

    /// <summary>Takes the agent out of the crowd.</summary>
    public void Clear()
    {
        // Has to come before Id turns -1. What is set after that no longer reaches the simulator,
        // where the agent keeps its radius until it is taken out.
        Simulator.Instance.removeAgent(Id);
        (Id, MaxSpeed, Radius) = (-1, 0, 1);
    }
}
