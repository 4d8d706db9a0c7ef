using Zelk.Templates;

namespace GameFramework;

/// <summary>The units of a battle: made, split, and taken back.</summary>
public static partial class MapCreator
{
    // Whoever goes stays itself until the next frame: the blow that felled it may not have returned yet, and would strike
    // whoever got its object.
    private static readonly Queue<(EntityBase Unit, int Frame)> leaving = new();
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

    /// <summary>Makes a piece, which splits into the same as its source did, once less.</summary>
    public static EntityBase? CreateDivideUnitEntity(EntityBase sourceEntity, int id, Vector3 pos)
    {
        var piece = CreateUnitEntity(id, pos, true, false);
        piece?.SetDivideData(sourceEntity.divideID, sourceEntity.divideCount - 1, sourceEntity.divideNum);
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
        var isPooled = IsUnit(entity.unitID) && entityPoolDict.ContainsKey(entity.unitID);
        if (entity is EntityHero || isPooled) entity.SceneObject.SetActive(false);
        // Companions and part bodies are made one by one, and have numbers of obstacles.
        else entity.SceneObject.Destroy();
        if (isPooled) leaving.Enqueue((entity, Clock.Frame));
    }

    private static void RecycleThoseWhoLeft()
    {
        while (leaving.TryPeek(out var first) && first.Frame != Clock.Frame)
        {
            leaving.Dequeue();
            entityPoolDict[first.Unit.unitID].RecycleInstance(first.Unit.SceneObject);
        }
    }
}
