using Zelk.Physics.Plane;

namespace GameFramework;

/// <summary>What the crowd does to the hero: contact hurts, death asks for a revival.</summary>
public sealed partial class MowPlayer
{
    private const float HurtSeconds = ConstManager.CollisionIntervalTime;
    private const float BlastDistance = 9;

    // As long as the clip, so that everybody sees the hero fall.
    private const float FallSeconds = 0.9f;

    private bool isDead;
    private float? fallenAt;
    private float damagedUntil;
    private float invincibleUntil;

    /// <summary>The hero fell, and may be revived.</summary>
    public static event Action? Event_OnRebornOffered;

    /// <summary>Somebody hurt the hero.</summary>
    public static event Action? Event_OnHurt;

    /// <summary>Nobody wins lying down: the run's clock waits.</summary>
    public bool IsDead => isDead;

    private bool IsInvincible => Clock.Time < invincibleUntil;

    public int CalculateDamage(int damage) => Math.Max(1, damage - PlayerProp.ReduceDamage);

    /// <summary>A hit from something else than a body.</summary>
    public void OnDamaged(int damage, float force)
    {
        if (!IsInvincible) TakeDamage(damage);
    }

    public void OnReborn()
    {
        (isDead, fallenAt) = (false, null);
        playerAnimator?.OnPlayAnimation(Direction == Vector2.Zero ? "Idle" : "Run");
        MowManager.Data.EveryGameRebornCount.Value--;
        PlayerProp.HP = PlayerProp.MaxHP;
        RefreshHealth();
        invincibleUntil = Clock.Time + ConstManager.MowInvincibleTime;
        InvincibleCover?.SetActive(true);
        ToolsUtil.OnKillMonsterInZoneByDistance(BlastDistance);
        ToolsUtil.CreateMowBombEffect(Transform.Position);
    }

    public void RefreshHealth()
    {
        if (HPValue != null) HPValue.FillAmount = PlayerProp.MaxHP > 0 ? (float)PlayerProp.HP / PlayerProp.MaxHP : 0;
        HPNumber?.SetText($"{PlayerProp.HP}");
    }

    protected override void OnUpdate()
    {
        if (InvincibleCover is { IsActive: true } && !IsInvincible) InvincibleCover.SetActive(false);
        if (fallenAt is not { } time || Clock.Time < time + FallSeconds) return;
        fallenAt = null;
        if (MowManager.Data.EveryGameRebornCount.Value < 1) OnDefeated();
        else Event_OnRebornOffered.Raise();
    }

    // Told of every enemy in every step: one of them counts, ten times a second at most.
    private void OnTouched(PlaneCollider other)
    {
        if (Clock.Time < damagedUntil || IsInvincible || isDead) return;
        if (HitHurtBox.EnemyOf(other)?.GetComponent<MowEnemyProp>() is not { } enemy) return;
        damagedUntil = Clock.Time + HurtSeconds;
        TakeDamage(enemy.Attack);
        Event_OnHurt.Raise();
    }

    private void TakeDamage(int damage)
    {
        if (MowInGameModel.IsGameOver) return;
        PlayerProp.HP -= CalculateDamage(damage);
        RefreshHealth();
        CheckDeath();
    }

    private void CheckDeath()
    {
        if (isDead || PlayerProp.HP >= 1) return;
        PlayerProp.HP = 0;
        (isDead, fallenAt) = (true, Clock.Time);
        playerAnimator?.OnPlayAnimation("Dead");
    }
}
