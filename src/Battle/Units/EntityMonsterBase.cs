/*
 * Gives an AI-driven unit its monster row and a MonsterAI of its own, and reports maximum health
 * as boss health.
 */
namespace GameFramework;


/// <summary>A monster, elite or boss.</summary>
public class EntityMonsterBase : EntityAIBase
{
    public MonsterTableData? monsterTableData { get; protected set; }

    public MonsterAI monsterAI { get; } = new();

    public void ChangeWeapon() { }

    public void CollideWithEntity(EntityBase entity) { }

    public override long GetBossHP() => entityData.MaxHP;
}
