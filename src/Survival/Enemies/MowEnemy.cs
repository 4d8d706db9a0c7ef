/*
 * Carries an enemy through its lives. OnInit looks up the monster and Live sets its figures; the
 * update methods then keep the hero as target and walk towards it, while derived kinds fill in
 * look, turning and death. Hits and outright kills meet in CheckDeath, which calls OnDead once a
 * life. OnDead must call Recycle itself, and OnCreated has to run before OnInit, because it sets
 * enemyProp.
 */
using Zelk.Physics.Plane;

namespace GameFramework;

/// <summary>Chases the hero, takes hits, and leaves something behind. The object lives many lives: its pool hands it out again.</summary>
public abstract class MowEnemy : Component, IHurt
{
    private const float PushStrength = 200;

    private PlaneBody? target;
    /// <summary>
    /// The scale from before any monster's own was applied; death puts it back.
    /// </summary>
    private Vector3 originSize;
    /// <summary>
    /// Cleared only in CheckDeath and set again only in Live; in between, the enemy neither walks
    /// nor takes hits.
    /// </summary>
    private bool isLive = true;

    /// <summary>The monster of this life.</summary>
    public int monsterId { get; private set; }

    public MowEnemyType MowEnemyType { get; private set; }

    public bool IsLive => isLive;

    public MowEnemyProp enemyProp { get; private set; } = null!;

    public PlaneBody rigid2D { get; private set; } = null!;

    /// <summary>Towards the hero, in degrees: 0 is up, then clockwise.</summary>
    public float angle { get; private set; }

    /// <summary>Towards the hero, of length 1.</summary>
    public Vector2 direction { get; private set; }

    public virtual void OnInit(MowWaveTableData row, MowEnemyType type)
    {
        // A monster missing from the table leaves the object as it was, with the figures of its
        // last life.
        if (TableDataSystem.GetSingleMowMonsterTableData(row.MonsterId) is not { } monster) return;
        Live(monster, type, row.MaxHPScale, row.DamageScale, row.MoveSpeedScale);
        Transform.LocalScale = new(monster.Scale);
    }

    public virtual void Hurt(int value, float force, bool isCritical) => OnDamaged(value, force, isCritical);

    /// <summary>A bomb takes soldiers only.</summary>
    public void OnBombDamaged()
    {
        if (MowEnemyType == MowEnemyType.Soldier) Kill();
    }

    /// <summary>Everybody makes way for a boss.</summary>
    public void OnBossComingDamaged()
    {
        if (MowEnemyType != MowEnemyType.Boss) Kill();
    }

    /// <summary>Begins a life as that monster.</summary>
    protected void Live(MowMonsterTableData monster, MowEnemyType type, float healthScale = 1, float damageScale = 1, float speedScale = 1)
    {
        isLive = true;
        (monsterId, MowEnemyType) = (monster.ID, type);
        SceneObject.Name = NameOf(monsterId);
        enemyProp.MoveSpeed = monster.MoveSpeed * speedScale;
        // Fractions are cut off: 1.5 times 25 gives 37. Defence and experience aren't scaled.
        enemyProp.MaxHP = (int)(healthScale * monster.MaxHP);
        enemyProp.HP = enemyProp.MaxHP;
        enemyProp.Attack = (int)(damageScale * monster.Damage);
        enemyProp.Defense = monster.Defense;
        enemyProp.ExpPoint = monster.Exp;
        // Comes last, so that Dress finds the ID, type and figures of the new life.
        Dress(monster);
    }

    /// <summary>Takes on the monster's look.</summary>
    protected abstract void Dress(MowMonsterTableData monster);

    protected virtual void OnCreate() { }

    /// <summary>Turns the figure where it goes.</summary>
    protected virtual void OnCalculateAngle() { }

    protected virtual void OnMove() { }

    /// <summary>Counts the kill, leaves what there is, and goes back to its pool, in the kind's own order.</summary>
    protected virtual void OnDead() { }

