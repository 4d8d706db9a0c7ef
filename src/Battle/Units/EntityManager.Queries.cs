namespace GameFramework;

/// <summary>Who is near whom. Returned lists are the registry's own and hold until the next question of their kind.</summary>
public static partial class EntityManager
{
    private const float EjectRange = 7.5f;
    private const float Buried = -1;

    private static readonly List<EntityBase> attackable = [];
    private static readonly List<EntityBase> ejectHittable = [];
    private static readonly List<EntityBase> ejectInRange = [];
    private static readonly List<EntityBase> roundSelf = [];

    public static List<EntityBase> GetEntities() => monsterList;

    public static List<EntityBase>? GetAllSpecifyMonster(int characterID) => monsterDict.GetValueOrDefault(characterID);

    /// <summary>Monsters that still stand; without any, the room is clear.</summary>
    public static int GetAliveEntityCount()
    {
        var count = 0;
        foreach (var monster in monsterList)
            if (IsStanding(monster))
                count++;
        return count;
    }

    /// <summary>Those of them whom others have called.</summary>
    public static int GetCalledCount()
    {
        var count = 0;
        foreach (var monster in monsterList)
            if (monster.IsSummoned && IsStanding(monster))
                count++;
        return count;
    }

    /// <returns>The hero, or the monsters: whoever is on the unit's side, or against it.</returns>
    public static List<EntityBase> GetTargetList(EntityBase self, bool isSameTeam)
    {
        var isHeroSide = GameLogic.GetTeam(self) == 1;
        return isHeroSide == isSameTeam ? heroList : monsterList;
    }

    public static EntityBase? FindCanAttackRandom(EntityBase self)
    {
        attackable.Clear();
        foreach (var enemy in GetTargetList(self, false))
            if (IsStanding(enemy) && enemy.GetColliderEnable() && enemy.isVisible)
                attackable.Add(enemy);
        return Any(attackable);
    }

    /// <summary>Where a bullet leaps after it hit a unit: to another of its kind, best to one in sight.</summary>
    public static EntityBase? FindEjectTarget(EntityBase entity, HashSet<EntityBase> ejectedList)
    {
        ejectHittable.Clear();
        ejectInRange.Clear();
        foreach (var other in monsterList)
        {
            if (other == entity || ejectedList.Contains(other) || !IsStanding(other) || other.entityType != entity.entityType
                || other.GetHorizontalDistanceTo(entity) >= EjectRange) continue;
            ejectInRange.Add(other);
            if (GameLogic.CanHit(entity, other)) ejectHittable.Add(other);
        }
        return Any(ejectHittable) ?? Any(ejectInRange);
    }

    /// <summary>A new list of the monsters around a unit.</summary>
    public static List<EntityBase> GetRoundEntities(EntityBase entity, float range, bool haveself)
    {
        var around = new List<EntityBase>();
        GetRoundEntities(entity, range, haveself, around);
        return around;
    }

    /// <summary>Puts the monsters around a unit into a list, for those who ask often.</summary>
    public static void GetRoundEntities(EntityBase entity, float range, bool haveself, List<EntityBase> around)
    {
        around.Clear();
        foreach (var other in monsterList)
            if ((haveself || other != entity) && IsStanding(other) && other.GetHorizontalDistanceTo(entity) < range)
                around.Add(other);
    }

    public static List<EntityBase> GetRoundSelfEntities(EntityBase self, float range, bool sameteam)
    {
        roundSelf.Clear();
        foreach (var other in GetTargetList(self, sameteam))
            if (other != self && IsStanding(other) && other.GetHorizontalDistanceTo(self) < range)
                roundSelf.Add(other);
        return roundSelf;
    }

    public static EntityBase? GetNearEntity(EntityBase self, float range, bool sameteam)
    {
        EntityBase? nearest = null;
        foreach (var other in GetTargetList(self, sameteam))
        {
            if (other == self || !IsStanding(other)) continue;
            var distance = other.GetHorizontalDistanceTo(self);
            if (distance >= range) continue;
            (nearest, range) = (other, distance);
        }
        return nearest;
    }

    /// <summary>The nearest enemy that shows itself, at any distance.</summary>
    public static EntityBase? GetClosestEnemy(EntityBase attacker)
    {
        var (nearest, least) = ((EntityBase?)null, float.MaxValue);
        foreach (var enemy in GetTargetList(attacker, false))
        {
            if (enemy == attacker || !enemy.IsAlive() || enemy.ShouldDie() || !enemy.isVisible) continue;
            var distance = enemy.GetHorizontalDistanceTo(attacker);
            if (distance < least) (nearest, least) = (enemy, distance);
        }
        return nearest;
    }

    /// <summary>Whom the hero aims at: the nearest enemy that a shot can reach, else the nearest in sight, else the nearest of all.</summary>
    public static EntityBase? FindTargetInCamera()
    {
        if (BattleManager.HeroEntity is not { } hero) return null;
        var (open, openDistance) = ((EntityBase?)null, float.MaxValue);
        var (seen, seenDistance) = ((EntityBase?)null, float.MaxValue);
        var (any, anyDistance) = ((EntityBase?)null, float.MaxValue);
        foreach (var enemy in monsterList)
        {
            if (!IsStanding(enemy) || !enemy.isVisible || enemy.Position.Y < Buried || GameLogic.IsSameTeam(enemy, hero)) continue;
            var distance = enemy.GetHorizontalDistanceTo(hero);
            if (distance < openDistance && GameLogic.CanReach(hero, enemy)) (open, openDistance) = (enemy, distance);
            if (distance < seenDistance && GameLogic.CanHit(hero, enemy)) (seen, seenDistance) = (enemy, distance);
            if (distance < anyDistance) (any, anyDistance) = (enemy, distance);
        }
        return open ?? seen ?? any;
    }

    private static bool IsStanding(EntityBase unit) => unit.IsAlive() && unit.SceneObject.IsActiveInTree && !unit.ShouldDie();

    private static EntityBase? Any(List<EntityBase> units) => units.Count == 0 ? null : units[GameLogic.Random(0, units.Count)];
}
