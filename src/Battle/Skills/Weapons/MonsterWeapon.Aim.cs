/*
 * Works out angles, directions and goals for an attack before it is fired. Aim fills one entry per
 * bullet in an EarlyWarningData, which the warning marks and the shots both read, so that bullets
 * go where the marks lie. AimPoints can run again later to follow a target that has moved.
 */
namespace GameFramework;

/// <summary>Where the bullets of an attack go.</summary>
public sealed partial class MonsterWeapon
{
    private const int AtHero = 1;
    private const int Ahead = 2;
    private const int AnyWay = 3;
    private const int FixedStep = 1;
    private const int SharedSpread = 2;
    private const int Scattered = 3;

    /// <summary>
    /// Decides whether a late shot that aims again also moves its mark.
    /// </summary>
    private bool IsFalling => weaponTableData.BulletBallistic is BulletBallistic.Dropdown or BulletBallistic.ParabolaVertical;

    // What flies in an arc is aimed at where it lands, and needn't turn any more.
    private float TurnOf(float offset) => weaponTableData.BulletBallistic == BulletBallistic.ParabolaVertical ? 0 : offset;

    private float SecondsToFall(Vector3 goal)
    {
        var way = weaponTableData.BulletBallistic switch
        {
            BulletBallistic.Dropdown => goal.Y + BulletManager.OutOfScreenY,
            BulletBallistic.ParabolaVertical => entity.GetHorizontalDistanceTo(goal),
            _ => 0,
        };
        // Distance by speed: 12 units at speed 6 and coefficient 1 take 2 seconds. The lower bound
        // keeps a speed of zero from dividing by zero.
        return way > 0 ? way / MathF.Max(weaponTableData.BulletSpeed * entity.entityData.bulletSpeedCoeff, 0.01f) : 0;
    }

    private EarlyWarningData Aim()
    {
        var aim = EarlyWarningData.GetOne();
        aim.origin = entity.Position;
        var row = weaponTableData;
        // Without a hero or target, or with another number, the direction stays zero.
        var direction = row.HorizontalBulletDirection switch
        {
            AtHero when (BattleManager.HeroEntity ?? entity.AttackTarget) is { } hero => hero.Position - entity.Position,
            Ahead => entity.Transform.Forward,
            AnyWay => InCircle(1),
            _ => Vector3.Zero,
        };
        var angle = Utils.GetAngle(direction);
        // A ray's length comes from its speed and its flight time in milliseconds: 20 and 500 give
        // 10. Others reach as far as the direction is long.
        aim.length = row.BulletBallistic == BulletBallistic.Ray ? row.BulletSpeed * row.BulletFlyTime / 1000 : direction.Length();
        for (var i = 0; i < row.BulletNumber; i++)
        {
            var offset = OffsetOf(i);
            aim.angles.Add(angle + offset);
            aim.directions.Add(Turn(direction, offset));
        }
        // Has to follow the loop, because the goals are turned by the differences between the
        // angles.
        AimPoints(aim);
        return aim;
    }

    private void AimPoints(EarlyWarningData aim)
    {
        var attack = entity.attackCtrl;
        // The row chooses foot, head or body for the first bullet only; the others start from the
        // body.
        aim.targetPosition.Add(weaponTableData.VerticalBulletDirection switch
        {
            0 => attack.TargetFootPosition,
            1 => attack.TargetHeadPosition,
            _ => attack.TargetBodyPosition,
        });
        for (var i = 1; i < weaponTableData.BulletNumber; i++)
            aim.targetPosition.Add(AimPoint(attack.TargetBodyPosition, aim.angles[i] - aim.angles[0]));
    }

    private Vector3 AimPoint(Vector3 target, float offset)
    {
        if (weaponTableData.BulletDistribution.id == Scattered) return BattleManager.RoomGenerate.ClampPosition(target + InCircle(weaponTableData.BulletDistribution.value));
        // A bullet that turns in flight keeps the plain target and gets its offset when fired. For
        // a vertical arc the goal itself is turned around the unit.
        return TurnOf(offset) == offset ? target : entity.Position + Turn(target - entity.Position, offset);
    }

    // To the right and to the left in turn.
    private float OffsetOf(int index)
    {
        var (id, value) = (weaponTableData.BulletDistribution.id, weaponTableData.BulletDistribution.value);
        // A fixed step of 15 gives 0, 15, -15, 30, -30. A shared spread is divided by the bullet
        // count, as a float: 50 over 4 bullets is a step of 12.5. Other kinds have no step.
        var step = id == FixedStep ? value : id == SharedSpread ? (float)value / weaponTableData.BulletNumber : 0;
        return index == 0 ? 0 : step * ((index - 1) / 2 + 1) * (index % 2 == 1 ? 1 : -1);
    }

    private static Vector3 Turn(Vector3 way, float degrees) =>
        degrees == 0 ? way : Vector3.Transform(way, Quaternion.CreateFromAxisAngle(Vector3.UnitY, Angles.ToRadians(degrees)));

    private static Vector3 InCircle(float radius)
    {
        // The root spreads points evenly over the area; without it they would crowd the centre. A
        // draw of 0.25 with radius 2 lies at distance 1.
        var (angle, distance) = (GameLogic.Random(0f, MathF.Tau), MathF.Sqrt(GameLogic.Random(0f, 1f)) * radius);
        return new(MathF.Cos(angle) * distance, 0, MathF.Sin(angle) * distance);
    }
}
