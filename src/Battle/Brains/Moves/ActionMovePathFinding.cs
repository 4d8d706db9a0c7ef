namespace GameFramework;

/// <summary>Walks to a place along a way that the room allows, and round other units.</summary>
public class ActionMovePathFinding(EntityBase entity) : ActionMoveBase(entity)
{
    // Keeps units from locking against each other.
    private const float Jitter = 0.01f;

    private readonly List<Vector3> vectorPathList = [];
    private bool hasPath;

    protected Vector3 startPos { get; private set; }

    protected Vector3 endPos { get; private set; }

    protected int pathIndex { get; private set; }

    /// <summary>Whether the way that was asked for is walked.</summary>
    protected bool IsLegDone => hasPath && pathIndex >= vectorPathList.Count;

    public void SetEndPos(Vector3 value)
    {
        (startPos, endPos, hasPath) = (Unit.Position, value, false);
        RVOUpdate(value);
    }

    protected override void OnUpdate()
    {
        if (!hasPath && !FindPath()) return;
        var node = vectorPathList[pathIndex];
        var place = Simulator.Instance.getAgentPosition(Unit.rvoAgentID);
        Unit.moveCtrl.RVOMoving(new(place.X, 0, place.Y), node);
        RVOUpdate(node);
        if (IsAt(node))
        {
            Unit.moveCtrl.RVOMoving(node, node);
            GotoNextPathNode();
            if (!IsReachPathEnd()) return;
            Unit.moveCtrl.AIMoveEnd();
            ReachPathEnd();
        }
        else if (pathIndex + 1 < vectorPathList.Count && Unit.GetHorizontalDistanceTo(vectorPathList[pathIndex + 1]) <= Unit.GetHorizontalDistanceTo(node))
        {
            GotoNextPathNode();
        }
    }

    protected virtual void GotoNextPathNode() => pathIndex++;

    protected virtual bool IsReachPathEnd() => IsLegDone;

    protected virtual void ReachPathEnd() => End();

    /// <summary>Has the crowd steer the unit to a point.</summary>
    protected void RVOUpdate(Vector3 point)
    {
        if (Unit.rvoAgentID <= 0) return;
        var speed = (float)Unit.entityData.attribute.MoveSpeed.Value;
        var way = Normalise((point - Unit.Position) with { Y = 0 }) * speed;
        var angle = GameLogic.Random(0f, MathF.Tau);
        var shake = MathF.Sqrt(GameLogic.Random(0f, 1f)) * Jitter;
        Simulator.Instance.setAgentMaxSpeed(Unit.rvoAgentID, speed);
        Simulator.Instance.setAgentPrefVelocity(Unit.rvoAgentID, new(way.X + MathF.Cos(angle) * shake, way.Z + MathF.Sin(angle) * shake));
    }

    private bool FindPath()
    {
        vectorPathList.Clear();
        (hasPath, pathIndex) = (true, 1);
        var finder = BattleManager.RoomGenerate.AStarPath;
        vectorPathList.AddRange(finder.GetMovingPath(startPos, endPos));
        if (BuildConfig.DebugUIEnable) finder.RecordPathDebug(Unit);
        if (vectorPathList.Count < 2)
        {
            End();
            return false;
        }
        Unit.moveCtrl.Rotate(Utils.GetAngle(vectorPathList[1] - Unit.Position));
        return true;
    }
}
