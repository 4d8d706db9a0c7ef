using Zelk.Physics;

namespace GameFramework;

/// <summary>Who fights on whose side, and who sees whom.</summary>
public static class Sides
{
    private static readonly List<CastHit> walls = [];

    extension(GameLogic)
    {
        /// <returns>1 for the hero and what belongs to it, 2 for everybody else, 0 for nobody.</returns>
        public static int GetTeam(EntityBase? entity) => entity switch
        {
            null => 0,
            { entityType: EntityType.Hero } => 1,
            EntityAIBase { entityType: EntityType.Pet or EntityType.PartBody, parent.entityType: EntityType.Hero } => 1,
            _ => 2,
        };

        public static bool IsSameTeam(EntityBase? me, EntityBase? other) => GameLogic.GetTeam(me) == GameLogic.GetTeam(other);

        /// <returns>Whether no wall stands between two units. Other obstacles don't block the sight.</returns>
        public static bool CanHit(EntityBase current, EntityBase? target)
        {
            if (target is not { isVisible: true }) return false;
            var (from, to) = (current.Position with { Y = 0 }, target.Position with { Y = 0 });
            walls.Clear();
            Casts.Ray(from, to - from, Vector3.Distance(from, to), 1 << Layer.Wall, walls);
            return walls.Count == 0;
        }
    }
}
