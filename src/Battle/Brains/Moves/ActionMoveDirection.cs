/*
 * Turns a direction and a length into a free end cell, and leaves the walk there to the path
 * finding. SetDirection only stores its value and SetDistance reads it, so the direction has to be
 * set first. The random kinds draw theirs when built and again in Renew, and a new draw counts
 * from the next SetDistance on.
 */
namespace GameFramework;

/// <summary>Walks some way in a direction, to the nearest free cell there.</summary>
public class ActionMoveDirection(EntityBase entity) : ActionMovePathFinding(entity)
{
    public float distance { get; private set; }

    public void SetDirection(Vector3 value) => direction = value;

    public virtual void SetDistance(float value)
    {
        distance = value;
        SetEndPos(MapCreator.GetWorldPosition(MapCreator.GetNearestEmptyGrid(Unit.Position + MathUtil.Normalise(direction) * value)));
    }
}

/// <summary>Walks some way in any direction.</summary>
public sealed class ActionMoveRandomDirection : ActionMoveDirection
{
    public ActionMoveRandomDirection(EntityBase entity) : base(entity) => SetRandomDirection();

    public void SetRandomDirection()
    {
        // Any angle of the full circle gives a level vector of length 1: a quarter turn gives (0,
        // 0, 1).
        var angle = GameLogic.Random(0f, MathF.Tau);
        direction = new(MathF.Cos(angle), 0, MathF.Sin(angle));
    }

    internal override void Renew()
    {
        base.Renew();
        SetRandomDirection();
    }
}

/// <summary>Walks some way left or right.</summary>
public sealed class ActionMoveRandomHorizontal : ActionMoveDirection
{
    public ActionMoveRandomHorizontal(EntityBase entity) : base(entity) => SetRandomLeftOrRight();

    public void SetRandomLeftOrRight() => direction = new(GameLogic.Random(0, 2) == 1 ? 1 : -1, 0, 0);

    internal override void Renew()
    {
        base.Renew();
        SetRandomLeftOrRight();
    }
}
