/*
 * Fires single bullets in a running battle and checks where they fly, what they bounce off and
 * whom they hurt. A test first places rocks with Block and foes with Monster and gives the shooter
 * or Hero the abilities in question; then it fires, as a rule with Shoot on the values that Data
 * builds. Run and RunUntil let time pass, while Engine.Step is called directly where the length of
 * a frame matters. Results are read from the bullet's position, direction and state, or from
 * health lost and hit events. X and Z span the floor and Y is the height.
 */
using System.Numerics;
using Common.Util;
using GameFramework;
using Zelk.Objects;
using Zelk.Physics;
using Zelk.Tables;

namespace Zelk.Battle.Tests.Bullets;

public sealed class FlightTests : BattleTest
{
    /// <summary>
    /// Weapon ids for the second argument of GetBullet. Shoot falls back on Seed when a test names
    /// none, and takes Spark for a PolyLine whatever was named.
    /// </summary>
    private const int Seed = 2001, Spark = 2063, Arrow = 101, Sword = 102;
    /// <summary>
    /// Skill ids for Hero.AddSkill. The monster that shoots gets its rebounds from attributes
    /// instead, through AllowRebounds.
    /// </summary>
    private const int Ricochet = 5010, WallBounce = 5011, Piercing = 5012;

    private readonly EntityMonsterBase shooter;

    /// <summary>
    /// xUnit builds a new instance for each case, so these places hold at the start of each. Hero
    /// stands 6 units beside the X axis, out of the way of plain shots along it, and has to be
    /// moved by a test that wants him hit.
    /// </summary>
    public FlightTests()
    {
        Hero.SetPosition(new(8, 0, 6));
        shooter = Monster(3002, -4, 0);
    }

    // Where a bullet of speed 8 from (0, 1, 0) to (8, 0, 0) is after a quarter and a half of a second, and at its end.
    [Theory]
    [InlineData(BulletBallistic.Straight, 0, "2 1 0", "4 1 0", 16)]
    [InlineData(BulletBallistic.SCurve, 4, "2 1 0", "4 1 0", 16)]
    [InlineData(BulletBallistic.ParabolaVertical, 0, "2 3.7 0", "4 4.5 0", 8)]
    [InlineData(BulletBallistic.ParabolaHorizontal, 0, "2 1 -3", "4 1 -4", 8)]
    [InlineData(BulletBallistic.Dropdown, 0, "2 0.8 0", "4 0.5 0", 8)]
    public void Each_kind_of_bullet_keeps_to_its_path(BulletBallistic kind, float argument, string afterQuarter, string afterHalf, float end)
    {
        // The expected points of both parabolas fit the straight line from start to target plus
        // 16t(1 - t), t being the share of the way: 3 at a quarter and 4 at half. Upright, that is
        // 0.75 + 3 = 3.75, near enough to 3.7, and then 0.5 + 4 = 4.5. Straight, SCurve and the
        // horizontal parabola keep their height of 1 although the target lies at 0.
        var bullet = Shoot(Data(kind, argument), new(0, 1, 0), new(8, 0, 0));
        Run(0.25f);
        AssertNear(afterQuarter, bullet.Transform.Position);
        Run(0.25f);
        AssertNear(afterHalf, bullet.Transform.Position);
        // Holds the place before the step that ends the flight, so that nothing done to the bullet
        // on leaving Fly can spoil it. It may lag one frame behind the true end, 8 / 60 = 0.13,
        // which the tolerance of 0.3 covers. An end at 16 is speed 8 times the fly time of 2
        // seconds; an end at 8 is the target.
        var last = bullet.Transform.Position;
        while (bullet.BulletState == BulletState.Fly)
        {
            last = bullet.Transform.Position;
            Run(1 / 60f);
        }
        Assert.Equal(end, last.X, 0.3f);
    }

    [Fact]
    public void A_follower_turns_no_faster_than_it_can_and_strikes()
    {
        Hero.SetPosition(new(5, 0, 4));
        var bullet = Shoot(Data(BulletBallistic.TrackTarget, 180), new(0, 1, 0), new(8, 1, 0));
        bullet.target = Hero;
        Run(1 / 60f);
        // The argument 180 is a turning speed in degrees per second, so one frame allows 180 / 60
        // = 3 degrees. The bullet starts along X and Hero stands far to its side, so it needs the
        // whole allowance.
        Assert.Equal(3, Utils.GetAngle(Vector3.UnitX) - Utils.GetAngle(bullet.moveDirection), 0.1f);

        var before = Hero.entityData.CurrentHP;
        Assert.True(RunUntil(() => Hero.entityData.CurrentHP < before, 3));
    }

