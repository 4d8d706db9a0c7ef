namespace GameFramework;

/// <summary>Makes a skill's damage a hit, with all that the hero has learnt.</summary>
public static class CalculatePropertySystem
{
    private const float Rate = ConstManager.MowAttributeCalculateRate;

    public static void CalculateDamage(int baseDamage, SkillDamageType damageType, IHurt enemy, float force)
    {
        var data = MowManager.Data;
        var damage = CalculateDamageTypeRateDamage(damageType, baseDamage);
        var isCritical = Chance.Range(0, Rate) < data.AddCriticalRate.Value;
        if (isCritical)
        {
            damage = (int)((data.CriticalDamageRate + data.AddCriticalDamageRate.Value) / Rate * damage);
            force = 1;
        }
        enemy.Hurt(damage, force, isCritical);
    }

    /// <summary>The damage with the bonus of its element and that of all.</summary>
    public static int CalculateDamageTypeRateDamage(SkillDamageType damageType, int damage)
    {
        var data = MowManager.Data;
        var rate = data.AddDamageRate.Value + damageType switch
        {
            SkillDamageType.Cryo => data.AddCryoDamageRate.Value,
            SkillDamageType.Anemo => data.AddAnemoDamageRate.Value,
            SkillDamageType.Electro => data.AddElectroDamageRate.Value,
            SkillDamageType.Tox => data.AddToxDamageRate.Value,
            SkillDamageType.Pyro => data.AddPyroDamageRate.Value,
            _ => 0,
        };
        return damage + (int)MathF.Round(rate / Rate * damage);
    }

    /// <summary>Adds to what follows the attribute; unknown ones are nobody's.</summary>
    public static void AddMowPlayerCalculateAttribute(int id, int value)
    {
        if (MowManager.Data.Accumulator((MowAttributeType)id) is { } accumulator) accumulator.Value += value;
    }

    public static void AddMowPlayerCalculateAttribute(AttributeData data) => AddMowPlayerCalculateAttribute(data.id, (int)data.value);
}
