/*
 * Carries one buff through its life on a unit: Init lays it, OnUpdate deals the repeated hits and
 * ends it in time, and Remove undoes it, also when called early. The same object may go through
 * Init again, which clears the marks of its last life. Those marks, such as isInForce and
 * elementApplied, record how far InitEffects got, so that Remove takes back just what was put on.
 * OnStart runs even when a stun didn't take hold.
 */
namespace GameFramework;

/// <summary>A buff or debuff that is on a unit: it acts once, then again and again, and holds attributes while it lasts.</summary>
public partial class BuffAloneBase
{
    private static int buffInstanceID;

    private float startTime;
    private float endTime;
    private bool isForever;
    private bool hasEnded;
    private bool isRemoved;
    private bool isInForce;
    private bool isControlEffectApplied;
    private Element elementApplied;
    private SceneObject? effect;

    // It stays as strong as its giver was, whatever becomes of that one.
    private EntityData? sourceData;

    public BuffTableData buffTableData { get; private set; } = null!;

    public EntityBase targetEntity { get; private set; } = null!;

    /// <summary>Who gave it; may be gone, or somebody else by now.</summary>
    public EntityBase? sourceEntity => sourceData?.entity;

    public float damageCoeff { get; private set; }

    public int BuffID => buffTableData.ID;

    public int InstanceID { get; private set; }

    /// <summary>Somebody remembers it to take it back later. Any other is laid anew on the next unit.</summary>
    public bool IsKept { get; set; }

    public bool IsEnd => hasEnded || (!isForever && Updater.AliveTime >= endTime);

    /// <summary>
    /// Null once the entity no longer goes with the data it had as giver, so that a hit isn't put
    /// down to somebody else.
    /// </summary>
    protected EntityBase? Source => sourceData is { IsCurrent: true } ? sourceData.entity : null;

    public void Init(BuffTableData tableData, EntityBase buffTarget, EntityBase? buffSource, float coeff)
    {
        // The parsed lists stay from one laying to the next and are read again only for another
        // row.
        if (buffTableData != tableData) Read(tableData);
        (buffTableData, targetEntity, sourceData, damageCoeff) = (tableData, buffTarget, buffSource?.entityData, coeff);
        (hasEnded, isRemoved, isInForce, isControlEffectApplied, elementApplied) = (false, false, false, false, Element.None);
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
        // Time is in thousandths of a second: 3000 ends 3 seconds after startTime, or 1.5 for ice
        // on a boss. At 0 the buff is forever and this end is ignored.
        endTime = startTime + buffTableData.Time / 1000f * (isShort ? 0.5f : 1);
    }

    public void OnUpdate(float delta)
    {
        if (hasEnded || isRemoved || Updater.AliveTime < startTime) return;
        // Hits come before the check of the time, so one that falls due on the last frame is still
        // dealt. The delay holds back only these hits and the end; the once effects don't wait for
        // it.
        DealBuffHit();
        if (isForever || Updater.AliveTime < endTime) return;
        Remove();
        hasEnded = true;
    }

    /// <summary>Takes back all that it did.</summary>
    public void Remove()
    {
        // OnUpdate and a caller may both get here; a second pass would take an attribute of 20 off
        // twice.
        if (isRemoved) return;
        isRemoved = true;
        var data = targetEntity.entityData;
        if (isInForce)
            foreach (var attribute in lasting)
                data.ApplyAttributes(attribute.name, -attribute.Value, true);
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
        // The once effect may have finished the target; nothing lasting is put on then.
        if (targetEntity.IsGone) return;
        var mount = targetEntity.mountNode;
        switch (buffTableData.BuffType)
        {
            case BuffType.MoveAndAttackDisabled or BuffType.MoveDisabled:
                // A hold that fails leaves the buff without element, attributes or hits, though
                // its once effect has acted and its time still runs.
                if (!TryHold()) return;
                break;
            case BuffType.Bleed:
                VFXSystem.PlayBleedEffect(mount);
                break;
            default:
                effect = VFXSystem.PlayBuffEffect(BuffID, mount.entityObject.Position);
                effect?.Transform.SetParent(mount.entityObject, keepWorld: true);
                break;
        }
        if (buffTableData.Element != Element.None)
        {
            elementApplied = buffTableData.Element;
            targetEntity.entityData.AddSufferBuffElement(elementApplied);
        }
        isInForce = true;
        // The first repeat comes one full interval after this moment.
        foreach (var periodic in effects)
            periodic.currentTime = Updater.AliveTime;
        foreach (var attribute in lasting)
            targetEntity.entityData.ApplyAttributes(attribute, false);
    }

    private bool TryHold()
    {
        // Prob is out of 100: at 30 a roll of 29 goes on and one of 30 fails, and at 0 no roll
        // passes.
        if (GameLogic.Random(0, 100) >= buffTableData.Prob) return false;
        isControlEffectApplied = targetEntity.entityData.CanApplyControlBuff();
        if (!isControlEffectApplied) return false;
        effect = VFXSystem.PlayBuffEffect(BuffID, targetEntity.mountNode.entityObject.Position);
        if (buffTableData.BuffType == BuffType.MoveAndAttackDisabled) targetEntity.entityData.AddDizzy();
        else targetEntity.entityData.AddMoveDisable();
        return true;
    }
}
