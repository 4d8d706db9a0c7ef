namespace GameFramework;

/// <summary>A companion that runs along at its own place beside its owner.</summary>
public sealed class EntityFollower : EntityBabyBase
{
    private const float Near = 0.15f;
    private const float Far = 0.9f;

    private int place;

    public override void UpdateFixed()
    {
        base.UpdateFixed();
        if (!parent.IsAlive() || ShouldDie()) return;
        var way = (parent.Position + parent.GetBabyGroundPos(place) - Position) with { Y = 0 };
        var distance = way.Length();
        if (distance < (moveCtrl.IsMoving ? Near : Far))
        {
            moveCtrl.SetMoving(false);
            return;
        }
        moveCtrl.Moving(way / distance);
        // Owners get faster by what they wear and learn.
        var pace = MathF.Max(entityData.attribute.Pace, parent.entityData.attribute.Pace);
        Move(way / distance * MathF.Min(pace * Clock.FixedDelta, distance));
    }

    protected override void OnInit()
    {
        base.OnInit();
        place = parent?.GetBabyGroundIndex() ?? 0;
    }
}
