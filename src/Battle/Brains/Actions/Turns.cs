namespace GameFramework;

/// <summary>Turns a unit, until it faces where it should.</summary>
public abstract class ActionTurn : ActionBase
{
    private bool isTurning;

    protected sealed override void OnInit() => isTurning = false;

    protected sealed override void OnUpdate()
    {
        if (!entity.IsAlive())
        {
            End();
            return;
        }
        if (!isTurning)
        {
            isTurning = true;
            Turn(entity.moveCtrl);
        }
        if (entity.moveCtrl.RotateOver()) End();
    }

    protected abstract void Turn(MoveController moves);
}

/// <summary>Turns to an angle in degrees.</summary>
public sealed class ActionRotate(float angle) : ActionTurn
{
    protected override void Turn(MoveController moves) => moves.Rotate(angle);
}

public sealed class ActionRotateToEntity(EntityBase target) : ActionTurn
{
    protected override void Turn(MoveController moves) => moves.Rotate(target);
}

public sealed class ActionRotateToPos(Vector3 pos) : ActionTurn
{
    protected override void Turn(MoveController moves) => moves.Rotate(Utils.GetAngle(pos - entity!.Position));
}

/// <summary>Keeps facing another unit for some seconds.</summary>
public sealed class ActionRotateTime(EntityBase target, float time) : ActionBase
{
    private float left;

    protected override void OnInit() => left = time;

    protected override void OnUpdate()
    {
        if (left <= 0 || !entity.IsAlive() || !target.IsAlive())
        {
            End();
            return;
        }
        entity.moveCtrl.Rotate(target);
        left -= Updater.delta;
    }
}

/// <summary>Faces the unit's target and then goes on until it is broken off or the unit is gone. The blow itself is its attack controller's.</summary>
public sealed class ActionAttack : ActionBase
{
    private bool bPlayAttack;

    public int attackId { get; set; }

    public bool bAttackSpecial { get; set; }

    /// <summary>Turns first.</summary>
    public bool bRotate { get; set; } = true;

    /// <summary>How far the blow is, from 0 to 1, over and over.</summary>
    public float test_time { get; private set; }

    protected override void OnInit() => bPlayAttack = false;

    protected override void OnUpdate()
    {
        if (!entity.IsAlive())
        {
            End();
            return;
        }
        if (bPlayAttack)
        {
            test_time = (test_time + Updater.delta) % 1;
            return;
        }
        if (bRotate) entity.moveCtrl.RotateToTarget(entity.AttackTarget);
        bPlayAttack = !bRotate || entity.moveCtrl.RotateOver();
    }
}
