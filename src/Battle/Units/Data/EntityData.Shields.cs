namespace GameFramework;

/// <summary>Shields: charges that stop a whole blow, and points that are lost before health.</summary>
public sealed partial class EntityData
{
    private long shieldCount;
    private long shieldCurrentCount;
    private SceneObject? shieldObject;
    private SceneObject? frontShieldObject;

    public long Shield_CurrentHitValue { get; private set; }

    /// <summary>Charges that are spent until something makes the shields whole.</summary>
    public int UsedShieldCount => (int)(shieldCount - shieldCurrentCount);

    /// <summary>The same of their points.</summary>
    public long UsedShieldValue => Math.Max(attribute.Shield.Value - Shield_CurrentHitValue, 0);

    public float GetShieldPercent() => (float)Shield_CurrentHitValue / MaxHP;

    public void AddShieldCount(long count)
    {
        shieldCount += count;
        shieldCurrentCount = Math.Clamp(shieldCurrentCount + count, 0, shieldCount);
        entity.RaiseShieldCountChanged(shieldCurrentCount);
    }

    public void ResetShieldCount()
    {
        shieldCurrentCount = shieldCount;
        entity.RaiseShieldCountChanged(shieldCurrentCount);
    }

    /// <summary>Takes away what was used before the battle was interrupted.</summary>
    public void SpendShields(int count, long value)
    {
        shieldCurrentCount = Math.Max(shieldCurrentCount - count, 0);
        entity.RaiseShieldCountChanged(shieldCurrentCount);
        GetShieldHitValue(value);
    }

    /// <summary>Spends a charge, if there is one.</summary>
    public bool CanUseShield()
    {
        if (shieldCurrentCount <= 0) return false;
        SoundSystem.PlayOneShot("Skill_Shield");
        entity.RaiseShieldCountChanged(--shieldCurrentCount);
        return true;
    }

    public void UpdateShieldValueChange(long change)
    {
        Shield_CurrentHitValue += change;
        UpdateShieldValue();
    }

    public void ResetShieldHitValue()
    {
        Shield_CurrentHitValue = attribute.Shield.Value;
        UpdateShieldValue();
    }

    /// <returns>How much of a blow the shield takes.</returns>
    public long GetShieldHitValue(long value)
    {
        var taken = Math.Min(Math.Max(Shield_CurrentHitValue, 0), value);
        if (taken == 0) return 0;
        Shield_CurrentHitValue -= taken;
        UpdateShieldValue();
        return taken;
    }

    public void UpdateShieldValue()
    {
        entity.hpSlider?.Refresh();
        if (Shield_CurrentHitValue > 0 && shieldObject == null)
        {
            shieldObject = GameLogic.GetInstance("Shield");
            if (shieldObject != null) GameTools.SetParentNormal(shieldObject.Transform, entity.mountNode.bodyCenter);
        }
        else if (Shield_CurrentHitValue == 0)
        {
            HideShield();
        }
    }

    private void ShowFrontShield(bool isUp)
    {
        if (isUp == frontShieldObject.IsAlive()) return;
        if (isUp)
        {
            frontShieldObject = GameLogic.GetInstance("FrontShield");
            if (frontShieldObject != null) GameTools.SetParentNormal(frontShieldObject.Transform, entity.mountNode.entityObject);
            return;
        }
        GameLogic.RecycleInstance(frontShieldObject!);
        frontShieldObject = null;
    }

    private void HideShield()
    {
        if (shieldObject.IsAlive()) GameLogic.RecycleInstance(shieldObject);
        shieldObject = null;
    }
}
