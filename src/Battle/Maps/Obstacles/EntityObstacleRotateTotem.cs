/*
 * Runs an endless tween sequence that flips isRotating between rest and spin. Each update reads
 * that flag and either folds the arms or spreads them, turns the totem and tests each arm's box
 * for the hero. Enabling builds the sequence from the times in GameConfig, and disabling kills it.
 */
using Zelk.Physics;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Rests with folded arms, then spins and hurts the hero they touch, once a second at most.</summary>
public sealed class EntityObstacleRotateTotem : Component
{
    private const float HitInterval = 1;

    private readonly List<BoxCollider> colliders = [];
    private readonly List<CastHit> hitList = [];
    private Transform leftArm = null!;
    private Transform rightArm = null!;
    private Sequence? seq;
    private float rotateSpeed;
    private float lastHitTime;
    private bool isRotating;

    protected override void OnCreated() => SceneObject.GetComponentsInTree(colliders, includeInactive: true);

    protected override void OnEnabled()
    {
        SwitchIdle();
        (rotateSpeed, isRotating) = (GameConfig.GetTotemRotateSpeed(), false);
        var (rest, spin) = (GameConfig.GetTotemIdleTime(), GameConfig.GetTotemRotateTime());
        // A cycle without length would never end within its frame.
        if (rest + spin <= 0) return;
        // Repeats without end, so OnDisabled has to kill it, or the flag would go on flipping.
        seq = Tweening.Sequence().Wait(rest).Append(() => isRotating = true).Wait(spin).Append(() => isRotating = false);
        seq.Repeat(-1);
    }

    protected override void OnDisabled() => seq?.Kill();

    protected override void OnUpdate()
    {
        if (!isRotating)
        {
            SwitchIdle();
            return;
        }
        SwitchRotate();
        Transform.Rotate(Vector3.UnitY, rotateSpeed * Clock.Delta);
        foreach (var arm in colliders)
            HitWith(arm);
    }

    private void SwitchIdle() => (leftArm.LocalAngles, rightArm.LocalAngles) = (new(0, 0, 90), new(0, 0, -90));

    private void SwitchRotate() => leftArm.LocalRotation = rightArm.LocalRotation = Quaternion.Identity;

    private void HitWith(BoxCollider arm)
    {
        var place = arm.Transform;
        // Half extents: an arm of size 2 at its own scale of 1.5 gives 1.5. With distance 0 the
        // box is tested where it stands.
        Casts.Box(arm.WorldCenter, arm.Size * 0.5f * place.LocalScale, place.Rotation, place.Forward, 0, Layer.GetUnitLayerMask(), hitList);
        foreach (var hit in hitList)
        {
            // Both arms share one time, so a second touch in the same frame does nothing. After a
            // hit at 5.0 the next must come later than 6.0.
            if (Clock.Time - lastHitTime <= HitInterval || hit.Collider.GetComponent<EntityBase>() is not { IsPlayer: true } hero) continue;
            lastHitTime = Clock.Time;
            EntityObstacleTrap.Hurt(hero);
        }
    }
}
