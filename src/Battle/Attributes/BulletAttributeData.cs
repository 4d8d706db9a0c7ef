namespace GameFramework;

/// <summary>What a bullet carries of its shooter's strength. A bullet keeps one for life and fills it anew with each shot.</summary>
public sealed class BulletAttributeData
{
    public EntityAttributeData attribute { get; } = new(0);

    public EntityBase entity { get; private set; } = null!;

    public long attack { get; private set; }

    /// <summary>What is left of the attack after all that weakened it.</summary>
    public float attackDecayCoeff { get; private set; } = 1;

    public float throughDecayCoeff { get; private set; } = 1;

    public float hitBackRatio { get; private set; }

    public float critRate { get; private set; }

    public float critSuperRate { get; private set; }

    public bool canTroughEnemy { get; private set; }

    public bool canSputter { get; private set; }

    /// <summary>Buffs that it lays on what it hits.</summary>
    public List<int> debuffList { get; } = [];

    /// <param name="entity">The shooter.</param>
    /// <param name="inheritEntityAttribute">Without it the bullet only has what the shooter's row gives.</param>
    public void Init(EntityBase entity, bool inheritEntityAttribute)
    {
        this.entity = entity;
        (attackDecayCoeff, throughDecayCoeff, attack) = (1, 1, entity.entityData.GetAttackValue());
        (hitBackRatio, critRate, critSuperRate, canTroughEnemy, canSputter) = (0, 0, 0, false, false);
        attribute.Reset(entity.unitTableData.ID);
        debuffList.Clear();
        if (!inheritEntityAttribute) return;
        var data = entity.entityData;
        data.attribute.CopyTo(attribute);
        (critRate, critSuperRate, hitBackRatio) = (attribute.CritRate.Value, attribute.CritSuperRate.Value, attribute.HitBack.Value);
        (canTroughEnemy, throughDecayCoeff, canSputter) = (data.mThroughEnemy > 0, data.mThroughRatio, data.bulletSputterCount > 0);
        debuffList.AddRange(entity.debuffList);
    }

    public void ApplyAttributes(string[] attributes)
    {
        foreach (var text in attributes)
        {
            var data = TableDataSystem.ParseAttributeData(text);
            attribute.ApplyAttribute(data.name, data.Value);
        }
    }

    public void SetAttack(long attack) => this.attack = attack;

    /// <summary>It passed through an enemy.</summary>
    public void ThroughEnemy() => attackDecayCoeff *= throughDecayCoeff;

    public void AddAttackDecay(float value) => attackDecayCoeff *= value;

    public void AddDebuffs(int[] buffs) => debuffList.AddRange(buffs);

    public void AddDebuffsToTarget(EntityBase target)
    {
        foreach (var id in debuffList)
            target.AddBuff(id, entity, attackDecayCoeff);
    }

    /// <returns>The blow that it deals; at least 1.</returns>
    public HitStruct GetHitStruct()
    {
        long damage = (int)MathF.Ceiling(attack * attackDecayCoeff);
        if (entity.IsPlayer) damage = (long)(damage * GameConfig.GetWeaponDamageCorrectCoeff(CharacterModel.WeaponType));
        return new HitStruct { before_hit = -Math.Max(damage, 1) };
    }
}
