namespace GameFramework;


/// <summary>A unit that may belong to another one.</summary>
public abstract class EntityAIBase : EntityBase
{
    public EntityBase? parent { get; private set; }

    public void SetParent(EntityBase? value) => parent = value;

    public EntityBase? GetParent() => parent;

    protected override void OnDead() => SetColliderEnable(false);

    /// <summary>Makes a foe as strong as its row says, and as the room's stage and difficulty want it.</summary>
    protected void TakeStrength()
    {
        entityData.attribute.ApplyAttribute(AttributeName.Attack, unitTableData.BodyAttack);
        foreach (var entry in BattleManager.BattleModeData?.GetMonsterAttributes() ?? [])
        {
            if (AttributeData.GetOne(entry.id, entry.value) is not { } data) continue;
            if (IsElite && data.name == AttributeName.HPMaxPercent) data.Value = data.Value * 2 + AttributeData.PERCENT_BASE_INTEGER;
            entityData.ApplyAttributes(data, false);
        }
    }
}
