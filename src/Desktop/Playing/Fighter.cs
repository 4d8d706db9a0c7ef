using System.Numerics;
using GameFramework;
using Zelk.Frames;

namespace Zelk.Desktop.Playing;

/// <summary>Fights with the stick: stands to shoot while that is safe, steps out of the way of what comes, and leaves cleared rooms.</summary>
internal sealed class Fighter(Finger finger, Habits habits)
{
    // Nobody watches everything all the time: in between the player only has eyes for its target.
    private const float LongestWatch = 3;

    private const float SecondsOfFlick = 0.1f;

    // Far enough to steer, too short for a flick.
    private const float Pull = 60;
    private const float FlickLength = 260;

    private const float Patience = 3;
    private const float Stride = 0.5f;
    private const float SecondsToGiveUp = 0.5f;
    private const int Stands = 12;
    private const float ShootingDistance = 3.5f;
    private const float StrikingDistance = 1.5f;

    private static readonly Vector2 rest = new(0, -380);

    private readonly Dangers dangers = new();
    private readonly Random mind = new(1);
    private float nextThought;
    private float lapseFrom;
    private float lapseTo;
    private Vector3 lastPlace;
    private float lastStride;
    private int sidesteps;
    private long enemyHealth;
    private float lastHit;
    private float downSince;
    private Vector3 way;

    public void Fight()
    {
        if (BattleManager.HeroEntity is not { } hero || hero.ShouldDie() || GameLogic.Paused || BattleManager.IsDecided)
        {
            Rest();
            return;
        }
        if (Clock.Time < nextThought) return;
        nextThought = Clock.Time + habits.SecondsToReact;
        way = GetsOn(hero) ? Choose(hero) : Sidestep();
        if (way == Vector3.Zero) Rest();
        else Steer(hero);
    }

    private void Rest()
    {
        (way, nextThought) = (Vector3.Zero, 0);
        finger.Lift();
    }

    private void Steer(EntityHero hero)
    {
        // The stick lets go by itself at a door and after a hit that throws the hero.
        if (finger.IsDown && !hero.moveCtrl.IsMoving && Clock.Time - downSince > habits.SecondsToReact * 2)
        {
            finger.Lift();
            return;
        }
        if (!finger.IsDown)
        {
            downSince = Clock.Time;
            finger.MoveTo(rest);
            nextThought = 0;
            return;
        }
        var pull = new Vector2(way.X, way.Z);
        if (dangers.IsPressing && Clock.Time - downSince < SecondsOfFlick) finger.Flick(rest + pull * FlickLength);
        else finger.MoveTo(rest + pull * Pull);
    }

    // Corners hold those who cut them.
    private bool GetsOn(EntityHero hero)
    {
        if (way == Vector3.Zero || Vector3.Distance(hero.Position, lastPlace) > Stride) (lastPlace, lastStride) = (hero.Position, Clock.Time);
        return Clock.Time - lastStride < SecondsToGiveUp;
    }

    private Vector3 Sidestep()
    {
        nextThought = Clock.Time + SecondsToGiveUp;
        lastStride = Clock.Time;
        sidesteps++;
        var angle = MathF.PI / 2 * (sidesteps % 2 == 0 ? 1 : -1) + sidesteps;
        return Vector3.Transform(way, Quaternion.CreateFromAxisAngle(Vector3.UnitY, angle));
    }

    private Vector3 Choose(EntityHero hero)
    {
        if (IsAtOpenDoor(hero)) return Unit(new(-hero.Position.X * 4, 0, 4));
        var heading = FindGoal(hero) is { } place ? Heading(hero, place) : Vector3.Zero;
        return IsWatchful() ? dangers.FindSafest(hero, heading) : heading;
    }

