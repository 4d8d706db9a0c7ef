namespace GameFramework;


/// <summary>What a bullet carries of its shooter's strength.</summary>
public sealed class BulletAttributeData(EntityBase entity, bool inheritEntityAttribute)
{
    public EntityAttributeData attribute { get; } = new(entity.unitTableData.ID);

    public EntityBase entity { get; } = entity;

    public long attack { get; private set; }

    public float attackDecayCoeff { get; private set; } = 1;

    public float hitBackRatio { get; private set; }

    public float critRate { get; private set; }

    public float critSuperRate { get; private set; }

    public bool canTroughEnemy { get; private set; }

    public bool canSputter { get; private set; }

    public List<int> debuffList { get; } = inheritEntityAttribute ? entity.debuffList : [];

    public void ApplyAttributes(string[]? attributes) { }

    public void SetAttack(long attack) => this.attack = attack;

    public void ThroughEnemy() { }

    public void AddAttackDecay(float value) => attackDecayCoeff *= value;

    public void AddDebuffs(int[] buffs) => debuffList.AddRange(buffs);

    public void AddDebuffsToTarget(EntityBase target) { }

    public HitStruct GetHitStruct() => default;
}
