/*
 * Turns stick and swipe into the hero's movement. Dragging and release go through the base class's
 * Moving and MoveEnd; a swipe starts a roll, which OnUpdateProgress carries on step by step until
 * the end of the Roll state in AnimatorController calls RollEnd. A roll sets IsMoving itself and
 * leaves IsMoveJoyTouched alone, since that one speaks only for the stick.
 */
namespace GameFramework;

/// <summary>Moves the hero with the stick, and has it roll on a swipe.</summary>
public sealed class HeroMoveController : MoveController
{
    private const int RollCurve = 300001;

    private readonly ICurve rollSpeedCurve = TableDataSystem.GetCurve(RollCurve);
    private bool moveJoyEventRegistered;
    private float rollTimer;

    /// <summary>The player steers.</summary>
    public bool IsMoveJoyTouched { get; private set; }

    public void RegisterJoyEvent()
    {
        // The flag keeps a second call from subscribing twice, which would handle each touch
        // twice.
        if (moveJoyEventRegistered || entity.entityType != EntityType.Hero) return;
        moveJoyEventRegistered = true;
        MoveJoy.OnTouchDragging += Moving;
        MoveJoy.OnTouchEnd += OnMoveJoyTouchEnd;
        MoveJoy.OnQuickSwipe += RollStart;
    }

    public void RemoveJoyEvent()
    {
        if (!moveJoyEventRegistered) return;
        moveJoyEventRegistered = false;
        MoveJoy.OnTouchDragging -= Moving;
        MoveJoy.OnTouchEnd -= OnMoveJoyTouchEnd;
        MoveJoy.OnQuickSwipe -= RollStart;
    }

    public void RollStart(Vector3 direction)
    {
        if (IsHeld || entity.logicState == EntityLogicState.Roll || IsNone(direction)) return;
        IsMoving = true;
        this.direction = direction;
        Rotate(Utils.GetAngle(direction));
        MoveDirection = direction * entity.entityData.attribute.Pace;
        entity.RollStart();
        SoundSystem.PlayOneShot("Battle_Roll");
        rollTimer = 0;
    }

    /// <summary>The roll's animation is over.</summary>
    public void RollEnd()
    {
        // If the stick is still held, its next drag finds IsMoving false and sets out anew.
        IsMoving = false;
        MoveDirection = Vector3.Zero;
        entity.RollEnd();
    }

    protected override void OnInit() => RegisterJoyEvent();

    protected override void OnDeInit() => RemoveJoyEvent();

    // The hero turns at once.
    protected override void OnUpdateProgress()
    {
        if (!entity.IsPlayer) return;
        // UpdateProgress has already applied the blow's MoveDirection; moving here too would count
        // it twice.
        if (!IsNone(MoveDirection) && entity.logicStackState != EntityLogicStackState.Hitted)
        {
            if (entity.logicState == EntityLogicState.Roll) Roll();
            else entity.Move(MoveDirection * Step);
        }
        UpdateAngle = rotateAngle;
        Face(rotateAngle);
    }

    protected override void OnMoveSpeedUpdate()
    {
        // A change of speed while the hero stands would otherwise give it a MoveDirection and send
        // it off.
        if (IsMoveJoyTouched) base.OnMoveSpeedUpdate();
    }

    protected override void OnMoveStart() => IsMoveJoyTouched = true;

    protected override void OnMoveEnd() => IsMoveJoyTouched = false;

    private void OnMoveJoyTouchEnd(Vector3 direction) => MoveEnd();

    private void Roll()
    {
        rollTimer += Step;
        var length = entity.animatorCtrl.GetAnimationScaledTime(AnimationName.Roll);
        // The curve is read at the share of the roll that is over: 0.2 of 0.5 seconds gives 0.4.
        // Without a clip it is read at 1, which also avoids dividing by 0.
        var pace = rollSpeedCurve.Evaluate(length > 0 ? rollTimer / length : 1);
        entity.Move(Vector3.Normalize(MoveDirection) * (Step * GameConfig.GetRollMoveSpeed() * pace));
    }
}
