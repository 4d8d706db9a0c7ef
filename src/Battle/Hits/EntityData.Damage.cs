/*
 * Works out what a blow does to the unit. GetHurt takes a negative amount through steps whose
 * order matters: flat defence, the attacker's bullet bonuses, the elements of the bullet's
 * debuffs, the miss roll, reductions, block, critical hit and last resistances. Body blows skip
 * the bonuses and elements, traps have reductions of their own, and skills and buffs meet defence
 * alone there. As damage is negative, adding a positive value softens a blow and subtracting one
 * hardens it.
 */
namespace GameFramework;

/// <summary>What becomes of a blow: hit or miss, defence, blocks, critical hits and all bonuses, in this order.</summary>
public sealed partial class EntityData
{
    private const float LeastHitChance = 0.05f;
    private const int Melee = 1;
    private const int Ranged = 2;

    public int GetBodyHit() => (int)attribute.BodyHit.Value;

    public long GetUncorrectedAttackValue() => attribute.Attack.Value + (long)(attribute.AttackValuePercent.Value * attribute.Attack.Value);

    /// <summary>How hard the unit hits; positive.</summary>
    public long GetAttackValue() => (long)((1 + HP2AttackRatio * MissingPart) * attribute.AttackModify.Value * GetUncorrectedAttackValue());

    public long GetBaseAttackValueCount() => attribute.Attack.ValueCount;

    /// <summary>
    /// The chance to hit is the attacker's HitRate less the unit's MissRate: 1 - 0.3 hits seven
    /// times in ten. However high MissRate is, one in twenty still hits, and without a source
    /// nothing misses.
    /// </summary>
    public bool GetMiss(EntityBase? source) => source != null
        && GameLogic.Random(0f, 1f) >= Math.Clamp(source.entityData.attribute.HitRate.Value - attribute.MissRate.Value, LeastHitChance, 1);

    /// <summary>What is left of a blow against the unit's resistance.</summary>
    public float GetBuffValueInternal(EntityBase? source, Element element, float value) => element switch
    {
        Element.Fire => (attribute.Att_Fire_Resist.Value + value) * (1 - attribute.Att_Fire_ResistPercent.Value),
        Element.Poison => (attribute.Att_Poison_Resist.Value + value) * (1 - attribute.Att_Poison_ResistPercent.Value),
        _ => value,
    };

    /// <summary>
    /// Resistance is applied once per debuff, so two of fire reduce the blow twice; ids without a
    /// row are skipped. With a flat 10 and 0.2, -100 becomes -90 * 0.8 = -72.
    /// </summary>
    public float GetBuffBulletValue(EntityBase? source, BulletBase bullet, float value)
    {
        foreach (var id in bullet.Data.debuffIDs)
            if (TableDataSystem.GetSingleBuffTableData(id) is { } row)
                value = GetBuffValueInternal(source, row.Element, value);
        return value;
    }

    /// <summary>Damage or healing by a buff.</summary>
    public void ExcuteBuffs(EntityBase? source, int buffid, Element element, float value) =>
        GameLogic.SendHit_Buff(entity, source, (int)GetBuffValueInternal(source, element, MathExtend.CeilBig(value)), element, buffid);

