/*
 * Moves a bullet along the path that Data.ballistic names. SetTargetPosition fixes start, end,
 * heading and the constants of the arc. After that Fly runs once for each frame of flight, when
 * UpdateProcess has set frameDistance and advanced flyTimer. Some paths add a step to the last
 * place (GoOn), others compute the place from the time flown (GoTo), and rays and polylines grow
 * instead.
 */
namespace GameFramework;

/// <summary>How a bullet flies.</summary>
public partial class BulletBase
{
    /// <summary>
    /// At this distance on the ground a returning boomerang counts as back.
    /// </summary>
    private const float NearShooter = 0.1f;

    private Vector3 startPosition;
    private Vector3 endPosition;
    /// <summary>
    /// Direction in which an arc or S curve leaves the straight line from start to end.
    /// </summary>
    private Vector3 verticleDirection;
    /// <summary>
    /// Starting speed along verticleDirection; parabolaGravity brings it back to the line.
    /// </summary>
    private float parabolaVerticleVelocity;
    private float parabolaGravity;
    /// <summary>
    /// Seconds for one swing to one side; 0 if the shot has no reach.
    /// </summary>
    private float oneSCurveFlyTime;

    /// <summary>Of length 1.</summary>
    public Vector3 moveDirection { get; private set; }

    /// <summary>Degrees, clockwise from +z.</summary>
    public float bulletAngle { get; private set; }

    /// <summary>Its place within its volley.</summary>
    public int indexOfOneBatch { get; private set; }

    /// <summary>
    /// Keeps bulletAngle and moveDirection in step. The homing code writes moveDirection alone and
    /// leaves bulletAngle as it was.
    /// </summary>
    public void SetDirection(float angle)
    {
        bulletAngle = angle;
        UpdateMoveDirection();
    }

    /// <summary>Aims it from where it is now.</summary>
    /// <param name="targetPosition">The point it was meant for.</param>
    /// <param name="angleOffset">Degrees away from there.</param>
    /// <param name="index">Its place within its volley.</param>
    public void SetTargetPosition(Vector3 targetPosition, float angleOffset, int index)
    {
        (startPosition, endPosition, indexOfOneBatch) = (Transform.Position, targetPosition, index);
        var way = targetPosition - startPosition;
        var isDropdown = Data.ballistic == BulletBallistic.Dropdown;
        // A dropdown needs its fall, so it is never flattened.
        if (Data.isForceHorizontal && !isDropdown) way.Y = 0;
        // Must come before SetDirection, which takes the slope from the old moveDirection.
        moveDirection = MathUtil.Normalise(way);
        if (angleOffset != 0 && !isDropdown)
        {
            SetDirection(Utils.GetAngle(way) + angleOffset);
            // Moves the end point onto the turned heading: a target 4 units off on the ground
            // gives a point 4 units along the new direction.
            endPosition = startPosition + moveDirection * Flat(way).Length();
            way = endPosition - startPosition;
        }
        var length = Flat(way).Length();
        // An arc's flight time is its share of the full reach: with MaxDistance 20 and
        // Data.flyTime 2, a target 5 away is met after 0.5 seconds.
        if (FliesInArc)
            flyTime = MaxDistance > 0 ? length / MaxDistance * Data.flyTime : 0;
        // A target straight above or at the start has no direction on the ground; zero avoids a
        // division by 0.
        SetCurve(length > 0.00001f ? new(way.X / length, way.Z / length) : Vector2.Zero, length, index);
        if (isDropdown) moveDirection = MathUtil.Normalise(way);
        else SetDirection(Utils.GetAngle(way));
        if (moveDirection.LengthSquared() < NoLength) return;
        Transform.Forward = moveDirection;
        if (Data.ballistic == BulletBallistic.PolyLine) BeginPolyLine();
    }

    // The arcs' height and side.
    private void SetCurve(Vector2 direction, float length, int index)
    {
        // A quarter turn on the ground: heading +z, (0, 1), gives (-1, 0, 0).
        var left = new Vector3(-direction.Y, 0, direction.X);
        switch (Data.ballistic)
        {
            case BulletBallistic.SCurve:
                // A swing lasts as long as its height takes at full speed: argument 4 gives height
                // 2, and with MaxDistance 20 and Data.flyTime 2 that is 0.2 seconds.
                var height = Argument * 0.5f;
                endPosition.Y = startPosition.Y;
                (verticleDirection, oneSCurveFlyTime) = (left, MaxDistance > 0 ? height / MaxDistance * Data.flyTime : 0);
                SetArc(height, oneSCurveFlyTime);
                break;
            case BulletBallistic.ParabolaVertical:
                // It lands on the ground, whatever the target's height.
                endPosition.Y = 0;
                verticleDirection = Vector3.UnitY;
                SetArc(length * 0.5f, flyTime);
                break;
            case BulletBallistic.ParabolaHorizontal:
                endPosition.Y = startPosition.Y;
                // Gives -1 for even places in the volley and 1 for odd ones, so neighbours bulge
                // to opposite sides.
                verticleDirection = left * (index % 2 * 2 - 1);
                SetArc(length * 0.5f, flyTime);
                break;
        }
    }

    private bool FliesInArc => Data.ballistic is BulletBallistic.ParabolaVertical or BulletBallistic.ParabolaHorizontal;

