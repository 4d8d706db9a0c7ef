/*
 * Plays a figure's reactions to a blow through two animators, one for the wobble and one for the
 * jolt, and computes how white it is. Init must run first: it fixes the state names and registers
 * OnHitUpdate, without which a replay would never finish. DeInit ends the updates. The white flash
 * keeps no time of its own; the caller passes it in.
 */
using Zelk.Animation;

namespace GameFramework;

/// <summary>
/// The names are the animator's states, as Init passes them on with ToString; renaming a member
/// here alone breaks its animation.
/// </summary>
public enum EHittedScaleAnimation
{
    eNone = 0,
    jelly_likebat = 1,
    jelly_likeflower = 2,
    jelly_likestone = 3,
    jelly_likeghost = 4,
    jelly_likestonesmall1 = 5,
    jelly_likestonesmall2 = 6,
}

public enum EHittedPositionAnimation
{
    eNone = 0,
    pos_likestone = 1,
}

/// <summary>How a figure shows that it was hit: a white flash, a wobble, a jolt.</summary>
public sealed class HitEdit : Component, IHitFlash
{
    private readonly Replay jelly = new();
    private readonly Replay position = new();

    [Authored] public float HittedWhiteTime { get; set; } = 0.3f;

    /// <summary>How white the figure is over the flash's length.</summary>
    [Authored] public Curve HittedWhiteCurve { get; set; } = Curve.Line(1, 0);

    [Authored] public float HittedWhiteMax { get; set; } = 1;

    [Authored] public EHittedScaleAnimation HittedScaleAnimation { get; set; }

    [Authored] public EHittedPositionAnimation HittedPositionAnimation { get; set; }

    [Authored] public Animator? AnimatorJelly { get => jelly.Animator; set => jelly.Animator = value; }

    [Authored] public Animator? AnimatorPosition { get => position.Animator; set => position.Animator = value; }

    public void Init(EntityBase entity)
    {
        jelly.State = HittedScaleAnimation == EHittedScaleAnimation.eNone ? "" : HittedScaleAnimation.ToString();
        position.State = HittedPositionAnimation == EHittedPositionAnimation.eNone ? "" : HittedPositionAnimation.ToString();
        // Removing first keeps a second Init from registering the update twice.
        DeInit();
        Updater.AddUpdate("HitEdit", OnHitUpdate);
    }

    public void DeInit() => Updater.RemoveUpdate("HitEdit", OnHitUpdate);

    /// <summary>
    /// Before time 0 the figure is fully white, whatever HittedWhiteMax says. At 0.15 of 0.3 the
    /// curve is read at half its duration.
    /// </summary>
    public float GetHittedWhiteByTime(float time) => time < 0 ? 1 : time > HittedWhiteTime ? 0
        : HittedWhiteCurve.Evaluate(time / HittedWhiteTime * HittedWhiteCurve.Duration) * HittedWhiteMax;

    public bool IsHittedWhiteEnd(float time) => time >= HittedWhiteTime;

    /// <summary>Has the figure wobble, also when it still does.</summary>
    public void PlayHittedAnimation() => jelly.Play();

    /// <summary>Has it jolt.</summary>
    public void HittedPosAni() => position.Play();

    private void OnHitUpdate(float delta)
    {
        jelly.Update();
        position.Update();
    }

    // A state that plays already passes through "Normal" first, so that the next blow is seen too.
    private sealed class Replay
    {
        private const int RestartFrame = 2;

        /// <summary>
        /// -1 means that no replay is pending.
        /// </summary>
        private int frame = -1;

        public Animator? Animator { get; set; }

        public string State { get; set; } = "";

        public void Play()
        {
            if (Animator == null || State.Length == 0) return;
            // Only a state that still plays takes the detour: Update plays "Normal" at frame 0,
            // lets frame 1 pass and plays the state again at frame 2.
            if (Animator.CurrentState == State) frame = 0;
            else Animator.Play(State);
        }

        public void Update()
        {
            if (frame < 0 || Animator == null) return;
            if (frame == 0) Animator.Play("Normal");
            if (frame == RestartFrame) Animator.Play(State);
            frame = frame == RestartFrame ? -1 : frame + 1;
        }
    }
}