    // Who goes through at the side hangs on the frame, so the way leads off it.
    private static bool IsAtOpenDoor(EntityHero hero) => BattleManager.RoomGenerate is { CurrentRoom: { } room } rooms && rooms.IsDoorOpen() && FindFigure() == null
        && hero.Position.Z > room.Height / 2f - 2 && MathF.Abs(hero.Position.X) < 1;

    private bool IsWatchful()
    {
        // The clock begins anew with each start of the game.
        if (Clock.Time > lapseTo || lapseFrom > Clock.Time + LongestWatch)
            (lapseFrom, lapseTo) = (Clock.Time + mind.NextSingle() * LongestWatch, 0);
        if (lapseTo == 0) lapseTo = lapseFrom + mind.NextSingle() * habits.LongestLapse;
        return Clock.Time < lapseFrom;
    }

    // Where to go when nothing threatens; none while the hero hits somebody from where it stands.
    private Vector3? FindGoal(EntityHero hero)
    {
        var rooms = BattleManager.RoomGenerate;
        if (rooms.CurrentRoom is not { } room) return null;
        if (FindFigure() is { } figure) return figure;
        if (rooms.IsDoorOpen()) return new(0, 0, room.Height / 2f - 0.5f);
        var hits = HasHitLately();
        EntityBase? nearest = null;
        foreach (var monster in EntityManager.MonsterList)
        {
            if (monster.ShouldDie() || !monster.isVisible) continue;
            if (hits && GameLogic.CanReach(hero, monster)) return null;
            if (nearest == null || monster.GetHorizontalDistanceTo(hero) < nearest.GetHorizontalDistanceTo(hero)) nearest = monster;
        }
        return nearest == null ? null : FindStand(hero.Position, nearest.Position, hits ? ShootingDistance : StrikingDistance);
    }

    // Who shoots in vain for a while goes nearer, for another while.
    private bool HasHitLately()
    {
        var health = 0L;
        foreach (var monster in EntityManager.MonsterList)
            health += monster.entityData.CurrentHP;
        if (health != enemyHealth || Clock.Time - lastHit > 2 * Patience) (enemyHealth, lastHit) = (health, Clock.Time);
        return Clock.Time - lastHit < Patience;
    }

    // The nearest place around an enemy from where nothing stands in the way.
    private static Vector3 FindStand(Vector3 from, Vector3 enemy, float reach)
    {
        var (best, least) = (enemy, float.MaxValue);
        for (var i = 0; i < Stands; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Stands);
            var place = enemy + new Vector3(sin, 0, cos) * reach;
            var distance = Vector3.Distance(from, place);
            if (distance < least && !Dangers.IsBlocked(place) && GameLogic.IsShotFree(place, enemy)) (best, least) = (place, distance);
        }
        return best;
    }

    private static Vector3? FindFigure()
    {
        foreach (var figure in Objects.All<MapEventTrigger>.Running)
            return figure.Transform.Position;
        return null;
    }

    // The way leads round corners, and none of them may be left out. Only who flies or stands in a rock is held by nothing, oversteps what
    // is reached before the next thought, and would be called back again and again.
    private Vector3 Heading(EntityHero hero, Vector3 goal)
    {
        var (place, reach) = (hero.Position, Stride);
        if (hero.ignoreMapObject || Dangers.IsBlocked(place)) reach = Math.Max(reach, hero.entityData.attribute.Pace * habits.SecondsToReact);
        foreach (var point in BattleManager.RoomGenerate.AStarPath.GetMovingPath(place, goal))
        {
            var distance = Vector3.Distance(point with { Y = 0 }, place with { Y = 0 });
            if (distance <= reach) continue;
            // At a corner it is time to think again, however soon that is.
            nextThought = Math.Min(nextThought, Clock.Time + distance / hero.entityData.attribute.Pace);
            return Unit(point - place);
        }
        return Unit(goal - place);
    }

    private static Vector3 Unit(Vector3 way) => way with { Y = 0 } is var flat && flat.Length() > 0.1f ? Vector3.Normalize(flat) : Vector3.Zero;
}
