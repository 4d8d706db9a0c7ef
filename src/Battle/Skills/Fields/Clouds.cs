using Zelk.Physics;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Stays for a while where it was left, and acts on its own.</summary>
public abstract class SkillCreateBase : Component
{
    private Action<SkillCreateBase>? mCallback;
    private Tween? seq;

    protected EntityBase m_Entity { get; private set; } = null!;

    /// <summary>Seconds to live.</summary>
    protected float time { get; set; }

    public void Init(EntityBase entity, string[] args)
    {
        m_Entity = entity;
        OnInit(args);
        seq = Tweening.After(time, () => mCallback?.Invoke(this)).For(this);
    }

    /// <summary>What is told when its time is over.</summary>
    public void SetTimeCallback(Action<SkillCreateBase> callback) => mCallback = callback;

    public void Deinit()
    {
        seq?.Kill();
        seq = null;
        OnDeinit();
        GameLogic.RecycleInstance(SceneObject);
    }

    protected sealed override void OnCreated() => OnAwake();

    protected virtual void OnAwake()
    {
    }

    protected virtual void OnInit(string[] args)
    {
    }

    protected virtual void OnDeinit()
    {
    }
}

/// <summary>A thunder cloud: strikes the enemy nearest to its owner.</summary>
public sealed class SkillCreate1003 : SkillCreateBase
{
    private Transform cloud = null!;
    private const int Sound = 1003;

    private float hitratio;
    private float range;
    private Tween? seqcloud;

    protected override void OnInit(string[] args)
    {
        (time, hitratio, range) = (args.Float(0), args.Float(2), args.Float(3));
        seqcloud = Tweening.Sequence().Wait(args.Float(1)).Append(Strike).Repeat(-1).For(this);
    }

    protected override void OnDeinit() => seqcloud?.Kill();

    private void Strike()
    {
        if (EntityManager.GetNearEntity(m_Entity, range, false) is not { } enemy) return;
        SoundSystem.PlayPerformSkillSound(Sound);
        GameLogic.GetInstance("SkillAlone1042_One")?.GetComponent<LightingLineCtrl>()?.Init(cloud, enemy);
        GameLogic.SendHit_Skill(enemy, -(long)(hitratio * m_Entity.entityData.GetUncorrectedAttackValue()), m_Entity);
    }
}

/// <summary>A cloud that sends a storm ball out.</summary>
public sealed class SkillCreate1012 : SkillCreateBase
{
    private const int StormBall = 1056;

    private BulletBase? bullet;
    private int shot;

    protected override void OnInit(string[] args)
    {
        time = args.Float(0);
        if (m_Entity.currentWeapon == null) return;
        bullet = BulletManager.GetBullet(m_Entity, StormBall, 0, false, Vector3.Zero, 0, null);
        shot = bullet?.Shot ?? 0;
    }

    protected override void OnDeinit()
    {
        // It may have struck long ago, and be the ball of another cloud.
        if (bullet.IsAlive() && bullet.IsStill(shot)) bullet.DeInit();
        bullet = null;
    }
}

/// <summary>A cloud that slows the enemies in it.</summary>
public sealed class SkillCreate1022 : SkillCreateBase, IContactListener
{
    private const int Slowed = 1031;

    private readonly Trespassers trespassers = new();

    void IContactListener.OnContactBegan(Contact contact) => trespassers.Enter(contact);

    void IContactListener.OnContactEnded(Contact contact) => trespassers.Leave(contact);

    protected override void OnInit(string[] args)
    {
        time = args.Float(0);
        trespassers.Begin(m_Entity);
    }

    protected override void OnUpdate() => trespassers.Weaken([Slowed]);
}
