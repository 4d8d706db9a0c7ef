namespace GameFramework;


/// <summary>A unit that may belong to another one.</summary>
public abstract class EntityAIBase : EntityBase
{
    public EntityBase? parent { get; private set; }

    public void SetParent(EntityBase? value) => parent = value;

    public EntityBase? GetParent() => parent;

    protected override void OnDead() => SetColliderEnable(false);
}
