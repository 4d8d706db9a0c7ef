/*
 * Puts damage areas on a battlefield that strike units of another team when contact begins. Init
 * sets owner and arguments and then calls OnInit; after that a contact is filtered for a living
 * owner and a unit of another team and handed to TriggerEnter, which the subclasses override to
 * change the damage or to lay a buff. Apart from contacts, UpdateProcess casts the enabled
 * colliders of a hero's area against map objects to break obstacles. The momentary kinds switch
 * their colliders off soon after Init, so Init must run again before such an area can strike anew.
 */
using Zelk.Graphics.Particles;
using Zelk.Physics;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Strikes the enemies of its owner that touch it. Those of the hero also break what can be broken.</summary>
public class SkillAloneAttrGoodBase : PauseObject, IContactListener
{
    private const float HiddenSeconds = 0.2f;

    private readonly List<Particles> particles = [];
    private readonly List<Collider> colliderList = [];
    private readonly List<CastHit> allHits = [];
    private Tween? seq;

    protected EntityBase entity { get; private set; } = null!;

    protected float[] args { get; private set; } = [];

    public void Init(EntityBase entity, float[] args)
    {
        (this.entity, this.args) = (entity, args);
        allHits.Clear();
        OnInit();
    }

    public void DeInit() => KillSequence();

    /// <summary>Hides while the hero changes the room.</summary>
    public void OntoNextRoom(Room room)
    {
        KillSequence();
        SceneObject.SetActive(false);
        // The handle stays in seq so that DeInit or another room change can cancel the wait;
        // otherwise the callback would show the object after its use had ended.
        seq = Tweening.After(HiddenSeconds, () => SceneObject.SetActive(true)).For(this);
        foreach (var source in particles)
            source.Clear();
    }

    public override void UpdateProcess()
    {
        if (entity is EntityHero) TriggerTest();
    }

    void IContactListener.OnContactBegan(Contact contact)
    {
        var other = contact.Other.SceneObject;
        // The cheap layer test comes before the component lookup. A hit falls only when a contact
        // begins, so an enemy that merely stays inside is not struck again from here.
        if (entity.IsAlive() && Layer.IsUnit(other) && other.GetComponent<EntityBase>() is { } unit && !GameLogic.IsSameTeam(entity, unit)) TriggerEnter(unit);
    }

    void IContactListener.OnContactEnded(Contact contact)
    {
    }

    protected override void OnCreated()
    {
        SceneObject.GetComponentsInTree(particles, includeInactive: true);
        SceneObject.GetComponentsInTree(colliderList);
    }

    protected virtual void OnInit()
    {
    }

    protected virtual void TriggerEnter(EntityBase target) => Attack(target, 1);

    /// <summary>
    /// Damage travels as a negative number, and the cast cuts towards zero: an attack of 25 with a
    /// hitratio of 0.5 gives -12.5, sent as -12.
    /// </summary>
    protected void Attack(EntityBase target, float hitratio) => GameLogic.SendHit_Skill(target, (long)(-(float)entity.entityData.GetUncorrectedAttackValue() * hitratio), entity);

    protected void EnableCollider(bool enable = true)
    {
        foreach (var own in colliderList)
            own.Enabled = enable;
    }

    private void TriggerTest()
    {
        allHits.Clear();
        foreach (var own in colliderList)
        {
            if (!own.Enabled) continue;
            var (center, halfSize) = own.Bounds;
            // A cast of length 0 tests only the place where the collider is now. A sphere's radius
            // is scaled by hand, so 0.5 at a scale of 2 reaches 1; a box uses its bounds without
            // rotation.
            if (own is SphereCollider sphere) Casts.Sphere(center, Transform.LocalScale.X * sphere.Radius, Vector3.UnitY, 0, 1 << Layer.MapObject, allHits);
            else Casts.Box(center, halfSize, Quaternion.Identity, Vector3.UnitY, 0, 1 << Layer.MapObject, allHits);
        }
        foreach (var hit in allHits)
            hit.Collider.SceneObject.GetComponentInParents<EntityObstacleBreakable>()?.PlayBrokenAnimation();
    }

    private void KillSequence()
    {
        seq?.Kill();
        seq = null;
    }
}

/// <summary>Circles a unit: strikes with a share of its attack, and lays a debuff.</summary>
public class SkillAlone1016GoodCtrl01 : SkillAloneAttrGoodBase
{
    protected override void TriggerEnter(EntityBase target)
    {
        // Fewer than two arguments mean neither damage nor buff. The first one serves twice, as
        // the share of attack and as the strength given to the buff.
        if (args is not [var strength, var buff, ..]) return;
        GameLogic.SendHit_Skill(target, -(long)(strength * entity.entityData.GetAttackValue()), entity);
        target.AddBuff((int)buff, entity, strength);
    }
}

public sealed class SkillAlone1016GoodCtrl02 : SkillAlone1016GoodCtrl01;

public sealed class SkillAlone1016GoodCtrl03 : SkillAlone1016GoodCtrl01;

public sealed class SkillAlone1016GoodCtrl04 : SkillAlone1016GoodCtrl01;

/// <summary>Touches only those who stand there at the very moment.</summary>
public abstract class SkillAloneMomentGood : SkillAloneAttrGoodBase
{
    private int startFrame;

    public override void UpdateProcess()
    {
        base.UpdateProcess();
        // Armed in frame 100, the colliders stay on through frame 101 and go off in the first
        // update from frame 102 on. The base runs first, so that update still tests for obstacles
        // with them enabled.
        if (Clock.Frame > startFrame + 1) EnableCollider(false);
    }

    protected override void OnInit()
    {
        // An earlier round has left the colliders off, so each Init has to switch them on again.
        EnableCollider();
        startFrame = Clock.Frame;
    }
}

/// <summary>The burst of a fallen foe.</summary>
public sealed class SkillAlone1023GoodCtrl : SkillAloneMomentGood
{
    protected override void TriggerEnter(EntityBase target)
    {
        // Rounds up before negating, unlike the strikes above that cut: a strength of 0.1 and an
        // attack of 25 give 2.5, sent as -3.
        if (args is [var strength, ..]) GameLogic.SendHit_Skill(target, -(int)MathF.Ceiling(strength * entity.entityData.attribute.Attack.Value), entity);
    }
}

/// <summary>The venom of a fallen foe.</summary>
public sealed class SkillAlone1032GoodCtrl : SkillAloneMomentGood
{
    private const int Venom = 1017;

    protected override void TriggerEnter(EntityBase target) => target.AddBuff(Venom, entity, 1);
}
