namespace GameFramework;

/// <summary>Chases the unit's target, and plans anew when that reaches another cell.</summary>
public sealed class ActionMoveToTarget : ActionMovePathFinding
{
    private Point targetPointCache;

    public ActionMoveToTarget(EntityBase entity) : base(entity) => RestartPathFinding();

    protected override bool GoesWithinCell => true;

    public void RestartPathFinding()
    {
        if (Unit.AttackTarget is not { } target)
        {
            End();
            return;
        }
        targetPointCache = MapCreator.GetRoomXY(target.Position);
        SetEndPos(target.Position);
    }

    internal override void Renew()
    {
        base.Renew();
        RestartPathFinding();
    }

    protected override void OnHeldUp()
    {
        GoesRound = true;
        RestartPathFinding();
    }

    // A chase that ended while it was built, or whose target stood in the same cell, begins with what there is now.
    protected override void OnInit()
    {
        base.OnInit();
        if (entity.IsAlive()) RestartPathFinding();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (IsEnd) return;
        if (Unit.AttackTarget is not { } target) End();
        else if (MapCreator.GetRoomXY(target.Position) != targetPointCache) RestartPathFinding();
    }
}
