/*
 * Keeps one clone of the template attached to the skill and strikes what enters its collider. Each
 * upgrade calls UseSkill, which replaces the clone with one scaled for the new level. OnUpdate
 * advances the hit pulse on that clone's collider, at an interval that also depends on the level.
 */
using Zelk.Physics.Plane;
using Zelk.Templates;

namespace GameFramework;

/// <summary>An area around the hero that is always there, and larger with each level.</summary>
public abstract class SkillAura : MowHeroSkill
{
    private static readonly float[] IntervalList = [0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 0.25f];

    private SceneObject? aura;
    private PlaneCollider? area;
    private HitPulse pulse;

    protected abstract float[] ScaleList { get; }

    protected override float? Cooldown => null;

    public override void OnUpgradeData(MowSkillItemData itemData)
    {
        base.OnUpgradeData(itemData);
        UseSkill();
    }

    public override void UseSkill()
    {
        base.UseSkill();
        // The old clone has to go first, or each upgrade would stack another striking area on top.
        aura?.Destroy();
        if (goUse == null) return;
        aura = goUse.Clone(Transform);
        aura.Transform.LocalPosition = goUse.Transform.LocalPosition;
        aura.Transform.LocalScale = new(OfLevel(ScaleList));
        area = aura.GetComponentInTree<PlaneCollider>(includeInactive: true);
        // Each clone brings its own collider, so the handler is added once per clone and goes with
        // it.
        if (area != null) area.Entered += other => Bullet.Strike(other, matchSkill);
        pulse.Restart(area);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // There is no area until a clone has been made, and its object may since have been
        // destroyed.
        if (area.IsAlive()) pulse.Advance(area, OfLevel(IntervalList));
    }
}

/// <summary>A ring of frost.</summary>
public sealed class MowHeroSkill_CryoRing : SkillAura
{
    private static readonly float[] Scales = [0.8f, 1, 1.2f, 1.3f, 1.4f, 1.5f];

    protected override float[] ScaleList => Scales;
}

/// <summary>A dome of lightning.</summary>
public sealed class MowHeroSkill_ElectroDome : SkillAura
{
    private static readonly float[] Scales = [1, 1.2f, 1.4f, 1.6f, 1.8f, 2];

    protected override float[] ScaleList => Scales;
}
