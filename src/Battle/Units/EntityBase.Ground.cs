/*
 * Hooks a unit into the engine's frame and contact callbacks and fits its height to the floor.
 * OnUpdate leads through UpdateProcess to ClimbTest, which casts rays down through HeightBelow and
 * lets Approach move the unit up or down. Paused fights skip the frame and fixed steps, but
 * OnLateUpdate still runs, so the clamp to the room holds then too. InitCollider must have run
 * first, as it measures how far ahead ClimbTest looks.
 */
using Zelk.Physics;

namespace GameFramework;

/// <summary>Keeps a unit on the ground, also where that rises.</summary>
public abstract partial class EntityBase
{
    private const float ClimbDistanceThreshold = 0.01f;
    private const float ClimbAcceleration = 20;
    private const float SteepestSlope = 45;

    /// <summary>
    /// Shared by all units: each cast clears and refills it, so nothing may rely on its content
    /// after HeightBelow returns.
    /// </summary>
    private static readonly List<CastHit> ground = [];

    private float climbUpTestStartOffset;
    /// <summary>
    /// Grows while Approach runs and drops to 0 when the goal is reached; the direction comes from
    /// the sign given to Approach.
    /// </summary>
    private float climbVelocityY;
    /// <summary>
    /// The state applied last, so that SetVisible runs only on a change and not in every frame.
    /// </summary>
    private bool showchallenge = true;

    public float ClimbUpTestStartOffset => climbUpTestStartOffset;

    /// <summary>Half of the room that it needs on the floor, in units.</summary>
    public float BodyRadius => entityCollider == null ? 0 : entityCollider.Bounds.HalfSize.X;

    /// <summary>Whether it can be found by bullets at all; companions and towers usually can't.</summary>
    protected virtual bool HasCollider => true;

    protected sealed override void OnUpdate()
    {
        if (!GameLogic.Paused && entityData != null) UpdateProcess(Updater.delta);
    }

    protected sealed override void OnFixedUpdate()
    {
        if (!GameLogic.Paused && entityData != null) UpdateFixed();
    }

    protected sealed override void OnLateUpdate()
    {
        // Whatever brought it behind a wall, the fight needs it here.
        if (entityData != null && BattleManager.RoomGenerate.IsOutside(Position)) Transform.Position = BattleManager.RoomGenerate.ClampPosition(Position);
        // Comes after the clamp, so that the crowd gets the corrected place.
        if (rvoAgentID > 0) RVOSetPosition();
    }

    void IContactListener.OnContactBegan(Contact contact)
    {
        if (contact.IsTrigger) OnTriggerEnterExtra(contact.Other);
        else CollisionEnterExtra(contact.Other);
    }

    void IContactListener.OnContactEnded(Contact contact)
    {
        if (contact.IsTrigger) OnTriggerExitExtra(contact.Other);
        else CollisionExitExtra(contact.Other);
    }

    protected virtual void OnTriggerEnterExtra(Collider other)
    {
    }

    protected virtual void OnTriggerExitExtra(Collider other)
    {
    }

    protected virtual void CollisionEnterExtra(Collider other)
    {
    }

    protected virtual void CollisionExitExtra(Collider other)
    {
    }

    protected virtual void InitCollider()
    {
        entityCollider = GetComponent<Collider>();
        if (entityCollider == null) return;
        // The switch binds tighter than the plus, so the centre's Z is added to whichever reach is
        // chosen. A capsule lying along Z with radius 0.5, height 1 and centre 0 gives 0.5 + 0.5 +
        // 0.1 = 1.1.
        climbUpTestStartOffset = entityCollider.Center.Z + entityCollider switch
        {
            BoxCollider box => box.Size.Z * 0.5f,
            SphereCollider sphere => sphere.Radius + 0.1f,
            CapsuleCollider { Axis: Axis.Z } lying => lying.Radius + lying.Height * 0.5f + 0.1f,
            CapsuleCollider capsule => capsule.Radius + 0.1f,
            _ => 0,
        };
    }

    // A challenge may hide what is far away.
    private void ShowByDistance()
    {
        if (!BattleModel.Challenge_MonsterHide() || IsPlayer || BattleManager.HeroEntity is not { } hero) return;
        ShowChallengeEntity(GetHorizontalDistanceTo(hero) <= BattleModel.Challenge_MonsterHideRange());
    }

    public void ShowChallengeEntity(bool show)
    {
        if (show == showchallenge) return;
        showchallenge = show;
        SetVisible(show);
    }

    private void ClimbTest()
    {
        var position = Transform.Position;
        var height = mountNode.bodyCenter.Position.Y;
        var forward = Transform.Forward * climbUpTestStartOffset;
        // From the body's centre at height h the ray ends at -h, so it also passes the floor at 0.
        var ahead = HeightBelow(new(position.X + forward.X, height, position.Z + forward.Z), height * 2, isAhead: true);
        var here = HeightBelow(position with { Y = height }, height * 2, isAhead: false);
        var rise = ahead - position.Y;
        if (rise >= 0)
        {
            if (rise > ClimbDistanceThreshold) Approach(ahead, 1);
        }
        else if ((here < ahead || MathF.Abs(here - ahead) < ClimbDistanceThreshold) && here - position.Y < -ClimbDistanceThreshold)
        {
            // Sinks only when the ground ahead isn't clearly lower than the ground here. On a
            // ledge at 1 with 0 ahead it keeps its height until the ray at its own place finds 0
            // too.
            Approach(here, -1);
        }
    }

    private void Approach(float goal, int sign)
    {
        climbVelocityY += ClimbAcceleration * Clock.Delta;
        var position = Transform.Position;
        position.Y += sign * climbVelocityY * Clock.Delta;
        // Reaching or overshooting the goal snaps to it. From rest with steps of 0.02 s the moves
        // are 0.008 and 0.016, so a goal 0.02 higher is met in the second step.
        if ((position.Y - goal) * sign >= 0) (position.Y, climbVelocityY) = (goal, 0);
        Transform.Position = position;
    }

    private static float HeightBelow(Vector3 from, float length, bool isAhead)
    {
        ground.Clear();
        Casts.Ray(from, -Vector3.UnitY, length, 1 << Layer.Wall | 1 << Layer.MapObject, ground);
        if (ground.Count == 0) return 0;
        // The highest hit gives the height, but a ground tag on any hit is enough to count as
        // ground.
        var (highest, isGround) = (ground[0], false);
        foreach (var hit in ground)
        {
            if (hit.Point.Y > highest.Point.Y) highest = hit;
            isGround |= hit.Collider.SceneObject.Tag == "Ground";
        }
        if (!isGround) return MathF.Max(highest.Point.Y, 0);
        // The Y of a unit normal is the cosine of the slope, so about 0.707 or less is too steep
        // to climb and counts as height 0. Only the ray ahead is judged so; a unit already on a
        // slope keeps its footing.
        var isTooSteep = isAhead && highest.Normal.Y <= MathF.Cos(SteepestSlope * MathF.PI / 180);
        return isTooSteep ? 0 : highest.Point.Y;
    }
}
