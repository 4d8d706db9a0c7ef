namespace GameFramework;

/// <summary>Walks straight on, past whatever there is, until it is at its end.</summary>
public sealed class ActionMoveDirectionWithoutPathFinding(EntityBase entity) : ActionMoveBase(entity)
{
    public Vector3 endPos { get; set; }

    public float distance { get; private set; }

    public void SetDirection(Vector3 value) => direction = value;

    public void SetDistance(float value) => distance = value;

    protected override void OnUpdate()
    {
        if (IsAt(endPos)) End();
        else Unit.moveCtrl.AIMoving(direction);
    }
}
