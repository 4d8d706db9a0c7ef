/*
 * Parses a buff's table row and turns its entries into changes of health. Init has Read fill the
 * lists when the row changes; ApplyOnceEffect then acts at once, and DealBuffHit repeats the
 * Effect1 entries from OnUpdate. An ordinary hit runs through AmountOf, OnValue and ExcuteElement
 * before the target's data takes it, while the once effects of a thunder row go through
 * Excute_Thunder instead. Strength is read from sourceData even when the giver is gone, but the
 * hit is passed on with Source, which may then be null.
 */
namespace GameFramework;

/// <summary>What a buff does to health.</summary>
public partial class BuffAloneBase
{
    // What the row says, read once.
    private readonly List<AttributeData> once = [];
    private readonly List<BuffData> onceEffects = [];
    private readonly List<BuffData> effects = [];
    private readonly List<AttributeData> lasting = [];
    private readonly List<EntityBase> around = [];

    /// <summary>One effect, and how often it acts.</summary>
    protected sealed class BuffData(AttributeData entry, float updateTime)
    {
        public string hitType { get; } = entry.name;

        /// <summary>
        /// A percentage is kept as a fraction, ready to multiply what AmountOf looks up.
        /// </summary>
        public float value { get; } = entry.isPercent ? entry.Value / AttributeData.PERCENT_BASE : entry.Value;

        /// <summary>Seconds from one time to the next.</summary>
        public float updateTime { get; } = updateTime;

        /// <summary>
        /// When it last fell due, which may be earlier than when it acted. InitEffects sets it
        /// anew, since these objects outlive one laying.
        /// </summary>
        public float currentTime { get; set; }
    }

    protected virtual float OnValue(float value) => value;

    protected virtual void ExcuteBuff(BuffData data)
    {
        var amount = ExcuteElement(OnValue(AmountOf(data.hitType, data.value)));
        // An amount between -1 and 1 is dropped, not saved up: a repeated 0.6 never adds up to a
        // hit.
        if (MathF.Abs(amount) >= 1 && targetEntity.IsAlive()) targetEntity.entityData.ExcuteBuffs(Source, BuffID, buffTableData.Element, amount);
    }

    private void Read(BuffTableData row)
    {
        once.Clear();
        onceEffects.Clear();
        effects.Clear();
        lasting.Clear();
        foreach (var entry in row.OnceEffect ?? [])
            once.Add(TableDataSystem.ParseAttributeData(entry));
        foreach (var entry in once)
            onceEffects.Add(new(entry, 0));
        // Delta1 is in thousandths of a second: 500 acts every 0.5 seconds. A missing list counts
        // as empty.
        foreach (var entry in row.Effect1 ?? [])
            effects.Add(new(TableDataSystem.ParseAttributeData(entry), row.Delta1 / 1000f));
        foreach (var entry in row.Effect2 ?? [])
            lasting.Add(TableDataSystem.ParseAttributeData(entry));
    }

    private void DealBuffHit()
    {
        if (!isInForce) return;
        foreach (var periodic in effects)
        {
            if (Updater.AliveTime - periodic.currentTime < periodic.updateTime) continue;
            // Moves on by one interval, not to the present, so late frames don't shift the beat:
            // with 0.5 seconds, a hit due at 10.5 and dealt at 10.6 is followed by one due at 11.
            // A call deals at most one hit per effect; what is still owed follows on later calls.
            periodic.currentTime += periodic.updateTime;
            ExcuteBuff(periodic);
            // The hit may have led to the removal of this buff, and the effects after it must not
            // act then.
            if (isRemoved) return;
        }
    }

    private void ApplyOnceEffect()
    {
        if (buffTableData.Element == Element.Thunder)
        {
            Excute_Thunder();
            return;
        }
        foreach (var effect in onceEffects)
            ExcuteBuff(effect);
    }

    private float AmountOf(string name, float value)
    {
        var target = targetEntity.entityData;
        var source = sourceData;
        // The switch is worked out before the product: 0.5 of an attack of 200 gives 100. A
        // missing source or a name not listed gives 0.
        return value * name switch
        {
            AttributeName.FixedDamage or AttributeName.HPRecover => 1,
            AttributeName.AttackPercent => source?.GetUncorrectedAttackValue() ?? 0,
            AttributeName.AttackBasePercent => source?.GetBaseAttackValueCount() ?? 0,
            AttributeName.SourceHPMaxPercent => source?.MaxHP ?? 0,
            AttributeName.SourceHPPercent => source?.CurrentHP ?? 0,
            AttributeName.SourceLostHPPercent => source?.MaxHP - source?.CurrentHP ?? 0,
            AttributeName.TargetHPMaxPercent or AttributeName.HPRecoverPercent => target.MaxHP,
            AttributeName.TargetHPPercent => target.CurrentHP,
            AttributeName.TargetLostHPPercent => target.MaxHP - target.CurrentHP,
            AttributeName.HPRecoverBasePercent => target.attribute.GetHPBase(),
            _ => 0,
        };
    }

    private float ExcuteElement(float value)
    {
        if (sourceData?.attribute is not { } source) return value;
        // Add is subtracted before the factor, so it pushes the amount downwards: -50 with an Add
        // of 10 and an AddPercent of 0.2 gives -60 * 1.2 = -72.
        return buffTableData.Element switch
        {
            Element.Ice => (value - source.Att_Ice_Add.Value) * (source.Att_Ice_AddPercent.Value + 1),
            Element.Fire => (value - source.Att_Fire_Add.Value) * (source.Att_Fire_AddPercent.Value + 1),
            Element.Thunder => (value - source.Att_Thunder_Add.Value) * (source.Att_Thunder_AddPercent.Value + 1),
            Element.Poison => (value - source.Att_Poison_Add.Value) * (source.Att_Poison_AddPercent.Value + 1),
            Element.Wind => (value - source.Att_Wind_Add.Value) * (source.Att_Wind_AddPercent.Value + 1),
            _ => value,
        };
    }

    // Strikes the target and leaps to its friends around it.
    private void Excute_Thunder()
    {
        var (range, self, other) = (0f, 0f, 0f);
        var attack = sourceData?.GetUncorrectedAttackValue() ?? 0;
        // Ranges add up, but for self and other the last entry wins, be it percent or fixed.
        foreach (var data in once)
        {
            switch (data.name)
            {
                case AttributeName.SelfAttackPercent:
                    self = data.Value / AttributeData.PERCENT_BASE * attack;
                    break;
                case AttributeName.OtherAttackPercent:
                    other = data.Value / AttributeData.PERCENT_BASE * attack;
                    break;
                case AttributeName.SelfFixedDamage:
                    self = data.Value;
                    break;
                case AttributeName.OtherFixedDamage:
                    other = data.Value;
                    break;
                case AttributeName.Range:
                    range += data.Value;
                    break;
            }
        }
        // The target may fall by it; the others are those around it now.
        around.Clear();
        around.AddRange(EntityManager.GetRoundSelfEntities(targetEntity, range, true));
        if (self != 0) targetEntity.entityData.ExcuteBuffs(Source, BuffID, buffTableData.Element, self * damageCoeff);
        foreach (var struck in around)
        {
            struck.entityData.ExcuteBuffs(Source, BuffID, buffTableData.Element, other * damageCoeff);
            // Only draws the leap; with no line to be had, the strike has landed all the same.
            GameLogic.GetInstance("ThunderLine")?.GetComponent<ThunderLineCtrl>()?.UpdateEntity(targetEntity, struck);
        }
    }
}