    [Fact]
    public void A_bullet_rebounds_from_a_wall_at_its_angle_as_often_as_it_may()
    {
        Block(new(4, 1, 0), new(1, 3, 20));
        Block(new(-6, 1, 0), new(1, 3, 20));
        shooter.SetPosition(new(0, 0, -6));
        // Has to match the shooter, since Shoot fires for the monster unless told otherwise.
        AllowRebounds(1);
        var bullet = Shoot(Data(BulletBallistic.Straight), new(0, 1, 0), new(2, 1, 2));

        Assert.True(RunUntil(() => bullet.BallisticState == BallisticState.Rebound, 2));
        // The bullet leaves at 45 degrees with direction (0.71, 0, 0.71). The wall's face lies
        // across X, so only X changes its sign.
        AssertNear("-0.71 0 0.71", bullet.moveDirection);
        Assert.True(RunUntil(() => bullet.BulletState == BulletState.Destroy, 3));
        Assert.InRange(bullet.Transform.Position.X, -6, -4.5f);
    }

    // Shots are so wide that they touch a second rock, before or after the one that their middle meets.
    [Theory]
    [InlineData(BulletBallistic.Straight, -0.1f)]
    [InlineData(BulletBallistic.Straight, 0.2f)]
    [InlineData(BulletBallistic.PolyLine, 0.35f)]
    [InlineData(BulletBallistic.PolyLine, -0.2f)]
    public void A_shot_rebounds_from_a_row_of_rocks_as_from_a_wall(BulletBallistic kind, float place)
    {
        // Rocks 0.94 wide at a spacing of 1 leave gaps of 0.06, and their front is at Z = 4 - 0.47
        // = 3.53. The middle of the shot gets there at X = -0.47, which is on a rock for each of
        // the four places but close to an edge: with -0.1, that rock begins at -0.57.
        for (var i = -4; i <= 4; i++)
            Block(new(i + place, 1, 4), new(0.94f, 3, 0.94f));
        // Two are allowed so that a wrong second bounce off the neighbouring rock would not end
        // the shot but show in its direction.
        AllowRebounds(2);
        var shot = Shoot(Data(kind), new(-4, 1, 0), new(0, 1, 4));

        Run(0.8f);

        AssertNear("0.71 0 -0.71", shot.moveDirection);
    }

    // One hit, or one each time the interval is over.
    [Theory]
    [InlineData(-1, 1)]
    [InlineData(9000, 3)]
    public void A_bullet_that_stays_strikes_again_only_after_its_interval(int interval, int hits)
    {
        Run(0.5f);
        Hero.entityData.HittedInterval = 0;
        Hero.SetPosition(Vector3.Zero);
        var count = 0;
        Hero.Event_OnHitted += (_, _) => count++;
        // Lets the bullet go on after its first hit; the second argument is the share of the
        // damage that it keeps, here all of it.
        shooter.entityData.Modify_ThroughEnemy(1, 1);
        var data = Data(BulletBallistic.None);
        // Replaces the values from Data, which has no parameter for the interval. The 3 seconds of
        // life outlast the 0.45 that are watched, so the interval alone limits the hits: three of
        // them need two gaps within that time, at most 0.225 seconds each.
        data.Init(new MonsterWeaponTableData { BulletBallistic = BulletBallistic.None, BulletAliveTime = 3000, TriggerInterval = interval, BulletRotateSpeed = Vector3.Zero });
        Shoot(data, new(0, 1, 0), new(1, 1, 0));

        Run(0.45f);

        Assert.Equal(hits, count);
    }