    private float Argument => Data.ballisticArgs.Length > 0 ? Data.ballisticArgs[0] : 0;

    /// <summary>
    /// Chosen so that ArcAt is 0 at both ends and reaches the height halfway: height 2 in 1 second
    /// gives gravity 16 and velocity 8, so ArcAt(0.5) is 4 - 2 = 2 and ArcAt(1) is 8 - 8 = 0.
    /// </summary>
    private void SetArc(float height, float seconds) =>
        (parabolaGravity, parabolaVerticleVelocity) = seconds > 0 ? (8 * height / (seconds * seconds), 4 * height / seconds) : (0, 0);

    private float ArcAt(float time) => parabolaVerticleVelocity * time - parabolaGravity * time * time / 2;

    // Turns the direction on the ground and keeps its slope.
    private void UpdateMoveDirection()
    {
        var height = MathUtil.Normalise(moveDirection).Y;
        // Leaves a total length of 1. Max keeps a rounding error from putting a negative number
        // under the root.
        var flat = MathF.Sqrt(MathF.Max(1 - height * height, 0));
        moveDirection = new(MathExtend.Sin(bulletAngle) * flat, height, MathExtend.Cos(bulletAngle) * flat);
    }

    private void Fly()
    {
        // Counted from the speed, not measured, also where the place comes from the time.
        MovedDistance += frameDistance;
        switch (Data.ballistic)
        {
            case BulletBallistic.Straight:
                GoOn();
                break;
            case BulletBallistic.SCurve when oneSCurveFlyTime > 0:
                // Even swings go left, odd ones right. With 0.2 seconds a swing, 0.5 seconds is
                // the middle of swing 2, so it is at its farthest left.
                var wave = (int)(flyTimer / oneSCurveFlyTime);
                var side = ArcAt(flyTimer - wave * oneSCurveFlyTime) * (wave % 2 == 0 ? 1 : -1);
                GoTo(startPosition + flyTimer * speed * moveDirection + side * verticleDirection);
                break;
            case BulletBallistic.Ray:
                GrowRay();
                break;
            case BulletBallistic.ParabolaVertical or BulletBallistic.ParabolaHorizontal when flyTime > 0:
                // The last frame may overshoot the flight time; the limit lands it exactly on
                // endPosition.
                var time = MathF.Min(flyTimer, flyTime);
                GoTo(Vector3.Lerp(startPosition, endPosition, time / flyTime) + verticleDirection * ArcAt(time));
                break;
            case BulletBallistic.TrackTarget:
                TurnToTarget();
                GoOn();
                break;
            case BulletBallistic.Boomerange:
                // On false the shot has ended and may be back in the pool, so it must not be moved
                // any more.
                if (BallisticState == BallisticState.Return && !TurnToShooter()) return;
                GoOn();
                break;
            case BulletBallistic.Dropdown:
                GoOn();
                if (Transform.Position.Y > 0) return;
                // Set before LifeEnd, which reads the place for the effect.
                Transform.Position = Transform.Position with { Y = 0 };
                LifeEnd(true);
                break;
            case BulletBallistic.PolyLine:
                GrowPolyLine();
                break;
        }
    }

    private void GoOn()
    {
        Transform.Position += moveDirection * frameDistance;
        if (moveDirection.LengthSquared() >= NoLength) Transform.Forward = moveDirection;
    }

    /// <summary>
    /// Looks along the step really taken, so the bullet tilts with its arc.
    /// </summary>
    private void GoTo(Vector3 place)
    {
        var way = place - Transform.Position;
        Transform.Position = place;
        if (way.LengthSquared() >= NoLength) Transform.Forward = way;
    }

    private void TurnToTarget()
    {
        // Without a living target it keeps its heading and flies straight on.
        if (!target.IsAlive() || target.ShouldDie()) return;
        var way = Flat(target.Position - Transform.Position);
        var flat = Flat(moveDirection);
        if (way.LengthSquared() < NoLength || flat.LengthSquared() < NoLength) return;
        var difference = Angles.Wrap(Utils.GetAngle(way) - Utils.GetAngle(flat));
        // Takes the shorter way round: 350 becomes -10.
        if (difference > 180) difference -= 360;
        // The argument is in degrees a second: 90 allows 1.8 degrees in a frame of 0.02 seconds.
        var turn = Argument * Updater.delta;
        if (MathF.Abs(difference) <= turn) moveDirection = Vector3.Normalize(way);
        else moveDirection = Vector3.Transform(moveDirection, Quaternion.CreateFromAxisAngle(Vector3.UnitY, Angles.ToRadians(difference >= 0 ? turn : -turn)));
    }

    /// <returns>False when it is back.</returns>
    private bool TurnToShooter()
    {
        var way = Flat(Shooter.Position - Transform.Position);
        // It was heading for the shooter, so a negative product means that it has flown past.
        // Without this test a fast one could leap over the near distance again and again.
        if (!Shooter.IsAlive() || Vector3.Dot(moveDirection, way) < 0 || way.Length() <= NearShooter)
        {
            LifeEnd(true);
            return false;
        }
        moveDirection = MathUtil.Normalise(way);
        return true;
    }

    private static Vector3 Flat(Vector3 vector) => vector with { Y = 0 };
}
