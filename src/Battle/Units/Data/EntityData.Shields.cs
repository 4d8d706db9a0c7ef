namespace GameFramework;

/// <summary>Shields: charges that stop a whole blow, and points that are lost before health.</summary>
public sealed partial class EntityData
{
    // Those that come back with the next room stand first, and are spent first.
    private readonly List<ShieldCharges> charges = [];
    private SceneObject? shieldObject;
    private SceneObject? frontShieldObject;

    public long Shield_CurrentHitValue { get; private set; }

    /// <summary>Charges that are spent, and don't come back with the next room.</summary>
    public int UsedShieldCount => charges.Sum(static one => one.IsNewInRooms ? 0 : one.Spent);

    /// <summary>Points of shields that are lost until something makes them whole.</summary>
    public long UsedShieldValue => Math.Max(attribute.Shield.Value - Shield_CurrentHitValue, 0);

    public float GetShieldPercent() => (float)Shield_CurrentHitValue / MaxHP;

    public void AddCharges(ShieldCharges added)
    {
        charges.Insert(added.IsNewInRooms ? 0 : charges.Count, added);
        TellCharges();
    }

    public void RemoveCharges(ShieldCharges removed)
    {
        charges.Remove(removed);
        TellCharges();
    }

    public void RefillCharges(ShieldCharges refilled)
    {
        refilled.Spent = 0;
        TellCharges();
    }

    /// <summary>Takes away what was used before the battle was interrupted.</summary>
    public void SpendShields(int count, long value)
    {
        foreach (var one in charges)
        {
            if (one.IsNewInRooms) continue;
            var spent = Math.Min(one.Left, count);
            one.Spent += spent;
            count -= spent;
        }
        TellCharges();
        GetShieldHitValue(value);
    }

    /// <summary>Spends a charge, if there is one.</summary>
    public bool CanUseShield()
    {
        if (charges.Find(static one => one.Left > 0) is not { } next) return false;
        SoundSystem.PlayOneShot("Skill_Shield");
        next.Spent++;
        TellCharges();
        return true;
    }

    public void UpdateShieldValueChange(long change)
    {
        Shield_CurrentHitValue = Math.Max(Shield_CurrentHitValue + change, 0);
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

    private void TellCharges() => entity.RaiseShieldCountChanged(charges.Sum(static one => one.Left));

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