    [Theory]
    [InlineData(BulletBallistic.ParabolaVertical, 0, 1)]
    [InlineData(BulletBallistic.TrackTargetAvoidObstacle, 8, 2)]
    public void What_is_thrown_or_laid_lies_there_for_its_time(BulletBallistic kind, float from, float flightSeconds)
    {
        // The top of this ground lies at -0.505 + 0.5 = -0.005, just beneath the height 0 at which
        // the bullet comes to rest.
        Block(new(0, -0.505f, 0), new(40, 1, 44)).Tag = "Ground";
        var data = Data(kind, aliveTime: 500);
        var bullet = Shoot(data, new(from, 0, 0), new(8, 0, 0));

        // The thrown one flies 8 units in 1 second; the other starts on its target and takes its
        // full fly time of 2. Each then lies for 0.5 seconds, so it is still there after 0.4 and
        // gone after 0.6.
        Run(flightSeconds + 0.4f);
        Assert.Equal(BulletState.Stay, bullet.BulletState);
        AssertNear("8 0 0", bullet.Transform.Position);
        Run(0.2f);
        Assert.Equal(BulletState.Destroy, bullet.BulletState);
    }

    [Fact]
    public void A_beam_that_leaps_to_somebody_else_has_left_the_wall_behind_the_first()
    {
        // The beam grows so fast that it meets the first and the wall in one frame.
        Block(new(4, 1, 0), new(1, 3, 1));
        // The second foe stands 4 units beside the beam and can be hurt only by a leap from the
        // first.
        var foes = new[] { Monster(3002, 3, 0), Monster(3002, 3, 4) };
        Hero.entityData.ApplyAttributes("ArrowEjectCount", 1);
        Hero.entityData.ApplyAttributes("ArrowEjectMin", 1);
        Hero.entityData.ApplyAttributes("ArrowEjectMax", 1);

        ShootBeam();

        Assert.All(foes, static foe => Assert.True(foe.entityData.CurrentHP < foe.entityData.MaxHP));
    }

    [Fact]
    public void A_beam_that_ends_at_somebody_spares_who_stands_beside()
    {
        // Both stand within reach of the beam, 0.1 to either side of its middle, so hitting both
        // would be easy. Assert.Single fails on two as well as on none.
        var foes = new[] { Monster(3002, 3, 0.1f), Monster(3002, 3, -0.1f) };

        ShootBeam();

        Assert.Single(foes, static foe => foe.entityData.CurrentHP < foe.entityData.MaxHP);
    }

    [Fact]
    public void What_a_shot_splashes_is_its_shooters_blow()
    {
        // The first stands in the line of fire. The second is 2 units beside it, where only the
        // splash gets to.
        EntityMonsterBase[] foes = [Monster(3002, 3, 0), Monster(3002, 3, 2)];
        var sources = new List<EntityBase?>();
        foreach (var foe in foes)
            foe.Event_OnHitted += (source, _) => sources.Add(source);
        Hero.SetPosition(Vector3.Zero);
        Hero.entityData.Modify_BulletSputterCount(1);

        Shoot(Data(BulletBallistic.Straight), new(0, 1, 0), new(8, 1, 0), Hero);
        Run(1);

        // Comparing the whole list checks the number of blows too: one for each foe, both credited
        // to Hero.
        Assert.Equal([Hero, Hero], sources);
    }

    [Fact]
    public void A_charge_stops_a_shot_with_its_poison()
    {
        const int Poison = 2004;
        Hero.SetPosition(new(4, 0, 0));
        // One charge is enough for the first shot only, so the poison must be missing after shot 1
        // and running after shot 2.
        Hero.entityData.AddCharges(new(1, false));
        foreach (var shots in (int[])[1, 2])
        {
            var data = Data(BulletBallistic.Straight);
            data.Init(new MonsterWeaponTableData { BulletBallistic = BulletBallistic.Straight, BulletSpeed = 8, BulletFlyTime = 2000, TriggerInterval = -1, Debuffs = [Poison] });
            Shoot(data, new(0, 1, 0), new(8, 1, 0));
            Run(1.5f);

            // A missing entry and one without running buffs both count as not poisoned.
            Assert.Equal(shots > 1, Hero.buffDict.TryGetValue(Poison, out var running) && running.Count > 0);
        }
    }

