namespace GameFramework;

/// <summary>Says whose part a collider is. Bullets pass those of their own shooter.</summary>
public sealed class EntityParentBase : Component
{
    public EntityBase? entity { get; private set; }

    public void Init(EntityBase entity) => this.entity = entity;

    public bool IsSelf(EntityBase target) => entity == target;
}
