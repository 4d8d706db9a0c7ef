using Zelk.Templates;

namespace GameFramework;

/// <summary>The units of a battle: made, split, and taken back.</summary>
public static partial class MapCreator
{
    private static SceneObject? playerEntity;

    /// <param name="id">Whoever has the boss's id is a boss, too.</param>
    /// <returns>None when the unit has no template.</returns>
    public static EntityBase? CreateUnitEntity(int id, Vector3 pos, bool isDivide, bool isSummoned)
    {
        if (GetUnitEntityInstance(id)?.GetComponent<EntityBase>() is not { } unit) return null;
        (unit.Transform.LocalPosition, unit.Transform.LocalScale, unit.Transform.LocalRotation) = (pos, Vector3.One, Quaternion.Identity);
        (unit.IsBoss, unit.IsDivide, unit.IsSummoned) = (id == BattleModel.BossID, isDivide, isSummoned);
        unit.Init(id);
        return unit;
    }

    public static EntityBase? CreateDivideUnitEntity(EntityBase sourceEntity, int id, Vector3 pos) =>
        CreateDivideUnitEntity(id, pos, sourceEntity.divideID, sourceEntity.divideCount, sourceEntity.divideNum);

    /// <summary>For a source that is gone already, and may itself come back as a piece.</summary>
    /// <param name="id">The piece's unit.</param>
    /// <param name="pos">Where the source stood.</param>
    /// <param name="divideID">The source's; the piece splits into the same.</param>
    /// <param name="divideCount">How many more times the source's line could split.</param>
    /// <param name="divideNum">The source's pieces.</param>
    public static EntityBase? CreateDivideUnitEntity(int id, Vector3 pos, int divideID, int divideCount, int divideNum)
    {
        var piece = CreateUnitEntity(id, pos, true, false);
        piece?.SetDivideData(divideID, divideCount - 1, divideNum);
        return piece;
    }

    /// <summary>Shows the hero, who is one object for all battles.</summary>
    public static EntityHero? CreatePlayerEntity()
    {
        if (!playerEntity.IsAlive()) playerEntity = AssetSystem.Load<SceneObject>("PlayerEntity")?.Clone(GameNode.BattleField);
        playerEntity?.SetActive(true);
        return playerEntity?.GetComponent<EntityHero>();
    }

    public static void RecycleUnitEntity(EntityBase entity)
    {
        if (entity is EntityHero) entity.SceneObject.SetActive(false);
        else if (IsUnit(entity.unitID) && entityPoolDict.TryGetValue(entity.unitID, out var pool)) pool.RecycleInstance(entity.SceneObject);
        // Companions and part bodies are made one by one, and have numbers of obstacles.
        else entity.SceneObject.Destroy();
    }
}
