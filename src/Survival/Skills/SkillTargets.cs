/*
 * Picks a running enemy by its flat distance from a point, in one pass without building a list.
 * The two nearest searches narrow their limit with each find, while AnyWithin draws as it goes.
 */
namespace GameFramework;

/// <summary>Whom skills aim at.</summary>
public static class SkillTargets
{
    /// <param name="from">Seen from here.</param>
    /// <param name="min">Who is nearer doesn't count.</param>
    /// <param name="max">Who is farther doesn't count.</param>
    /// <returns>The nearest enemy, or null.</returns>
    public static MowEnemy? Nearest(Vector2 from, float min = 0, float max = float.MaxValue)
    {
        MowEnemy? nearest = null;
        // The default max would square to infinity, so huge values keep float.MaxValue as the
        // limit.
        var (low, high) = (min * min, max >= 1e18f ? float.MaxValue : max * max);
        var enemies = All<MowEnemy>.Running;
        for (var i = 0; i < enemies.Count; i++)
        {
            var distance = Vector2.DistanceSquared(enemies[i].Transform.Position.Flat(), from);
            // An enemy exactly at max counts, but among equally near ones the first stays.
            if (distance < low || distance > high || nearest != null && distance == high) continue;
            (nearest, high) = (enemies[i], distance);
        }
        return nearest;
    }

    /// <returns>The nearest enemy within a cone, or null.</returns>
    public static MowEnemy? NearestAhead(Vector2 from, Vector2 ahead, float max, float maxAngle)
    {
        MowEnemy? nearest = null;
        var high = max * max;
        var enemies = All<MowEnemy>.Running;
        for (var i = 0; i < enemies.Count; i++)
        {
            var way = enemies[i].Transform.Position.Flat() - from;
            // Here an enemy exactly at max is out. The cheap distance test spares most angle work.
            if (way.LengthSquared() >= high || !AngleWithinRange(ahead, way, maxAngle)) continue;
            (nearest, high) = (enemies[i], way.LengthSquared());
        }
        return nearest;
    }

    /// <returns>Any enemy within the distances, all equally likely, or null.</returns>
    public static MowEnemy? AnyWithin(Vector2 from, float min, float max)
    {
        MowEnemy? chosen = null;
        var count = 0;
        var enemies = All<MowEnemy>.Running;
        for (var i = 0; i < enemies.Count; i++)
        {
            var distance = Vector2.Distance(enemies[i].Transform.Position.Flat(), from);
            // The third match replaces the choice with chance 1/3, leaving each earlier one 1/3 as
            // well.
            if (distance > min && distance <= max && Chance.Range(0, ++count) == 0) chosen = enemies[i];
        }
        return chosen;
    }

    /// <summary>
    /// Measured to either side, so the cone is twice maxAngle wide.
    /// </summary>
    public static bool AngleWithinRange(Vector2 source, Vector2 target, float maxAngle)
    {
        var squares = source.LengthSquared() * target.LengthSquared();
        // A zero vector has no direction and counts as inside.
        if (squares < 1e-15f) return true;
        // Rounding can push the cosine past 1, where Acos gives NaN.
        return MathF.Acos(Math.Clamp(Vector2.Dot(source, target) / MathF.Sqrt(squares), -1, 1)) * 57.29578f <= maxAngle;
    }
}
