/*
 * Passes the joystick on to the hero: between start and destruction it listens to ScrollCircle's
 * static events, and each touching event writes angle and direction to MowPlayer.Default and turns
 * the model. The isMoving flag records that Run was already triggered, so the animation isn't
 * restarted by every event of a drag. Release zeroes the direction and, for a living hero,
 * triggers Idle.
 */
namespace GameFramework;

/// <summary>Turns what the stick says into the hero's way and facing.</summary>
public sealed class MowPlayerMovement : BindableBehaviour
{
    private Transform model = null!;
    private MowPlayerAnimator? playerAnimator;
    private bool isMoving;

    public Transform Model => model;

    public void Turn(float angle) => model.LocalAngles = new(0, angle, 0);

    protected override void OnCreated()
    {
        playerAnimator = GetComponent<MowPlayerAnimator>();
    }

    protected override void OnStarted()
    {
        ScrollCircle.On_JoyTouchStart += OnMoveStart;
        ScrollCircle.On_JoyTouching += OnMoving;
        ScrollCircle.On_JoyTouchEnd += OnMoveEnd;
    }

    /// <summary>
    /// The events are static, so a handler left subscribed would keep this component referenced and
    /// called after its destruction.
    /// </summary>
    protected override void OnDestroyed()
    {
        ScrollCircle.On_JoyTouchStart -= OnMoveStart;
        ScrollCircle.On_JoyTouching -= OnMoving;
        ScrollCircle.On_JoyTouchEnd -= OnMoveEnd;
    }

    private static void OnMoveStart(JoyData data) { }

    private void OnMoving(JoyData data)
    {
        if (MowPlayer.Default is not { } hero) return;
        hero.Angle = data.angle;
        hero.Direction = new(data.MoveDirection.X, data.MoveDirection.Z);
        // A dead hero neither turns nor runs; clearing the flag lets Run trigger again if the hero
        // revives during the same drag.
        if (hero.IsDead)
        {
            isMoving = false;
            return;
        }
        Turn(data.angle);
        if (!isMoving)
        {
            isMoving = true;
            playerAnimator?.OnPlayAnimation("Run");
        }
        MowInGameModel.OnJoyTouchedEvent();
    }

    private void OnMoveEnd(JoyData data)
    {
        if (MowPlayer.Default is not { } hero) return;
        hero.Direction = Vector2.Zero;
        if (!hero.IsDead) playerAnimator?.OnPlayAnimation("Idle");
        isMoving = false;
    }
}
