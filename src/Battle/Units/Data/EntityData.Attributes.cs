/*
 * Routes a change, given as an attribute's name and an amount, to whatever it concerns. Prefixed
 * names go to companions or to the hero's level-ups. Other names are first offered to the
 * attribute set; Follow then updates what depends on them, and Act carries out those the set
 * doesn't take. Taking something back is the same call with a negative amount.
 */
namespace GameFramework;

/// <summary>Changes a unit by the name of an attribute: what belongs to the set, and what acts at once.</summary>
public sealed partial class EntityData
{
    private const string BabyPrefix = "Baby:";
    private const string EquipBabyPrefix = "EquipBaby:";
    private const string LevelUpPrefix = "LevelUp:";

    // Many things slow at once, and again and again.
    private const float SecondsBetweenSlowed = 3;

    /// <summary>
    /// The value of Updater.AliveTime from which a slowing may be shown again; zero lets the first
    /// one show.
    /// </summary>
    private float nextSlowed;

    // Small foes bring so little that a few percent more only show in the sum.
    private Fractions exp;

    public void ApplyAttributes(AttributeData data, bool isRemove) => ApplyAttributes(data.name, data.Value, isRemove);

    /// <param name="str">An attribute as tables write it.</param>
    /// <param name="isRemove">An earlier contribution is taken back.</param>
    public void ApplyAttributes(string str, bool isRemove) => ApplyAttributes(TableDataSystem.ParseAttributeData(str), isRemove);

    /// <param name="name">The attribute's key.</param>
    /// <param name="value">A negative one takes an earlier contribution back.</param>
    /// <param name="isRemove">Whether that is what happens, so that the player isn't told of a loss.</param>
    public void ApplyAttributes(string name, long value, bool isRemove = false)
    {
        if (HasPrefix(name, BabyPrefix))
        {
            // The amount becomes text again here, and percent names are written in whole percents:
            // Baby:Attack% with 1500 is handed down as Attack% + 15.
            ExcuteBabyAttributes(name[BabyPrefix.Length..], name.Contains('%') ? value / 100 : value);
            return;
        }
        // Has no effect through this method, neither on the unit nor on its companions.
        if (HasPrefix(name, EquipBabyPrefix)) return;
        // On a unit other than the hero the name goes on to the attribute set with its prefix.
        if (HasPrefix(name, LevelUpPrefix) && entity is EntityHero hero)
        {
            hero.ExcuteLevelUpAttributes(name[LevelUpPrefix.Length..], value);
            return;
        }
        // The set changes first because Follow reads the new values from it. Follow runs whether
        // or not the set took the name.
        var isApplied = attribute.ApplyAttribute(name, value);
        Follow(name, value, isRemove);
        if (!isApplied) Act(name, value);
    }

    /// <summary>Hands an attribute down to all companions.</summary>
    public void ExcuteBabyAttributes(string name, long value) => AddBabyAttribute($"{name} + {value}");

    // What else changes with an attribute.
    private void Follow(string name, long value, bool isRemove)
    {
        switch (name)
        {
            case AttributeName.BodyScalePercent:
                // Set from the total after the change, whereas the animation speeds below are
                // moved by the difference.
                entity.SetBodyScale(attribute.BodyScale.Value);
                break;
            case AttributeName.AttackSpeedPercent:
                entity.animatorCtrl.AddAnimationSpeed(AnimationName.AttackPrev, value / AttributeData.PERCENT_BASE);
                entity.animatorCtrl.AddAnimationSpeed(AnimationName.AttackEnd, value / AttributeData.PERCENT_BASE);
                break;
            case AttributeName.BabyCountAttackPercent when mBabies.Count > 0:
                // Calls back into ApplyAttributes so that the derived attribute has its own
                // consequences too. With three companions, 500 becomes 1500.
                ApplyAttributes(AttributeName.AttackPercent, value * mBabies.Count, isRemove);
                break;
            case AttributeName.BabyCountAttackSpeedPercent when mBabies.Count > 0:
                ApplyAttributes(AttributeName.AttackSpeedPercent, value * mBabies.Count, isRemove);
                break;
            // The condition holds for both names. It limits only the floating text, as the slowing
            // itself is already applied: after one at 10 seconds, the next text can show from 13.
            case AttributeName.MoveSpeed or AttributeName.MoveSpeedPercent when !isRemove && value < 0 && Updater.AliveTime >= nextSlowed:
                nextSlowed = Updater.AliveTime + SecondsBetweenSlowed;
                GameLogic.CreateFloatingText(null, entity, new HitStruct { type = HitType.SlowDown });
                break;
            case AttributeName.DamageResistPercent when value > 0 && !entity.IsPlayer:
                // The text shows whole percents: 2000 appears as 20.
                GameLogic.CreateFloatingText(null, entity, new HitStruct { type = HitType.DamageReduction, real_hit = value / 100 });
                break;
        }
    }