    /// <returns>The hit with its result and kind. What hits at all takes at least 1.</returns>
    public HitStruct GetHurt(HitStruct otherhs)
    {
        var hit = otherhs;
        var source = hit.source.IsAlive() ? hit.source : null;
        // Read from a dead attacker too, so bullet bonuses outlast it, while the steps that need
        // source fall away.
        var attacker = hit.source?.entityData.attribute;
        var isBullet = hit.sourcetype == HitSourceType.eBullet;
        var isBlow = isBullet || hit.sourcetype == HitSourceType.eBody;
        var amount = (float)hit.before_hit + attribute.Defence.Value;
        if (isBullet && attacker != null) amount = AddBulletBonuses(amount, attacker);
        if (isBullet && source != null && hit.bullet is { } bullet) amount = GetBuffBulletValue(source, bullet, amount);
        if (isBlow)
        {
            if (GetMiss(hit.source))
            {
                entity.RaiseHitMissed();
                (hit.type, hit.real_hit) = (HitType.Miss, 0);
                return hit;
            }
            // A body blow is held at -1 or lower before its percentage, as a large flat reduction
            // could turn it positive.
            amount = isBullet
                ? (amount + attribute.BulletReduce.Value) * (1 - attribute.BulletReducePercent.Value)
                : MathF.Min(amount + attribute.BodyHittedReduce.Value, -1) * (1 - attribute.BodyHittedReducePercent.Value);
            // A critical hit may follow and replace the kind, but the amount stays halved.
            if (GameLogic.Random(0f, 1f) < attribute.BlockRate.Value) (amount, hit.type) = (amount * 0.5f, HitType.Block);
            if (source != null) amount = AddCrit(amount, ref hit, attacker!);
            amount = AddLastBonuses(amount, source);
        }
        else if (hit.sourcetype == HitSourceType.eTrap)
        {
            amount = MathF.Min(amount + attribute.TrapDefCount.Value, -1) * (1 - attribute.TrapDef.Value);
        }
        // Reductions may have pushed the amount past zero, as -10 with defence 30 makes 20; this
        // turns it into -1 instead of healing.
        hit.real_hit = Math.Min(MathExtend.CeilBig(amount), -1);
        return hit;
    }

    private float AddBulletBonuses(float amount, EntityAttributeData attacker)
    {
        var modify = attacker.AttackModify.Value;
        var factor = 1f;
        Add(entity.isFlying ? attacker.HitToFly : attacker.HitToGround, entity.isFlying ? attacker.HitToFlyPercent : attacker.HitToGroundPercent);
        var reach = (entity as EntityMonsterBase)?.monsterTableData?.AttackType;
        if (reach == Melee) Add(attacker.HitToNear, attacker.HitToNearPercent);
        else if (reach == Ranged) Add(attacker.HitToFar, attacker.HitToFarPercent);
        if (entity.entityType == EntityType.Boss) Add(attacker.HitToBoss, attacker.HitToBossPercent);
        // Flat bonuses add up first and then gain from all percentages: -100 with 10 and 20 flat,
        // 0.2 and 0.5 extra, is -130 * 1.8 = -234.
        return factor * amount;

        void Add(ValueBase flat, ValueFloatBase percent)
        {
            amount -= modify * flat.Value;
            factor *= 1 + percent.Value;
        }
    }

    private float AddCrit(float amount, ref HitStruct hit, EntityAttributeData attacker)
    {
        var bullet = hit.sourcetype == HitSourceType.eBullet ? hit.bullet?.BulletAttributeData : null;
        // The super roll goes first and ignores CritDefRate; only when it fails does the ordinary
        // one get a roll of its own. A bullet's rates take the place of the attacker's, yet the
        // multiplier stays the attacker's.
        if ((bullet?.critSuperRate ?? attacker.CritSuperRate.Value) > GameLogic.Random(0f, 1f))
        {
            hit.type = HitType.Crit;
            return amount * attacker.CritSuperValue.Value;
        }
        if ((bullet?.critRate ?? attacker.CritRate.Value) - attribute.CritDefRate.Value <= GameLogic.Random(0f, 1f)) return amount;
        hit.type = HitType.Crit;
        return amount * attacker.CritValue.Value;
    }

    private float AddLastBonuses(float amount, EntityBase? source)
    {
        if (source?.entityType == EntityType.Boss) amount *= 1 - attribute.HitFromBoss.Value;
        if (entity.entityType == EntityType.Boss) amount *= 1 + (float)attribute.HitToBoss.Value;
        if (source?.isFlying == true) amount *= 1 - attribute.HitFromFly.Value;
        // Flat before percentage: -80 with 5 and 0.2 is -75 * 0.8 = -60.
        return (amount + attribute.DamageResistance.Value) * (1 - attribute.DamageResistancePercent.Value);
    }
}
