namespace GameFramework;

/// <summary>Health: damage, healing, revival.</summary>
public sealed partial class EntityData
{
    private const int RebornCurve = 100018;
    private const float RebornSeconds = 1.5f;

    private long hpToAttackSpeed;
    private long hpToMiss;
    private ICurve? rebornCurve;
    private float rebornStartTime;
    private int protections;

    /// <summary>From 0 to <see cref="MaxHP"/>.</summary>
    public long CurrentHP { get; private set; }

    /// <summary>At least 1.</summary>
    public long MaxHP { get; private set; }

    public bool IsInvincible => protections > 0;

    /// <summary>How often a skill or gear has brought it back.</summary>
    public int UsedReborns { get; private set; }

    /// <summary>What it has given away of its full health, in ten-thousandths.</summary>
    public int HealthPrice { get; private set; }

    private float MissingPart => 1 - GetHPPercent();

    public float GetHPPercent() => (float)CurrentHP / MaxHP;

    /// <summary>Sets the health as damage or healing would.</summary>
    public void InitHP(long hp) => ChangeHP(null, Math.Max(hp, 0) - CurrentHP);

    /// <summary>Fills the health without a word.</summary>
    public void Reborn() => CurrentHP = MaxHP;

    /// <param name="attacker">Who caused it, if anybody.</param>
    /// <param name="damage">Negative for damage, positive for healing.</param>
    /// <returns>The change that is shown: of a deadly blow only what there was to lose.</returns>
    public long ChangeHP(EntityBase? attacker, long damage)
    {
        if (entity.entityType == EntityType.Pet || (entity.IsPlayer && damage > 0 && !BattleModel.CanRecoverHP())) damage = 0;
        var before = CurrentHP;
        var reported = CurrentHP + damage < 0 ? -before : damage;
        CurrentHP = Math.Clamp(CurrentHP + damage, 0, MaxHP);
        if (CurrentHP == 0 && attribute.GetCanReborn())
        {
            var revived = attribute.RebornHP.Value + (long)MathF.Ceiling(attribute.RebornHPPercent.Value * MaxHP);
            ChangeHP(attacker, revived);
            CurrentHP = revived;
            UsedReborns++;
            RebornUpdate();
        }
        if (damage >= 1) VFXSystem.PlayRecoverHPEffect(entity.mountNode);
        entity.hpSlider?.Refresh();
        entity.RaiseHPChanged(CurrentHP, MaxHP, GetHPPercent(), reported);
        ApplyMissing(AttributeName.AttackSpeedPercent, attribute.HP2AttackSpeed.Value, ref hpToAttackSpeed);
        ApplyMissing(AttributeName.MissRatePercent, attribute.HP2Miss.Value, ref hpToMiss);
        return reported;
    }

    /// <summary>Takes away what was used before the battle was interrupted.</summary>
    public void SpendReborns(int count)
    {
        attribute.Reborn_Refresh_Count(count);
        UsedReborns += count;
    }

    /// <summary>Gives away a part of the full health for the rest of the battle.</summary>
    /// <param name="price">In ten-thousandths.</param>
    public void PayHealth(int price)
    {
        HealthPrice += price;
        ApplyAttributes(AttributeName.HPMaxPercent, -price);
    }

    public void RecoverHP(long value)
    {
        var amount = (attribute.HPAdd.Value + (1 + MapBonus) * value + MathExtend.CeilBig(attribute.GetHPBase() * 0.05f)) * (1 + attribute.HPAddPercent.Value) * (1 + MissingBonus);
        GameLogic.Send_Recover(entity, (long)MathF.Max(amount, GameConfig.GetHPRecoverMinValue()));
    }

    /// <param name="value">Of the maximum, in ten-thousandths.</param>
    public void RecoverHPPercent(long value)
    {
        var amount = (attribute.HPAdd.Value + attribute.HPMax.Value * value / AttributeData.PERCENT_BASE * (1 + MapBonus)) * (1 + attribute.HPAddPercent.Value) * (1 + MissingBonus);
        GameLogic.Send_Recover(entity, (long)MathF.Max(amount, GameConfig.GetHPRecoverMinValue()));
    }

