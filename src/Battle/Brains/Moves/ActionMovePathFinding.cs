namespace GameFramework;

/// <summary>Walks to a place along a way that the room allows, and round other units.</summary>
public class ActionMovePathFinding(EntityBase entity) : ActionMoveBase(entity)
{
    // Keeps units from locking against each other.
    private const float Jitter = 0.01f;

    private const float PatienceSeconds = 0.9f;

    // In very long frames a hurrying hero may get among rocks that leave no way out. Nobody can steer it there, so it is taken to its goal.
    private const int MostHeldUp = 12;

    private const float NeighbourDistance = 2.5f;
    private const float FilledDistance = 0.8f;

    private readonly List<Vector3> vectorPathList = [];
    private readonly List<Point> neighbours = [];
    private Progress progress;
    private int heldUpCount;
    private bool hasPath;

    protected Vector3 startPos { get; private set; }

    protected Vector3 endPos { get; private set; }

    protected int pathIndex { get; private set; }

    /// <summary>Whether the next way leads round those who stand close by.</summary>
    protected bool GoesRound { get; set; }

    /// <summary>Whether it also goes where no way has to be found: to another place in its own cell.</summary>
    protected virtual bool GoesWithinCell => false;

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
            PassNode();
        }
        else if (IsHeldUp(node))
        {
            progress = default;
            if (!Unit.IsPlayer) OnHeldUp();
            else if (++heldUpCount < MostHeldUp) SetEndPos(endPos);
            else Unit.SetPosition(endPos);
        }
        else if (pathIndex + 1 < vectorPathList.Count && Unit.GetHorizontalDistanceTo(vectorPathList[pathIndex + 1]) <= Unit.GetHorizontalDistanceTo(node))
        {
            GotoNextPathNode();
        }
    }

    /// <summary>Somebody stands in the way, or where it leads: this point is as good as reached.</summary>
    protected virtual void OnHeldUp() => PassNode();

    protected virtual void GotoNextPathNode() => pathIndex++;

    protected virtual bool IsReachPathEnd() => IsLegDone;

    protected virtual void ReachPathEnd() => End();

    /// <summary>Has the crowd steer the unit to a point.</summary>
    protected void RVOUpdate(Vector3 point)
    {
        if (Unit.rvoAgentID <= 0) return;
        var speed = Unit.entityData.attribute.Pace;
        var way = MathUtil.Normalise((point - Unit.Position) with { Y = 0 }) * speed;
        var angle = GameLogic.Random(0f, MathF.Tau);
        var shake = MathF.Sqrt(GameLogic.Random(0f, 1f)) * Jitter;
        Simulator.Instance.setAgentMaxSpeed(Unit.rvoAgentID, speed);
        Simulator.Instance.setAgentPrefVelocity(Unit.rvoAgentID, new(way.X + MathF.Cos(angle) * shake, way.Z + MathF.Sin(angle) * shake));
    }

    private void PassNode()
    {
        GotoNextPathNode();
        if (!IsReachPathEnd()) return;
        Unit.moveCtrl.AIMoveEnd();
        ReachPathEnd();
    }

    // Nobody runs on the spot. The hero meets nobody on the way to a door, but may have cut a corner: from there the way leads round it.
    private bool IsHeldUp(Vector3 node)
    {
        if (Unit.moveCtrl.IsHeld || !progress.Look(Unit, node, Unit.entityData.attribute.Pace)) return false;
        if (Unit.IsPlayer) return progress.HeldSeconds > 0;
        Unit.animatorCtrl.TryPlayAnimation(progress.IsStanding ? AnimationName.Idle : AnimationName.Run);
        return progress.HeldSeconds >= PatienceSeconds;
    }

    private bool FindPath()
    {
        progress = default;
        vectorPathList.Clear();
        (hasPath, pathIndex) = (true, 1);
        var finder = BattleManager.RoomGenerate.AStarPath;
        if (GoesRound) BlockNeighbours(finder);
        vectorPathList.AddRange(finder.GetMovingPath(startPos, endPos, Unit.BodyRadius));
        foreach (var cell in neighbours)
            finder.UnSetObstacle(cell.x, cell.y);
        neighbours.Clear();
        GoesRound = false;
        if (BuildConfig.DebugUIEnable) finder.RecordPathDebug(Unit);
        if (vectorPathList.Count == 0 && GoesWithinCell)
        {
            vectorPathList.Add(startPos);
            vectorPathList.Add(endPos);
        }
        if (vectorPathList.Count < 2)
        {
            End();
            return false;
        }
        Unit.moveCtrl.Rotate(Utils.GetAngle(vectorPathList[1] - Unit.Position));
        return true;
    }

    private void BlockNeighbours(AStarPath finder)
    {
        foreach (var other in EntityManager.MonsterList)
        {
            if (other == Unit || Unit.GetHorizontalDistanceTo(other) > NeighbourDistance) continue;
            var cell = MapCreator.GetRoomXY(other.Position);
            Block(finder, other, cell);
            foreach (var offset in Point.NeighbourOffset8)
                Block(finder, other, new(cell.x + offset.x, cell.y + offset.y));
        }
    }

    // Who stands between two cells fills both.
    private void Block(AStarPath finder, EntityBase other, Point cell)
    {
        if (cell == MapCreator.GetRoomXY(endPos) || finder.IsObstacle(cell.x, cell.y) || other.GetHorizontalDistanceTo(MapCreator.GetWorldPosition(cell)) > FilledDistance) return;
        finder.SetObstacle(cell.x, cell.y);
        neighbours.Add(cell);
    }
}
