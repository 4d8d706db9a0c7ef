/*
 * Takes a hit from its arrival to the loss of health. ReceiveHit asks GetHittedData whether the
 * unit can be hurt now, TryHurt has the entity's data work out the result, and SufferDamage
 * applies shields, the push back and the blow thrown back at the attacker. What remains goes to
 * the floating text, the effects and at last to ChangeHP. The hit is a struct handed on by ref, so
 * later steps see the amount that earlier ones left; damage is negative throughout. HittedLastTime
 * links one hit to the next, as it starts the pause in which further ones are refused.
 */
namespace GameFramework;

/// <summary>How a unit takes a hit, and how it shows it.</summary>
public abstract partial class EntityBase
{
    // The most damage there is: no shield and no health stand against it.
    private const long Deadly = -long.MaxValue;

    public float HittedX { get; private set; }

    public float HittedY { get; private set; }

    public Vector3 HittedDirection { get; private set; }

    /// <summary>Where the last bullet that hit was flying, in degrees.</summary>
    public float HittedAngle { get; private set; }

    public float HittedV { get; set; }

    /// <summary>
    /// So low that the first hit passes the interval test in GetCanHitted.
    /// </summary>
    public float HittedLastTime { get; private set; } = float.MinValue;

    public void ReceiveHit(HitStruct data)
    {
        if (ShouldDie() || entityType == EntityType.Pet) return;
        (this as EntityMonsterBase)?.monsterAI.BeHitted();
        var reaction = GetHittedData(false, data.bullet == null ? 0 : Utils.GetAngle(data.bullet.Transform.Forward));
        // Healing and thrown-back blows take their amount as it is, past the pause between hits,
        // the miss roll and defence; the rest must pass both checks.
        if (data.before_hit >= 0 || data.type == HitType.Rebound) data.real_hit = data.before_hit;
        else if (!reaction.GetCanHitted() || !TryHurt(ref data, reaction)) return;

        // A charge stops what would have hurt, and all that the shot carries; what burns already burns on.
        if (data.real_hit < 0 && data.sourcetype != HitSourceType.eBuff && entityData.CanUseShield())
        {
            UpdateHittedTime();
            return;
        }
        // Comes before the zero check, so a bullet that missed still hands over its debuffs.
        if (data.bullet is { } bullet && data.source.IsAlive())
            foreach (var id in bullet.Data.debuffIDs)
                AddBuff(id, data.source, 1);
        if (data.real_hit == 0)
        {
            if (data.type == HitType.Miss) GameLogic.CreateFloatingText(data.source, this, data);
            return;
        }
        // Shields shrink real_hit in here, so it is tested anew below: a blow taken whole shows no
        // number and no effect.
        if (data.real_hit < 0) SufferDamage(ref data, reaction);
        if (data.real_hit < 0 || (data.real_hit > 0 && BattleModel.CanRecoverHP())) GameLogic.CreateFloatingText(data.source, this, data);
        if (data.type == HitType.Crit && data.source.IsAlive()) data.source.RaiseCritHitted(Math.Abs(data.real_hit));
        if (data.real_hit < 0 && data.bullet != null) ShowHit(data);
        if (data.buffid >= 1)
        {
            ChangeHPMust(data.source, data.real_hit);
            return;
        }
        // Only a blow that the hero outlives vibrates: 100 health and -100 leave 0, which is below
        // 1.
        if (data.sourcetype != HitSourceType.eBuff && entityType == EntityType.Hero && data.real_hit < 0 && SettingModel.VibrateEnabled
            && entityData.CurrentHP + data.real_hit >= 1) DamageVibrate();
        ChangeHP(data.source, data.real_hit);
    }

    public bool GetCanHitted() => Updater.AliveTime - HittedLastTime >= entityData.HittedInterval && !entityData.IsInvincible;

    /// <summary>
    /// OnHittedData is asked only when the unit can be hit. It gets a copy of the struct, so an
    /// override must return what it changed.
    /// </summary>
    public HittedData GetHittedData(bool bulletthrough, float bulletangle)
    {
        var data = new HittedData();
        if (GetCanHitted()) return OnHittedData(data, bulletthrough, bulletangle);
        data.type = HittedType.Invincible;
        return data;
    }

    public HittedData GetHittedData(BulletBase bullet) => GetHittedData(false, Utils.GetAngle(bullet.Transform.Forward));

    public virtual void UpdateHittedTime() => HittedLastTime = Updater.AliveTime;

    /// <returns>Whether the unit shows the blow at all.</returns>
    public virtual bool SetHitted(HittedData data)
    {
        HittedAngle = data.Angle;
        (HittedX, HittedY) = (MathExtend.Sin(HittedAngle) * data.backRatio, MathExtend.Cos(HittedAngle) * data.backRatio);
        // The push is as long as backRatio, not 1, and HittedY goes to the world's Z: angle 0 with
        // ratio 0.5 gives (0, 0, 0.5).
        HittedDirection = new(HittedX, 0, HittedY);
        if (data.GetPlayHitted() && entityType != EntityType.Hero) mountNode.Hitted();
        return true;
    }

    public Vector3 GetHittedDirection() => HittedDirection;

