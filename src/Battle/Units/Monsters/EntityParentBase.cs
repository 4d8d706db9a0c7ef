namespace GameFramework;

/// <summary>Says whose part a collider is. Bullets of its own side pass it.</summary>
public sealed class EntityParentBase : Component
{
    public EntityBase? entity { get; private set; }

    public void Init(EntityBase entity) => this.entity = entity;

    public bool LetsPass(EntityBase shooter) => GameLogic.IsSameTeam(entity, shooter);
}