    /// <summary>
    /// Gets the damage after defence, once HP is lowered but before death is checked, so HP may be
    /// below 0 here. Kill doesn't call it.
    /// </summary>
    protected virtual void OnDamageTaken(int damage) { }

    protected void FaceHero()
    {
        // Without a hero, direction and angle keep their last values. Nothing else sets them, so a
        // kind that needs them must call this.
        if (MowPlayer.Default is not { } hero) return;
        direction = ToolsUtil.Unit(hero.Transform.Position.Flat() - Transform.Position.Flat());
        angle = ToolsUtil.GetAngle(direction);
    }

    /// <summary>
    /// The pool is chosen by monsterId, so this must happen before the next Live changes it.
    /// </summary>
    protected void Recycle() => MowManager.Data.RecycleInstanceEnemyPoolDict(monsterId, SceneObject);

    protected static SceneObject? Drop(string item, Vector3 place)
    {
        var dropped = MowManager.Data.GetInstanceFromItemClassName(item);
        if (dropped != null) dropped.Transform.Position = place with { Z = 0 };
        return dropped;
    }

    protected override void OnCreated()
    {
        enemyProp = GetComponent<MowEnemyProp>() ?? SceneObject.AddComponent<MowEnemyProp>();
        rigid2D = GetComponent<PlaneBody>() ?? SceneObject.AddComponent<PlaneBody>();
        FindTarget();
        originSize = Transform.LocalScale;
        OnCreate();
        GameTools.ChangeChildLayer(SceneObject, Layer.MowEnemy);
    }

    protected override void OnUpdate()
    {
        FindTarget();
        OnCalculateAngle();
    }

    protected override void OnFixedUpdate()
    {
        if (!isLive) return;
        FindTarget();
        if (target == null) return;
        // A static body stays where it is, but OnMove still runs for it.
        if (!rigid2D.IsStatic)
        {
            // MoveSpeed counts per second: 2 at a step of 0.02 moves it by 0.04. Clearing the
            // velocity keeps pushes from adding up over the steps.
            rigid2D.Position += ToolsUtil.Unit(target.Position - rigid2D.Position) * enemyProp.MoveSpeed * Clock.FixedDelta;
            rigid2D.Velocity = Vector2.Zero;
        }
        OnMove();
    }

    private static readonly Dictionary<int, string> Names = [];

    private static string NameOf(int monster) => Names.TryGetValue(monster, out var name) ? name : Names[monster] = monster.ToString();

    // The hero of the run before is another one.
    private void FindTarget()
    {
        if (!target.IsAlive()) target = MowPlayer.Default?.Rigid2D;
    }

    private void OnDamaged(int damage, float force, bool isCritical)
    {
        if (!isLive) return;
        // At least 1 gets through: against a defence of 12, 30 becomes 18 and 5 becomes 1.
        damage = Math.Max(1, damage - enemyProp.Defense);
        enemyProp.HP -= damage;
        if (target != null && force != 0) rigid2D.AddForce(ToolsUtil.Unit(rigid2D.Position - target.Position) * force * PushStrength);
        MowManager.Data.CreateDamageText(damage, Transform.Position, isCritical);
        OnDamageTaken(damage);
        CheckDeath();
    }

    private void Kill()
    {
        // Goes past defence, number and push. Live starts HP at MaxHP and hits only lower it, so
        // this leaves 0 or less.
        enemyProp.HP -= enemyProp.MaxHP;
        CheckDeath();
    }

    private void CheckDeath()
    {
        if (!isLive || enemyProp.HP >= 1) return;
        // Cleared before OnDead, so that a hit or kill set off by the death can't bring a second
        // one.
        isLive = false;
        enemyProp.HP = 0;
        // Must precede OnDead, which may already hand the object back to its pool; for the same
        // reason nothing follows that call.
        Transform.LocalScale = originSize;
        OnDead();
    }
}
