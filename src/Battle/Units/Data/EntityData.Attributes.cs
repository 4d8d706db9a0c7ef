namespace GameFramework;

/// <summary>Changes a unit by the name of an attribute: what belongs to the set, and what acts at once.</summary>
public sealed partial class EntityData
{
    private const string BabyPrefix = "Baby:";
    private const string EquipBabyPrefix = "EquipBaby:";
    private const string LevelUpPrefix = "LevelUp:";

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
            ExcuteBabyAttributes(name[BabyPrefix.Length..], name.Contains('%') ? value / 100 : value);
            return;
        }
        if (HasPrefix(name, EquipBabyPrefix)) return;
        if (HasPrefix(name, LevelUpPrefix) && entity is EntityHero hero)
        {
            hero.ExcuteLevelUpAttributes(name[LevelUpPrefix.Length..], value);
            return;
        }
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
            case "BodyScale%":
                entity.SetBodyScale(attribute.BodyScale.Value);
                break;
            case "AttackSpeed%":
                entity.animatorCtrl.AddAnimationSpeed(AnimationName.AttackPrev, value / AttributeData.PERCENT_BASE);
                entity.animatorCtrl.AddAnimationSpeed(AnimationName.AttackEnd, value / AttributeData.PERCENT_BASE);
                break;
            case "BabyCountAttack%" when mBabies.Count > 0:
                ApplyAttributes("Attack%", value * mBabies.Count, isRemove);
                break;
            case "BabyCountAttackSpeed%" when mBabies.Count > 0:
                ApplyAttributes("AttackSpeed%", value * mBabies.Count, isRemove);
                break;
            case "MoveSpeed" or "MoveSpeed%" when !isRemove && value < 0:
                GameLogic.CreateFloatingText(null, entity, new HitStruct { type = HitType.SlowDown });
                break;
            case "DamageResist%" when value > 0 && !entity.IsPlayer:
                GameLogic.CreateFloatingText(null, entity, new HitStruct { type = HitType.DamageReduction, real_hit = value / 100 });
                break;
        }
    }

    private void Act(string name, long value)
    {
        switch (name)
        {
            case "HPRecover":
                RecoverHP(value);
                break;
            case "HPRecover%":
                RecoverHPPercent(value);
                break;
            case "HPRecoverBase%":
                RecoverHPBasePercent(value);
                break;
            case "HPRecoverFixed":
                GameLogic.Send_Recover(entity, value);
                break;
            case "HPRecoverFixed%":
                GameLogic.Send_Recover(entity, (long)MathF.Ceiling(value * attribute.GetHPBase() / AttributeData.PERCENT_BASE));
                break;
            case "Exp":
                AddExp((int)((attribute.ExpGet.Value + 1) * value));
                break;
            case "Gold":
                BattleModel.RecordRewardGold((int)value);
                break;
            case "MaxLevel":
                MaxLevel += (int)value;
                break;
            case "BulletSpeed%":
                bulletSpeedCoeff += value / AttributeData.PERCENT_BASE;
                break;
            case "Invincible":
                SetInvincible(value > 0);
                break;
            case "IgnoreWater":
                entity.SetIgnoreWater(value > 0);
                break;
            case "IgnoreUnit":
                entity.SetIgnoreUnit(value > 0);
                break;
            case "IgnoreMapObject":
                entity.SetIgnoreMapObject(value > 0);
                break;
            case "BabyArgs":
                entity.SetBabyArgs(value);
                break;
            case "AttackParentAttack%" when Parent is { } parent:
                attribute.Attack.InitValueCount((long)(parent.Attack.Value * value / AttributeData.PERCENT_BASE));
                break;
            case "BodyHitParentAttack%" when Parent is { } parent:
                attribute.BodyHit.InitValueCount((long)(parent.Attack.ValueCount * value / AttributeData.PERCENT_BASE));
                break;
        }
    }

    private EntityAttributeData? Parent => entity is EntityAIBase { parent: { } parent } && parent.IsAlive() ? parent.entityData.attribute : null;

    private static bool HasPrefix(string name, string prefix) => name.Length > prefix.Length && name.StartsWith(prefix, StringComparison.Ordinal);
}