    [Fact]
    public void A_bullet_passes_through_one_enemy_after_another_and_gets_weaker()
    {
        var foes = new[] { Monster(3002, 3, 0), Monster(3002, 5, 0) };
        var lost = new List<long>();
        foreach (var foe in foes)
        {
            // With this much health neither foe dies from the hit, and the loss is not cut short
            // by what health is left.
            foe.entityData.ApplyAttributes("HPMax", 10000);
            foe.Event_OnHitted += (_, change) => lost.Add(-change);
        }
        Hero.SetPosition(new(0, 0, 0));
        Hero.entityData.ApplyAttributes("Attack", 1000);
        // One more enemy may be passed, with half the damage. The large attack above keeps
        // rounding to whole points from disturbing the ratio.
        Hero.entityData.Modify_ThroughEnemy(1, 0.5f);
        var bullet = BulletManager.GetBullet(Hero, Seed, 90, true, Vector3.Zero, 0, Data(BulletBallistic.Straight))!;
        bullet.Transform.Position = new(0, 1, 0);
        bullet.SetTargetPosition(new(8, 1, 0), 0, 0);

        Run(1);

        Assert.Equal(2, lost.Count);
        // The foe at X = 3 is struck before the one at 5, so the list is in order of flight.
        Assert.Equal(0.5f, lost[1] / (float)lost[0], 0.01f);
    }