    /// <param name="value">Of the maximum before its bonuses, in ten-thousandths.</param>
    public void RecoverHPBasePercent(long value)
    {
        var amount = (attribute.HPAdd.Value + attribute.GetHPBase() * value / AttributeData.PERCENT_BASE * (1 + MapBonus)) * (1 + attribute.HPAddPercent.Value);
        RecoverFixed((long)amount);
    }

    /// <summary>Also takes health for a negative amount, but never the last point. That is a price, and no blow: no shield stands against it.</summary>
    public void RecoverFixed(long amount)
    {
        if (amount >= 0) GameLogic.Send_Recover(entity, amount);
        else if (CurrentHP > 1) entity.ChangeHPMust(null, Math.Max(amount, 1 - CurrentHP));
    }

    public void ExcuteKillAdd()
    {
        if (attribute.KillVampireResult > 0) GameLogic.Send_Recover(entity, attribute.KillVampireResult);
    }

    public void ExcuteHitRecoverHP()
    {
        if (attribute.HitVampireResult > 0) GameLogic.Send_Recover(entity, attribute.HitVampireResult);
    }

    /// <summary>Protects it, or ends one protection: it can be hurt again when the last one has ended.</summary>
    public void SetInvincible(bool enabled)
    {
        var was = IsInvincible;
        protections = Math.Max(protections + (enabled ? 1 : -1), 0);
        if (IsInvincible == was) return;
        if (enabled) VFXSystem.PlayInvincibleEffect(entity.mountNode);
        else VFXSystem.RecycleInvincibleEffect(entity.mountNode);
    }

    private float MapBonus => ChapterMapAttributeData.Current.HPAddPercent.Value;

    private float MissingBonus => attribute.HP2HPAddPercent.Value * MissingPart;

    private void OnCritEvent(long size)
    {
        if (attribute.CritAddHP.Value > 0) GameLogic.Send_Recover(entity, (long)(attribute.CritAddHP.Value * MaxHP));
    }

    private void OnHPMaxUpdate(long oldValue)
    {
        MaxHP = Math.Max(attribute.HPMax.Value, 1);
        // A corpse stays one.
        if (CurrentHP > 0) CurrentHP = Math.Min(MaxHP > oldValue ? CurrentHP + MaxHP - oldValue : CurrentHP, MaxHP);
        entity.RaiseMaxHPChanged(oldValue, MaxHP);
    }

    private void ApplyMissing(string name, float ratio, ref long applied)
    {
        var wanted = (long)(ratio * AttributeData.PERCENT_BASE * MissingPart);
        if (wanted == applied) return;
        if (applied >= 1) ApplyAttributes(name, -applied, true);
        applied = wanted;
        if (applied >= 1) ApplyAttributes(name, applied);
    }

    private void RebornUpdate()
    {
        VFXSystem.PlayHeroRebornEffect(entity.mountNode);
        EndRebornUpdate();
        (rebornCurve, rebornStartTime) = (TableDataSystem.GetCurve(RebornCurve), Updater.unscaleAliveTime);
        Updater.AddUpdate("EntityData_Update.RebornUpdate", OnRebornUpdate, ignoreTimeScale: true);
    }

    private void OnRebornUpdate(float delta)
    {
        var time = Updater.unscaleAliveTime - rebornStartTime;
        if (time < RebornSeconds) GameLogic.SetPace(rebornCurve!.Evaluate(time / RebornSeconds));
        else EndRebornUpdate();
    }

    private void EndRebornUpdate()
    {
        if (rebornCurve == null) return;
        rebornCurve = null;
        Updater.RemoveUpdate("EntityData_Update.RebornUpdate", OnRebornUpdate);
        GameLogic.SetPace(1);
    }
}
