/*
 * Weighs standing still against sixteen directions, and against the wanted heading if there is
 * one, and returns the cheapest. For each, Weigh moves the hero on in five steps of 0.15 seconds
 * and adds up what bullets, monsters, traps and warnings cost at each place. IsPressing tells how
 * the last search ended, so it is read after FindSafest.
 */
using System.Numerics;
using GameFramework;
using Zelk.Objects;

namespace Zelk.Desktop.Playing;

/// <summary>Looks where bullets, monsters and warned strikes will be, and finds the way on which the hero meets the fewest.</summary>
internal sealed class Dangers
{
    private const int Ways = 16;
    private const float Step = 0.15f;
    private const int Steps = 5;
    private const float BulletReach = 1;
    private const float MonsterReach = 2.2f;
    private const float TrapReach = 1.4f;
    private const float Wall = 100;

    // What a step costs without need: who stands, shoots.
    private const float Restlessness = 0.6f;
    private const float PressingAt = 4;

    /// <summary>Even the best way leads into something.</summary>
    public bool IsPressing { get; private set; }

    /// <returns>Zero to stand still.</returns>
    public Vector3 FindSafest(EntityHero hero, Vector3 heading)
    {
        var speed = hero.entityData.attribute.Pace;
        // With a heading, standing pays 1.2, as much as walking straight back; without one it is
        // free.
        var (best, least) = (Vector3.Zero, Weigh(hero, Vector3.Zero) + (heading == Vector3.Zero ? 0 : Restlessness * 2));
        for (var i = 0; i < Ways; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Ways);
            Consider(new(sin, 0, cos));
        }
        if (heading != Vector3.Zero) Consider(heading);
        IsPressing = least > PressingAt;
        return best;

        void Consider(Vector3 way)
        {
            // The heading has to be zero or of length 1: then the toll runs from 0 along it over
            // 0.6 across it to 1.2 against it.
            var toll = heading == Vector3.Zero ? Restlessness : Restlessness * (1 - Vector3.Dot(way, heading));
            var weight = Weigh(hero, way * speed) + toll;
            if (weight < least) (best, least) = (way, weight);
        }
    }

    // Who runs against something stays there.
    private static float Weigh(EntityHero hero, Vector3 velocity)
    {
        var (weight, place) = (0f, hero.Position with { Y = 0 });
        for (var i = 1; i <= Steps; i++)
        {
            var next = place + velocity * Step;
            // A way blocked at once costs a flat 100; a later wall only holds the hero where it
            // got to, and the dangers there still count.
            if (velocity == Vector3.Zero || !IsBlocked(next)) place = next;
            else if (i == 1) return Wall;
            // Sooner dangers weigh more: a bullet right on the hero costs 6 at the first step, 1.2
            // at the fifth.
            weight += (OfBullets(hero, place, i * Step) + OfMonsters(place) + OfTraps(place) + OfWarnings(place, i * Step)) / i;
        }
        return weight;
    }

    public static bool IsBlocked(Vector3 place)
    {
        var rooms = BattleManager.RoomGenerate;
        if (rooms.CurrentRoom is not { } room) return false;
        // The doorway.
        if (MathF.Abs(place.X) < 1 && place.Z > 0) return !rooms.IsDoorOpen() && place.Z > room.Height / 2f - 0.5f;
        // The room's middle is the origin, so with a Width of 10 the hero's X may reach 4.5.
        if (MathF.Abs(place.X) > room.Width / 2f - 0.5f || MathF.Abs(place.Z) > room.Height / 2f - 0.5f) return true;
        var cell = MapCreator.GetRoomXY(place);
        return rooms.AStarPath.IsObstacle(cell.x, cell.y) && !MapCreator.IsSawTrack(cell.x, cell.y);
    }

    private static float OfBullets(EntityHero hero, Vector3 place, float time)
    {
        var weight = 0f;
        foreach (var bullet in All<BulletBase>.Running)
        {
            if (GameLogic.IsSameTeam(bullet.Shooter, hero)) continue;
            // The bullet is moved straight on at its present speed, while monsters are weighed
            // where they stand now.
            var then = bullet.Transform.Position + bullet.Transform.Forward * (bullet.speed * time);
            weight += Near(place, then, BulletReach) * 6;
        }
        return weight;
    }

    private static float OfMonsters(Vector3 place)
    {
        var weight = 0f;
        foreach (var monster in EntityManager.MonsterList)
            if (!monster.ShouldDie())
                weight += Near(place, monster.Position, MonsterReach) * 3;
        return weight;
    }

    private static float OfTraps(Vector3 place)
    {
        var weight = 0f;
        foreach (var trap in All<EntityObstacleTrap>.Running)
            weight += Near(place, trap.Transform.Position, TrapReach) * 4;
        return weight;
    }

    private static float OfWarnings(Vector3 place, float time)
    {
        var weight = 0f;
        foreach (var warning in All<EarlyWarning>.Running)
        {
            if (warning.width > 0) weight += OfLine(place, warning) * 5;
            else if (warning.time > time * 0.5f) weight += Near(place, warning.Transform.Position, 2) * 5;
        }
        return weight;
    }

    private static float OfLine(Vector3 place, EarlyWarning warning)
    {
        var (from, way) = (warning.Transform.Position, warning.Transform.Forward);
        // Behind the start of the line, the start itself is the nearest point.
        var along = Math.Max(0, Vector3.Dot(place - from, way));
        return Near(place, from + way * along, warning.width / 2 + 0.7f);
    }

    /// <summary>
    /// Falls evenly from 1 at the centre to 0 at the reach, heights left out: 1.1 from a monster
    /// gives 0.5.
    /// </summary>
    private static float Near(Vector3 a, Vector3 b, float reach) =>
        Math.Max(0, 1 - Vector2.Distance(new(a.X, a.Z), new(b.X, b.Z)) / reach);
}