    // The second stands where the shot jumps to, or behind the first and too far away for that.
    [Theory]
    [InlineData(BulletBallistic.Straight, -5, 5)]
    [InlineData(BulletBallistic.TrackTarget, -5, 5)]
    [InlineData(BulletBallistic.Straight, 5, 0)]
    public void A_shot_that_jumps_and_pierces_reaches_the_second_foe(BulletBallistic kind, float x, float z)
    {
        EntityMonsterBase[] foes = [Monster(3002, -5, 0), Monster(3002, x, z)];
        foreach (var learnt in (int[])[Ricochet, Piercing])
            Hero.AddSkill(learnt);
        var shot = Shoot(Data(kind, 240), new(-8, 1, 0), new(-5, 1, 0), Hero);
        shot.target = foes[0];

        // Long enough for the farthest case: from -8 to 5 are 13 units, 1.63 seconds at speed 8.
        Run(1.8f);

        Assert.All(foes, static foe => Assert.True(foe.entityData.CurrentHP < foe.entityData.MaxHP));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void A_boomerang_with_nobody_to_jump_to_strikes_once_each_way(int away)
    {
        Block(new(7, 1, 0), new(1, 3, 20));
        // The shooter is a monster and could be jumped to as well, so it is moved far away from
        // the foe.
        shooter.SetPosition(new(-8, 0, 0));
        Hero.SetPosition(Vector3.Zero);
        Hero.AddSkill(Ricochet);
        var (foe, hits) = (Monster(3002, away, 0), 0);
        foe.entityData.ApplyAttributes("HPMax", 10000);
        foe.Event_OnHitted += (_, _) => hits++;

        Shoot(Data(BulletBallistic.Boomerange), new(0.6f, 1, 0), new(8, 1, 0), Hero);
        Run(2);

        Assert.Equal(2, hits);
    }

    [Fact]
    public void A_boomerang_that_jumps_on_its_way_back_turns_at_the_same_wall_again()
    {
        Block(new(7, 1, 0), new(1, 3, 20));
        shooter.SetPosition(new(-8, 0, 0));
        Hero.SetPosition(Vector3.Zero);
        Hero.AddSkill(Ricochet);
        EntityMonsterBase[] foes = [Monster(3002, 3, 0), Monster(3002, -8, 8)];
        foreach (var foe in foes)
            foe.entityData.ApplyAttributes("HPMax", 10000);
        var shot = Shoot(Data(BulletBallistic.Boomerange), new(0.6f, 1, 0), new(8, 1, 0), Hero);
        // The second foe waits far off until the shot is on its way back. Only then is it put
        // within reach, so that the jump happens during the return and leads towards the wall
        // again.
        RunUntil(() => shot.BallisticState == BallisticState.Return, 2);

        foes[1].SetPosition(new(5, 0, 2));
        var farthest = 0f;
        // The condition also records the farthest X in passing. It ends the run early only if the
        // shot gets beyond 7, the middle of the wall, whose face is at 6.5.
        RunUntil(() => (farthest = Math.Max(farthest, shot.Transform.Position.X)) > 7, 3);

        Assert.True(foes[1].entityData.CurrentHP < foes[1].entityData.MaxHP);
        Assert.InRange(farthest, 5, 7);
    }

    [Fact]
    public void A_shot_that_has_jumped_rebounds_where_it_meets_the_wall()
    {
        Block(new(7, 1, 0), new(1, 3, 40));
        shooter.SetPosition(new(-8, 0, 8));
        Hero.SetPosition(new(-6, 0, -6));
        foreach (var learnt in (int[])[Ricochet, WallBounce])
            Hero.AddSkill(learnt);
        foreach (var foe in (EntityMonsterBase[])[Monster(3002, 0, -6), Monster(3002, 4, -3)])
            foe.entityData.ApplyAttributes("HPMax", 10000);
        var shot = Shoot(Data(BulletBallistic.Boomerange), new(-5.4f, 1, -6), new(0, 1, -6), Hero);
        var before = Vector3.Zero;

        // Keeps the last place before the rebound. A normal frame covers 8 / 60 = 0.13 units, so a
        // distance above 0.5 would mean that the shot was moved to a wall contact reckoned for its
        // path before the jump.
        Assert.True(RunUntil(() =>
        {
            if (shot.BallisticState == BallisticState.Rebound) return true;
            before = shot.Transform.Position;
            return false;
        }, 3));

        Assert.Equal(0, Vector3.Distance(before, shot.Transform.Position), 0.5f);
    }

    // Its target stands behind the wall, or falls before it.
    [Theory]
    [InlineData(9, 0)]
    [InlineData(5, 6)]
    public void A_follower_rebounds_where_it_meets_the_wall_however_often(float x, float z)
    {
        Block(new(7, 1, 0), new(1, 3, 40));
        Hero.SetPosition(Vector3.Zero);
        Hero.AddSkill(WallBounce);
        var foe = Monster(3002, x, z);
        var shot = Shoot(Data(BulletBallistic.TrackTarget, 240, speed: 11), new(0.6f, 1, 0), new(4, 1, -3), Hero);
        shot.target = foe;
        Run(0.3f);
        // Only the foe in front of the wall falls, when the shot is already under way to it.
        if (x < 7) foe.ChangeHP(null, -foe.entityData.MaxHP);

        // Shot marks this one use of the bullet. Once IsStill says that it is over, the object's
        // place no longer belongs to this flight and must not be measured.
        var (life, before, longestStep, farthest) = (shot.Shot, shot.Transform.Position, 0f, 0f);
        var hasRebounded = false;
        Run(2, () =>
        {
            if (!shot.IsStill(life)) return;
            var place = shot.Transform.Position;
            longestStep = Math.Max(longestStep, Vector3.Distance(before, place));
            farthest = Math.Max(farthest, place.X);
            // Collected with |= because the state may have changed again by the end of the run.
            hasRebounded |= shot.BallisticState == BallisticState.Rebound;
            before = place;
        });

        Assert.True(hasRebounded);
        // At speed 11 a frame covers 0.18 units, so a step above 0.5 is a leap and not flight.
        Assert.InRange(longestStep, 0, 0.5f);
        Assert.InRange(farthest, 5, 7);
    }

    [Theory]
    [InlineData(101)]
    [InlineData(102)]
    [InlineData(103)]
    [InlineData(104)]
    [InlineData(105)]
    public void Large_shots_of_every_weapon_reach_a_foe(int kind)
    {
        Block(new(0, -0.5f, 0), new(20, 1, 20)).Tag = "Ground";
        Hero.SetPosition(Vector3.Zero);
        Hero.entityData.Modify_BulletScale(1);
        var foe = Monster(3002, 4, 0);
        var hand = Hero.GetBulletSpawnNode(0).Position;
        // The target is raised to the height of the hand to make the shot fly level. The ground's
        // top is at 0, so a shot of this size may brush it and must fly on all the same.
        Shoot(Data(BulletBallistic.Straight), hand, foe.Position with { Y = hand.Y }, Hero, kind);

        Assert.True(RunUntil(() => foe.entityData.CurrentHP < foe.entityData.MaxHP, 1));
    }

    // Along a row of rocks, at one of them, and between two of them.
    [Theory]
    [InlineData(0, 4, true)]
    [InlineData(4, 1, false)]
    [InlineData(4, 0.5f, false)]
    public void Who_leans_on_rocks_strikes_along_them_and_not_through_them(float x, float z, bool isStruck)
    {
        // A large shot touches the ground as well.
        Block(new(0, -0.505f, 0), new(40, 1, 44)).Tag = "Ground";
        // The row's near face is at X = 1 - 0.47 = 0.53, 0.43 away from the hero. Its gaps are
        // 0.06 wide, one of them around Z = 0.5, at which the last case aims.
        for (var i = -1; i <= 5; i++)
            Block(new(1, 1, i), new(0.94f, 3, 0.94f));
        Hero.SetPosition(new(0.1f, 0, 0.5f));
        Hero.entityData.Modify_BulletScale(1);
        var foe = Monster(3002, x, z);
        // Math.Min starts the shot level with a foe behind the rocks, so that it flies straight at
        // them, and at Z = 1 for the foe along the row.
        Shoot(Data(BulletBallistic.Straight), new(0.1f, 0.7f, Math.Min(z, 1)), new(x, 0.7f, z), Hero, Sword);

        Assert.Equal(isStruck, RunUntil(() => foe.entityData.CurrentHP < foe.entityData.MaxHP, 1));
    }

    // The first step of a fast one is longer than the way to the wall.
    [Fact]
    public void A_shot_from_close_by_rebounds_from_the_wall_once()
    {
        Block(new(1, 1, 0), new(1, 3, 40));
        Hero.SetPosition(Vector3.Zero);
        Hero.AddSkill(WallBounce);
        var shot = Shoot(Data(BulletBallistic.Straight, speed: 16), new(0.48f, 1, 0), new(4, 1, 3.52f), Hero);

        // Ten frames of 1/30 second carry the shot 5.33 units, 3.77 along each axis. After one
        // bounce close to its start it should be near X = -3.3.
        for (var i = 0; i < 10; i++)
            Engine.Step(1 / 30f);

        AssertNear("-0.71 0 0.71", shot.moveDirection);
        Assert.InRange(shot.Transform.Position.X, -4, 0);
    }

    [Fact]
    public void The_first_step_of_a_shot_leads_past_no_corner()
    {
        Block(new(0, 1, 0), new(0.94f, 3, 0.94f));
        Hero.SetPosition(new(0, 0, -0.87f));
        var foe = Monster(3002, -2, 1.2f);
        // The line of fire cuts the rock's corner, entering at X = -0.24 and leaving at Z = -0.26.
        // One step of 16 / 30 = 0.53 units ends at about (-0.55, -0.18), already outside again, so
        // a check of the end point alone would miss the rock.
        Shoot(Data(BulletBallistic.Straight, speed: 16), new(-0.16f, 1, -0.55f), foe.Position with { Y = 1 }, Hero, Sword);

        for (var i = 0; i < 30; i++)
            Engine.Step(1 / 30f);

        Assert.Equal(foe.entityData.MaxHP, foe.entityData.CurrentHP);
    }

    // A frame is late just before the corner, or one of the hero's own stones is beside the shot.
    [Theory]
    [InlineData(2, false)]
    [InlineData(1, true)]
    public void A_shot_whose_side_meets_a_rock_ends_there(int lateFrames, bool hasStone)
    {
        // The rock begins at Z = 0.33 while the shot's middle flies along Z = 0, so only the side
        // of the shot can touch it.
        Block(new(4, 1, 0.8f), new(0.94f, 3, 0.94f));
        Hero.SetPosition(Vector3.Zero);
        var foe = Monster(3002, 7, 0);
        if (hasStone)
        {
            var stone = Block(new(0.6f, 1, 0.8f), new(0.8f, 1, 0.8f));
            stone.Layer = Layer.BulletResist;
            // Makes the stone Hero's own. It lies right beside the start of the shot, so it is
            // touched before the rock is.
            stone.AddComponent<EntityParentBase>().Init(Hero);
        }
        Shoot(Data(BulletBallistic.Straight, speed: 16), new(0.6f, 1, 0), new(7, 1, 0), Hero, Sword);

        // After eight frames the shot is at X = 2.73. A double step of 0.53 then takes it to 3.27,
        // just short of the rock's face at 3.53.
        for (var i = 0; i < 60; i++)
            Engine.Step((i == 8 ? lateFrames : 1) / 60f);

        Assert.Equal(foe.entityData.MaxHP, foe.entityData.CurrentHP);
    }

    [Fact]
    public void A_shot_at_the_gap_between_two_rocks_comes_back()
    {
        for (var i = -2; i <= 3; i++)
            Block(new(i, 1, 4), new(0.94f, 3, 0.94f));
        Hero.SetPosition(new(0, 0, -3));
        Hero.AddSkill(WallBounce);
        // Reaches the front of the rocks at X = 0.52, in the gap from 0.47 to 0.53. In 0.4 seconds
        // it flies 5.2 units, so without a bounce it would be past them.
        var shot = Shoot(Data(BulletBallistic.Straight, speed: 13), new(0.43f, 1, 0), new(0.53f, 1, 4), Hero, Sword);

        Run(0.4f);

        Assert.True(shot.moveDirection.Z < 0, $"{shot.moveDirection} {shot.Transform.Position} {shot.BulletState}");
    }

    // Their weapon is in the rock when they shoot.
    [Fact]
    public void Who_leans_on_a_row_of_rocks_has_no_shot_bounce_through_it()
    {
        for (var i = 2; i >= -2; i--)
            Block(new(0, 1, i), new(0.94f, 3, 0.94f));
        Hero.SetPosition(new(-0.87f, 0, 0));
        Hero.AddSkill(WallBounce);
        var foe = Monster(3002, 2.7f, 1.6f);
        // Starts 0.11 units inside the middle rock, whose near face is at X = -0.47.
        Shoot(Data(BulletBallistic.Straight, speed: 16), new(-0.36f, 1, 0.31f), new(0.49f, 1, 0.83f), Hero, Arrow);

        for (var i = 0; i < 30; i++)
            Engine.Step(1 / 30f);

        Assert.Equal(foe.entityData.MaxHP, foe.entityData.CurrentHP);
    }

    /// <summary>
    /// Times are in milliseconds: a fly time of 2000 at speed 8 gives a range of 16 units. The
    /// interval of -1 allows one hit per foe.
    /// </summary>
    private static BulletGameData Data(BulletBallistic kind, float argument = 0, float speed = 8, int aliveTime = 0)
    {
        var data = new BulletGameData();
        data.Init(new MonsterWeaponTableData
        {
            BulletBallistic = kind, BulletBallisticArgs = [argument], BulletSpeed = speed, BulletFlyTime = 2000, BulletAliveTime = aliveTime, TriggerInterval = -1,
            BulletRotateSpeed = Vector3.Zero,
        });
        return data;
    }

    /// <summary>
    /// Sets the place before the target, so that the direction can be taken from the real start. A
    /// target to follow is assigned by the caller afterwards.
    /// </summary>
    private BulletBase Shoot(BulletGameData data, Vector3 from, Vector3 to, EntityBase? by = null, int kind = Seed)
    {
        var bullet = BulletManager.GetBullet(by ?? shooter, data.ballistic == BulletBallistic.PolyLine ? Spark : kind, 0, true, Vector3.Zero, 0, data)!;
        bullet.Transform.Position = from;
        bullet.SetTargetPosition(to, 0, 0);
        return bullet;
    }

    /// <summary>
    /// At speed 75 the beam gains 1.25 units in a frame of 1/60 second. The shooter is moved away
    /// so that it is neither struck nor leapt to.
    /// </summary>
    private void ShootBeam()
    {
        shooter.SetPosition(new(-6, 0, -6));
        Hero.SetPosition(Vector3.Zero);
        Shoot(Data(BulletBallistic.PolyLine, speed: 75), new(0, 1, 0), new(8, 1, 0), Hero);
        Run(0.5f);
    }

    /// <summary>
    /// Equal minimum and maximum leave nothing to chance.
    /// </summary>
    private void AllowRebounds(int count)
    {
        shooter.entityData.ApplyAttributes("ReboundWall", 1);
        shooter.entityData.ApplyAttributes("ReboundWallMin", count);
        shooter.entityData.ApplyAttributes("ReboundWallMax", count);
    }

    /// <summary>
    /// The size is the full extent, so the faces lie half of it from the center. The object is
    /// returned for callers that need another tag or layer.
    /// </summary>
    private static SceneObject Block(Vector3 center, Vector3 size)
    {
        var block = new SceneObject("wall") { Layer = Layer.Wall };
        block.Transform.Position = center;
        block.AddComponent<BoxCollider>().Size = size;
        return block;
    }

    /// <summary>
    /// Points come as text because attributes take only constants. The invariant culture keeps
    /// "3.7" readable where a comma is the decimal sign. For directions of length 1, the tolerance
    /// of 0.15 is about 9 degrees.
    /// </summary>
    private static void AssertNear(string expected, Vector3 actual)
    {
        var parts = expected.Split(' ').Select(part => float.Parse(part, System.Globalization.CultureInfo.InvariantCulture)).ToArray();
        Assert.True(Vector3.Distance(new(parts[0], parts[1], parts[2]), actual) < 0.15f, $"{actual} instead of {expected}");
    }
}
