namespace GameFramework;

/// <summary>A buff or debuff that is on a unit: it acts once, then again and again, and holds attributes while it lasts.</summary>
public partial class BuffAloneBase
{
    private static int buffInstanceID;

    private readonly List<AttributeData> attrList = [];
    private float startTime;
    private float endTime;
    private bool isForever;
    private bool hasEnded;
    private bool isRemoved;
    private bool isControlEffectApplied;
    private Element elementApplied;
    private SceneObject? effect;

    public BuffTableData buffTableData { get; private set; } = null!;

    public EntityBase targetEntity { get; private set; } = null!;

    /// <summary>Who gave it; may be gone by now.</summary>
    public EntityBase? sourceEntity { get; private set; }

    public float damageCoeff { get; private set; }

    public int BuffID => buffTableData.ID;

    public int InstanceID { get; private set; }

    public bool IsEnd => hasEnded || (!isForever && Updater.AliveTime >= endTime);

    protected EntityBase? Source => sourceEntity.IsAlive() ? sourceEntity : null;

    public void Init(BuffTableData tableData, EntityBase buffTarget, EntityBase? buffSource, float coeff)
    {
        (buffTableData, targetEntity, sourceEntity, damageCoeff) = (tableData, buffTarget, buffSource, coeff);
        (InstanceID, isForever) = (buffInstanceID++, tableData.Time == 0);
        ResetBuffTime(true);
        InitEffects();
        OnStart();
    }

    /// <summary>Begins its time anew; that of a stun never gets longer.</summary>
    public void ResetBuffTime(bool force)
    {
        if (buffTableData.BuffType == BuffType.MoveAndAttackDisabled && !force) return;
        OnResetBuffTime();
        startTime = Updater.AliveTime + buffTableData.Delay_time;
        // Bosses thaw twice as fast.
        var isShort = buffTableData.Element == Element.Ice && targetEntity.entityType == EntityType.Boss;
        endTime = startTime + buffTableData.Time / 1000f * (isShort ? 0.5f : 1);
    }

    public void OnUpdate(float delta)
    {
        if (hasEnded || isRemoved || Updater.AliveTime < startTime) return;
        DealBuffHit();
        if (isForever || Updater.AliveTime < endTime) return;
        Remove();
        hasEnded = true;
    }

    /// <summary>Takes back all that it did.</summary>
    public void Remove()
    {
        if (isRemoved) return;
        isRemoved = true;
        var data = targetEntity.entityData;
        foreach (var attribute in attrList)
            data.ApplyAttributes(attribute.name, -attribute.Value, true);
        attrList.Clear();
        if (isControlEffectApplied && buffTableData.BuffType == BuffType.MoveAndAttackDisabled) data.RemoveDizzy();
        else if (isControlEffectApplied) data.RemoveMoveDisable();
        VFXSystem.RecycleBuffEffect(effect);
        effect = null;
        if (buffTableData.BuffType == BuffType.Bleed) VFXSystem.RecycleBleedEffect(targetEntity.mountNode);
        if (elementApplied != Element.None) data.RemoveSufferBuffElement(elementApplied);
        OnRemove();
    }

    protected virtual void OnStart()
    {
    }

    protected virtual void OnResetBuffTime()
    {
    }

    protected virtual void OnRemove()
    {
    }

    private void InitEffects()
    {
        ApplyOnceEffect();
        var mount = targetEntity.mountNode;
        switch (buffTableData.BuffType)
        {
            case BuffType.MoveAndAttackDisabled or BuffType.MoveDisabled:
                if (!TryHold()) return;
                break;
            case BuffType.Bleed:
                VFXSystem.PlayBleedEffect(mount);
                break;
            default:
                effect = VFXSystem.PlayBuffEffect(BuffID, mount.bodyCenter.Position);
                break;
        }
        if (buffTableData.Element != Element.None)
        {
            elementApplied = buffTableData.Element;
            targetEntity.entityData.AddSufferBuffElement(elementApplied);
        }
        foreach (var entry in buffTableData.Effect1 ?? [])
            effects.Add(new(TableDataSystem.ParseAttributeData(entry), buffTableData.Delta1 / 1000f));
        foreach (var entry in buffTableData.Effect2 ?? [])
        {
            var attribute = TableDataSystem.ParseAttributeData(entry);
            attrList.Add(attribute);
            targetEntity.entityData.ApplyAttributes(attribute, false);
        }
    }

    private bool TryHold()
    {
        if (GameLogic.Random(0, 100) >= buffTableData.Prob) return false;
        effect = VFXSystem.PlayBuffEffect(BuffID, targetEntity.mountNode.entityObject.Position);
        isControlEffectApplied = targetEntity.entityData.CanApplyControlBuff();
        if (!isControlEffectApplied) return false;
        if (buffTableData.BuffType == BuffType.MoveAndAttackDisabled) targetEntity.entityData.AddDizzy();
        else targetEntity.entityData.AddMoveDisable();
        return true;
    }
}
