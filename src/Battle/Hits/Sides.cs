using Zelk.Physics;

namespace GameFramework;

/// <summary>Who fights on whose side, and who sees whom.</summary>
public static class Sides
{
    // Shots fly above low things such as water and tracks.
    private const float ShotHeight = 0.5f;

    // A bullet's own, and what the muzzle lies beside the middle.
    private const float ShotRadius = 0.4f;

    // Who leans on a rock shoots past it and can be hit all the same.
    private const float BodyRadius = 0.5f;

    private static readonly List<CastHit> between = [];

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
            between.Clear();
            Casts.Ray(from, to - from, Vector3.Distance(from, to), 1 << Layer.Wall, between);
            return between.Count == 0;
        }

        /// <returns>Whether a shot gets there, too: rocks and the like don't block the sight, but they stop bullets.</returns>
        public static bool CanReach(EntityBase current, EntityBase? target) =>
            GameLogic.CanHit(current, target) && GameLogic.IsShotFree(current.Position, target!.Position);

        /// <returns>Whether no rock or the like stands between two places.</returns>
        public static bool IsShotFree(Vector3 from, Vector3 to)
        {
            (from.Y, to.Y) = (ShotHeight, ShotHeight);
            var (way, length) = (to - from, Vector3.Distance(from, to));
            if (length <= 2 * BodyRadius) return true;
            Casts.Sphere(from + way * (BodyRadius / length), ShotRadius, way, length - 2 * BodyRadius, 1 << Layer.MapObject, between);
            return between.Count == 0;
        }
    }
}
