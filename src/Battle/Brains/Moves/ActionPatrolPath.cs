/*
 * Strings path-finding walks, its legs, into a patrol over checkPointList. The unit starts on the
 * first point; whenever a leg's last node is passed, GotoNextPathNode asks for the way to the next
 * point. Past either end of the list IsReachPathEnd is true, and ReachPathEnd turns the patrol
 * round. Each return to the first point uses up one loop, and a leg for which no way is found ends
 * the action.
 */
namespace GameFramework;

/// <summary>Walks from point to point and back.</summary>
public abstract class ActionPatrolPath(EntityBase entity) : ActionMoveDirection(entity)
{
    private const int Endless = -1;

    private PatrolState patrolState = PatrolState.Forward;
    /// <summary>
    /// Below zero it is never counted down, so the patrol doesn't end by itself.
    /// </summary>
    private int loopCount = Endless;
    private int checkPointIndex = 1;

    public enum PatrolState
    {
        Forward = 0,
        Backward = 1,
    }

    protected List<Vector3> checkPointList { get; } = new(4);

    /// <summary>How often it goes there and back.</summary>
    public void SetLoopCount(int count) => loopCount = count == 0 ? 1 : count;

    public override void SetDistance(float value)
    {
        base.SetDistance(value);
        Begin(startPos, endPos);
    }

    protected void Begin(params ReadOnlySpan<Vector3> points)
    {
        checkPointList.Clear();
        checkPointList.AddRange(points);
        (checkPointIndex, patrolState) = (1, PatrolState.Forward);
    }

    protected override void GotoNextPathNode()
    {
        // Coming from ReachPathEnd the leg is already done, and the node index must not move
        // again. With two points, arrival at point 1 makes the point index 2, out of range; the
        // turn sets it to 1, this call to 0, and the unit walks back.
        if (!IsLegDone) base.GotoNextPathNode();
        if (!IsLegDone) return;
        checkPointIndex += patrolState == PatrolState.Forward ? 1 : -1;
        if (checkPointIndex >= 0 && checkPointIndex < checkPointList.Count) SetEndPos(checkPointList[checkPointIndex]);
    }

    /// <summary>
    /// SetEndPos drops the old path, so at a point in between IsLegDone is already false again.
    /// </summary>
    protected override bool IsReachPathEnd() => IsLegDone && (patrolState == PatrolState.Forward ? checkPointIndex >= checkPointList.Count : checkPointIndex < 0);

    protected override void ReachPathEnd()
    {
        if (patrolState == PatrolState.Forward)
        {
            (patrolState, checkPointIndex) = (PatrolState.Backward, checkPointList.Count - 1);
        }
        else
        {
            (patrolState, checkPointIndex) = (PatrolState.Forward, 0);
            if (loopCount > 0 && --loopCount == 0)
            {
                End();
                return;
            }
        }
        GotoNextPathNode();
    }
}

/// <summary>Walks an N on the floor.</summary>
public sealed class ActionPatrolNPath(EntityBase entity) : ActionPatrolPath(entity)
{
    public override void SetDistance(float value)
    {
        var (x, z) = (Unit.Position.X, Unit.Position.Z);
        // Begin only stores the points; SetEndPos starts the first leg. From (0, 0) with value 2
        // they are, in x and z, (0, 0), (0, 2), (2, 0), (2, 2).
        Begin(Unit.Position, new(x, 0, z + value), new(x + value, 0, z), new(x + value, 0, z + value));
        SetEndPos(new(x, 0, z + value));
    }
}

/// <summary>Walks up and down on one line.</summary>
public abstract class ActionPatrolRange(EntityBase entity) : ActionPatrolPath(entity)
{
    private float distanceMin;
    private float distanceMax;

    public void SetRange(float min, float max)
    {
        (distanceMin, distanceMax) = (min, max);
        StartPartol();
    }

    public virtual void StartPartol() => SetDistance(GameLogic.Random(distanceMin, distanceMax));

    protected static int AnySign() => GameLogic.Random(0, 2) == 1 ? 1 : -1;
}

public sealed class ActionPatrolRangeHorizontal(EntityBase entity) : ActionPatrolRange(entity)
{
    public override void StartPartol()
    {
        // Has to come before the base call, whose SetDistance reads the direction at once.
        SetDirection(new(AnySign(), 0, 0));
        base.StartPartol();
    }
}

public sealed class ActionPatrolRangeVertical(EntityBase entity) : ActionPatrolRange(entity)
{
    public override void StartPartol()
    {
        SetDirection(new(0, 0, AnySign()));
        base.StartPartol();
    }
}