    protected virtual HittedData OnHittedData(HittedData data, bool bulletthrough, float bulletangle) => data;

    private bool TryHurt(ref HitStruct data, HittedData reaction)
    {
        switch (data.sourcetype)
        {
            case HitSourceType.eBullet:
                if (data.bullet == null) return false;
                // Scaled before defence, and the cast cuts toward zero: -10 at a factor of 1.25
                // becomes -12.
                data.before_hit = (long)(data.before_hit * reaction.hitRatio * DistanceFactor(data.source));
                data = entityData.GetHurt(data);
                if (data.type == HitType.Rebound) return data.real_hit != 0;
                if (IsHeadShot(data.source)) (data.type, data.real_hit) = (HitType.HeadShot, Deadly);
                if (data.source.IsAlive()) data.source.entityData.ExcuteHitRecoverHP();
                return true;
            case HitSourceType.eBody:
                var isHeadShot = IsHeadShot(data.source);
                data = entityData.GetHurt(data);
                if (isHeadShot) (data.type, data.real_hit) = (HitType.HeadShot, Deadly);
                return true;
            case HitSourceType.eTrap or HitSourceType.eBuff or HitSourceType.eSkill:
                data = entityData.GetHurt(data);
                return true;
            // A recovery with a negative amount lands here: real_hit stays 0, so no health
            // changes.
            default:
                return true;
        }
    }

    // Full bonus at contact, none at its distance and beyond.
    private float DistanceFactor(EntityBase? source)
    {
        // The check for a positive range also keeps the division below from a zero. With range 8,
        // bonus 0.4 and distance 2 the factor is 1 + 0.75 * 0.4 = 1.3.
        if (source?.entityData.attribute is not { DistanceAttackValueDis.Value: > 0 } attribute) return 1;
        var distance = GetHorizontalDistanceTo(source) / attribute.DistanceAttackValueDis.Value;
        return distance < 1 ? 1 + (1 - distance) * attribute.DistanceAttackValuePercent.Value : 1;
    }

    private bool IsHeadShot(EntityBase? source)
    {
        if (entityData.CheckCanBeHeadShot(source)) return true;
        if (source == null) return false;
        var attribute = source.entityData.attribute;
        // Both tests are strict, so a ratio of 0 never kills this way.
        return GameLogic.Random(0f, 1f) < attribute.KillMonsterLessHPRatio.Value && entityData.GetHPPercent() < attribute.KillMonsterLessHP.Value;
    }

    private void SufferDamage(ref HitStruct data, HittedData reaction)
    {
        if (data is { sourcetype: HitSourceType.eBullet, bullet: { } bullet })
        {
            // The ratios multiply, so a single 0 cancels the push. SetBullet must precede
            // SetHitted, which reads the angle from the bullet.
            reaction.AddHitBackRatio(bullet.Data.hitBackRatio);
            reaction.AddHitBackRatio(bullet.BulletAttributeData.hitBackRatio);
            reaction.AddHitBackRatio(unitTableData.BackRatio);
            reaction.SetBullet(bullet);
            reaction.hitType = data.type;
            SetHitted(reaction);
        }
        var isContact = data.sourcetype is HitSourceType.eBullet or HitSourceType.eBody;
        if ((isContact || data.sourcetype == HitSourceType.eTrap) && entityType == EntityType.Hero && BattleModel.Challenge_ismainchallenge())
            BattleModel.AddHittedCount(BattleManager.RoomGenerate.ChapterIndex);
        // With -100 and a shield that takes 30, -70 remains. Even Deadly can be negated here:
        // -long.MaxValue has a positive counterpart, long.MinValue has none.
        data.real_hit += entityData.GetShieldHitValue(-data.real_hit);
        // A blow that a shield has taken whole is a blow all the same.
        if (data is { real_hit: 0, buffid: 0 }) UpdateHittedTime();
        RaiseHitted(data.source, data.real_hit);
        // A rebound keeps the source type of the blow that caused it, so the check of the hit's
        // type is what stops two units from throwing it back and forth without end.
        if (isContact && data.type != HitType.Rebound && data.real_hit < 0 && data.source.IsAlive()) Rebound(data, data.source);
    }

    private void Rebound(HitStruct data, EntityBase source)
    {
        var attribute = entityData.attribute;
        var damage = (int)Math.Max(attribute.ReboundHit.Value, 0);
        // ReboundHit 20 and 0.05 of an attacker's 1000 health give 70; a boss gets only the flat
        // part.
        if (attribute.ReboundTargetPercent.Value > 0 && source.entityType != EntityType.Boss) damage += (int)(source.entityData.MaxHP * attribute.ReboundTargetPercent.Value);
        if (damage < 1) return;
        data.before_hit = -damage;
        GameLogic.SendHit_Rebound(source, this, data);
    }

    private void ShowHit(HitStruct data)
    {
        if (data.sourcetype is HitSourceType.eBuff or HitSourceType.eRecover) return;
        if (data.source.IsAlive() && data.source.entityData.GetLight45() && !data.bullet!.GetLight45()) data.source.RaiseLight45(this);
        else VFXSystem.PlayEntityHittedEffect(mountNode);
    }
}
