using Zelk.Physics.Plane;
using Zelk.Templates;

namespace GameFramework;

/// <summary>What a skill of the survival mode sends out: it hits whom it enters, and ends by its own rule.</summary>
public abstract class Bullet : Component
{
    private static readonly Dictionary<SceneObject, Stack<Bullet>> Idle = [];

    private SceneObject? template;

    static Bullet() => Statics.Register(typeof(Bullet), Idle.Clear);

    protected MowSkillTableData matchSkill { get; private set; } = null!;

    protected PlaneBody? rigid2D { get; private set; }

    protected PlaneCollider? collider2d { get; private set; }

    /// <summary>Seconds since it was sent.</summary>
    protected float Age { get; private set; }

    protected Vector2 Here => Transform.Position.Flat();

    /// <summary>Takes one that has ended, or makes one, and starts it.</summary>
    public static Bullet? Spawn(SceneObject? template, Vector2 from, Vector2 direction, MowSkillTableData row, Transform? parent = null)
    {
        if (template == null) return null;
        parent ??= GameNode.MowPlayerSkillNode;
        if (Take(template) is not { } bullet)
        {
            bullet = template.Clone(parent).GetComponent<Bullet>();
            if (bullet == null) return null;
            bullet.template = template;
        }
        else
        {
            bullet.Transform.SetParent(parent);
        }
        bullet.Transform.LocalScale = template.Transform.LocalScale;
        bullet.Transform.LocalRotation = template.Transform.LocalRotation;
        bullet.Transform.Position = new(from, template.Transform.LocalPosition.Z);
        bullet.SceneObject.SetActive(true);
        bullet.OnInit(direction, row);
        return bullet;
    }

    public virtual void OnInit(Vector2 direction, MowSkillTableData row)
    {
        matchSkill = row;
        Age = 0;
    }

    public virtual void OnShow() { }

    public virtual void OnHide() { }

    /// <summary>From now on it isn't there any more. Harmless when it has ended.</summary>
    public void End()
    {
        if (!SceneObject.IsAlive() || !SceneObject.IsActive) return;
        SceneObject.SetActive(false);
        if (template == null) return;
        if (!Idle.TryGetValue(template, out var idle)) Idle[template] = idle = new();
        idle.Push(this);
    }

    /// <summary>Hurts what was met, if it is an enemy or a chest.</summary>
    /// <returns>Whom it hit, or null.</returns>
    public static SceneObject? Strike(PlaneCollider other, MowSkillTableData row, float force = 0)
    {
        if (MowPlayer.Default is not { } hero || HitHurtBox.EnemyOf(other) is not { } enemy || enemy.GetComponent<IHurt>() is not { } target) return null;
        CalculatePropertySystem.CalculateDamage(hero.PlayerProp.Attack + row.BaseDamageValue, (SkillDamageType)row.DamageType, target, force);
        return enemy;
    }

    protected virtual void OnEntered(PlaneCollider other) => Strike(other, matchSkill);

    /// <summary>Each frame, after the age has grown.</summary>
    protected virtual void OnFly() { }

    /// <summary>Turns its upper side there.</summary>
    protected void Aim(Vector2 direction) => Transform.LocalRotation = Angles.FromEuler(0, 0, -ToolsUtil.GetAngle(direction));

    protected void Fly(Vector2 direction, float speed)
    {
        Aim(direction);
        if (rigid2D != null) rigid2D.Velocity = direction * speed;
    }

    /// <summary>Ends it as soon as it is farther from the hero.</summary>
    protected void KeepWithin(float distance)
    {
        if (MowPlayer.Default is { } hero && Vector2.DistanceSquared(hero.Transform.Position.Flat(), Here) > distance * distance) End();
    }

    /// <summary>One value for each of the six levels.</summary>
    protected T OfLevel<T>(T[] list) => list[Math.Clamp(matchSkill.Level, 1, list.Length) - 1];

    protected override void OnCreated()
    {
        rigid2D = GetComponent<PlaneBody>();
        collider2d = GetComponent<PlaneCollider>();
        if (collider2d != null) collider2d.Entered += OnEntered;
    }

    protected override void OnUpdate()
    {
        Age += Clock.Delta;
        OnFly();
    }

    // Those of the run before went with it.
    private static Bullet? Take(SceneObject template)
    {
        if (!Idle.TryGetValue(template, out var idle)) return null;
        while (idle.TryPop(out var bullet))
            if (bullet.IsAlive())
                return bullet;
        return null;
    }
}