    private void Act(string name, long value)
    {
        // Names not listed here are passed over without an error.
        switch (name)
        {
            case AttributeName.HPRecover:
                RecoverHP(value);
                break;
            case AttributeName.HPRecoverPercent:
                RecoverHPPercent(value);
                break;
            case AttributeName.HPRecoverBasePercent:
                RecoverHPBasePercent(value);
                break;
            case AttributeName.HPRecoverFixed:
                RecoverFixed(value);
                break;
            case AttributeName.HPRecoverFixedPercent:
                // Rounded up, so that even a tiny share of the maximum recovers at least one
                // point.
                RecoverFixed((long)MathF.Ceiling(value * MaxHP / AttributeData.PERCENT_BASE));
                break;
            case AttributeName.Exp:
                // ExpGet is a share on top: 0.1 with a value of 10 hands 11 to the collector.
                AddExp(exp.Collect((attribute.ExpGet.Value + 1) * value));
                break;
            case AttributeName.Gold:
                BattleModel.RecordRewardGold((int)value);
                break;
            case AttributeName.MaxLevel:
                MaxLevel += (int)value;
                break;
            case AttributeName.BulletSpeedPercent:
                // Adds up, so the negative amount restores it. Monster weapons also use it to time
                // their falling bullets.
                bulletSpeedCoeff += value / AttributeData.PERCENT_BASE;
                break;
            case AttributeName.Invincible:
                // A switch rather than a sum: any positive amount turns it on, zero or a negative
                // one turns it off. The three Ignore cases work alike.
                SetInvincible(value > 0);
                break;
            case AttributeName.IgnoreWater:
                entity.SetIgnoreWater(value > 0);
                break;
            case AttributeName.IgnoreUnit:
                entity.SetIgnoreUnit(value > 0);
                break;
            case AttributeName.IgnoreMapObject:
                entity.SetIgnoreMapObject(value > 0);
                break;
            case AttributeName.BabyArgs:
                entity.SetBabyArgs(value);
                break;
            case AttributeName.AttackParentAttackPercent when Parent is { } parent:
                // Replaces the base value instead of adding to it, and keeps the unit's own
                // percentage. The parent's attack is read once, at this moment.
                attribute.Attack = new((long)(parent.Attack.Value * value / AttributeData.PERCENT_BASE), attribute.Attack.ValuePercent);
                break;
            case AttributeName.BodyHitParentAttackPercent when Parent is { } parent:
                attribute.BodyHit = new((long)(parent.Attack.ValueCount * value / AttributeData.PERCENT_BASE), attribute.BodyHit.ValuePercent);
                break;
        }
    }

    /// <summary>
    /// Null unless the unit has a living parent; the two parent cases then do nothing.
    /// </summary>
    private EntityAttributeData? Parent => entity is EntityAIBase { parent: { } parent } && parent.IsAlive() ? parent.entityData.attribute : null;

    /// <summary>
    /// The name must be longer than the prefix, so a bare prefix doesn't match and the part cut off
    /// is never empty.
    /// </summary>
    private static bool HasPrefix(string name, string prefix) => name.Length > prefix.Length && name.StartsWith(prefix, StringComparison.Ordinal);
}
