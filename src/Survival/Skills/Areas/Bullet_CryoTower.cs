/*
 * Plants a tower that waits out the row's DelayTime, sends a ring of beams from a pivot, and ends
 * them with itself once Duration has passed too. The beams hang on the pivot, so turning it at
 * SuperWeaponMaxLevel sweeps them all. They have no end of their own, which makes the tower's list
 * the only thing that stops them.
 */
namespace GameFramework;

/// <summary>A tower with a star of beams, which turns once awakened.</summary>
public sealed class Bullet_CryoTower : Bullet
{
    private readonly List<Bullet> beams = [];
    private Transform? rotatePoint;

    /// <summary>A beam.</summary>
    [Authored] public SceneObject? GoBulletFireflow { get; set; }

    /// <summary>Where the beams begin.</summary>
    [Authored] public Vector3 PosOffset { get; set; } = new(0, 0.57f, -0.82f);

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        beams.Clear();
        // An ended tower is reused by Bullet.Spawn, so the pivot is made once and only its
        // rotation is reset.
        if (rotatePoint == null)
        {
            rotatePoint = new SceneObject("rotatePoint").Transform;
            GameTools.SetParentNormal(rotatePoint, Transform);
            rotatePoint.LocalPosition = PosOffset;
        }
        rotatePoint.LocalRotation = Quaternion.Identity;
    }

    protected override void OnFly()
    {
        // The empty list marks beams as not yet made; if the first spawn fails, the next frame
        // tries again.
        if (Age >= matchSkill.DelayTime && beams.Count == 0) MakeBeams();
        if (matchSkill.Level == ConstManager.SuperWeaponMaxLevel) rotatePoint!.Rotate(Vector3.UnitZ, matchSkill.FlySpeed * Clock.Delta);
        if (Age < matchSkill.DelayTime + matchSkill.Duration) return;
        foreach (var beam in beams)
            beam.End();
        End();
    }

    private void MakeBeams()
    {
        var start = SkillTargets.Nearest(Here) is { } enemy ? ToolsUtil.GetAngle(enemy.Transform.Position.Flat() - Here) : MowPlayer.Default?.Angle ?? 0;
        for (var i = 0; i < matchSkill.SkillNum2; i++)
        {
            // With SkillNum2 at 4 and start at 90, the beams point to 90, 180, 270 and 360
            // degrees.
            var direction = ToolsUtil.GetDirection(start + 360f / matchSkill.SkillNum2 * i);
            if (Spawn(GoBulletFireflow, Here, direction, matchSkill, rotatePoint) is not { } beam) return;
            beam.Transform.LocalPosition = Vector3.Zero;
            beams.Add(beam);
        }
    }
}

/// <summary>A beam of frost, which lasts as long as its tower.</summary>
public sealed class Bullet_CryoTowerTwo : Bullet
{
    private HitPulse pulse;

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        Aim(direction);
        pulse.Restart(collider2d);
    }

    protected override void OnFly() => pulse.Advance(collider2d, matchSkill.IntervalTime);
}
