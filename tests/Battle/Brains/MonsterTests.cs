/*
 * Places monsters by x and z around the hero, steps the battle and checks how they wake, aim, fall
 * apart, die and find their way, and whom the hero picks as target. Hits sent through GameLogic or
 * ChangeHP stand in for fighting where a test needs a certain blow. Run lets a fixed time pass,
 * while RunUntil waits for a condition up to a limit in seconds. Large HPMax values keep fighters
 * alive where a death would spoil the check.
 */
using GameFramework;

namespace Zelk.Battle.Tests.Brains;

public sealed class MonsterTests : BattleTest
{
    private const int Mossling = 3001;
    private const int Thornbud = 3002;
    private const int Archer = 3010;
    private const int Captain = 4004;
    private const int ElderMossling = 4001;

    [Fact]
    public void What_has_taken_root_does_not_run_after_a_hero_beyond_its_reach()
    {
        // 14 lie between the two here, and 6 after the hero's second move, which is near enough
        // for an attack.
        Hero.SetPosition(new(0, 0, -6));
        var rooted = Monster(Thornbud, 0, 8);

        Assert.False(RunUntil(() => rooted.animatorCtrl.IsAnimationPlaying(AnimationName.Run), 5));

        Hero.SetPosition(new(0, 0, 2));
        Assert.True(RunUntil(() => rooted.monsterAI.AIState == EntityAIState.Attack, 5));
    }

    [Fact]
    public void One_hit_wakes_the_room_and_all_come_to_bite()
    {
        Hero.entityData.ApplyAttributes("HPMax", 100000);
        Hero.SetPosition(new(0, 0, -6));
        EntityMonsterBase[] sleepers = [Monster(Mossling, -6, 6), Monster(Mossling, 6, 6)];
        Run(0.2f);
        // Without this check the test would also pass for monsters that were awake from the start.
        Assert.All(sleepers, static monster => Assert.Equal(EntityAIState.BeforeHit, monster.monsterAI.AIState));

        // One point of damage to the first is enough; the second wakes without being touched.
        GameLogic.SendHit_Skill(sleepers[0], -1);
        Assert.All(sleepers, static monster => Assert.Equal(EntityAIState.MainLoop, monster.monsterAI.AIState));

        var before = Hero.entityData.CurrentHP;
        Assert.True(RunUntil(() => sleepers.All(static monster => Distance(monster, Hero) < 1.6f) && Hero.entityData.CurrentHP < before, 12));
    }

    [Fact]
    public void A_burst_flies_where_it_was_aimed_though_the_next_one_is_aimed_already()
    {
        Hero.SetPosition(new(0, 0, -4));
        var (captain, archer) = (Monster(Captain, -3, 3), Monster(Archer, 3, 3));
        var shots = new List<(EntityBase Shooter, float Angle)>();
        BulletManager.Event_OnBulletSpawn += (shooter, bullet) => shots.Add((shooter, bullet.bulletAngle));
        captain.attackCtrl.UpdateTargetPosition();
        archer.attackCtrl.UpdateTargetPosition();
        var weapon = (MonsterWeapon)captain.currentWeapon!;
        // Copied, so that the later aim can't change the expected angles.
        var expected = weapon.GetEarlyWarningData().angles.ToArray();
        weapon.Attack();

        // The next attack is aimed elsewhere, and another monster takes an aim too, before the last arrow has left.
        Hero.SetPosition(new(7, 0, 3));
        captain.attackCtrl.UpdateTargetPosition();
        weapon.GetEarlyWarningData();
        ((MonsterWeapon)archer.currentWeapon!).GetEarlyWarningData();
        // Gives the arrows of the first burst time to leave before the second attack starts.
        Run(0.6f);
        weapon.Attack();
        Run(0.6f);

        // The archer's shots are left out, and the captain's first three must match the first aim.
        // Its second burst follows the new aim and is just counted below.
        Assert.Equal(expected, shots.Where(shot => shot.Shooter == captain).Take(3).Select(static shot => shot.Angle));
        Assert.Equal(6, shots.Count(shot => shot.Shooter == captain));
        Assert.DoesNotContain(Faults, static fault => fault.Contains("Exception"));
    }

    [Fact]
    public void An_elder_falls_apart_into_monsters_that_fight_on()
    {
        var elder = Monster(ElderMossling, 0, 3);
        Run(0.1f);

        GameLogic.SendHit_Skill(elder, -1000000);
        // The second blow meets an elder that has its death blow already; it must not add another
        // death or three more pieces.
        GameLogic.SendHit_Skill(elder, -1000000);
        Run(1);

        Assert.Equal([ElderMossling], Rules.Dead);
        // The three pieces alone are alive, the elder no longer counts. A divideCount of 0 leaves
        // them nothing to split into.
        Assert.Equal(3, EntityManager.GetAliveEntityCount());
        Assert.All(EntityManager.MonsterList, static piece => Assert.Equal((Mossling, true, 0), (piece.unitID, piece.IsDivide, piece.divideCount)));
        // The hero stands before it, and sees them coming.
        Assert.All(EntityManager.MonsterList, static piece => Assert.True(piece.Position.Z > 3));

        // They don't fall apart once more, and leave nothing behind.
        foreach (var piece in EntityManager.MonsterList.ToArray())
            GameLogic.SendHit_Skill(piece, -1000000);
        Run(2);
        Assert.Empty(EntityManager.MonsterList);
    }

    [Fact]
    public void A_foe_counts_once_as_soon_as_it_has_fallen_and_never_when_it_is_left()
    {
        var (captain, elder) = (Monster(Captain, -3, 3), Monster(ElderMossling, 3, 3));
        // Stays alive until the room is left, and must be missing from the kills.
        Monster(Mossling, 0, 5);

        captain.ChangeHP(Hero, -1_000_000);
        elder.ChangeHP(Hero, -1_000_000);
        // Read with no time passed since the blows, so the count can't wait for the end of the
        // falling.
        Assert.Equal(2, EntityManager.killNumber);

        Run(3);
        EntityManager.LeaveRoom();
        // Three seconds and leaving the room add nothing: neither the elder nor the captain is
        // counted again, and the elder's pieces don't appear.
        Assert.Equal([(Captain, 1), (ElderMossling, 1)], EntityManager.killMonsterDic.Values.Select(static kills => (kills.MonsterId, kills.MonsterCount)));
    }

    [Fact]
    public void The_first_shot_after_a_roll_throws_a_monster_back()
    {
        var monster = Monster(Mossling, 0, 0);
        Run(0.1f);
        // The hero shoots towards greater Z from here, so being thrown back shows as a growing Z.
        Hero.SetPosition(new(-2, 0, -4));
        ((HeroMoveController)Hero.moveCtrl).RollStart(System.Numerics.Vector3.UnitX);
        Hero.attackCtrl.Disabled = false;
        monster.entityData.ApplyAttributes("HPMax", 100000);
        var (furthest, hit) = (0f, false);
        monster.Event_OnHitted += (_, _) => hit = true;

        Assert.True(RunUntil(() => hit, 3));
        var before = monster.Position.Z;
        // Keeps the peak, not the final place, because the monster may already be walking back
        // when the time is up.
        Run(0.2f, () => furthest = MathF.Max(furthest, monster.Position.Z - before));

        Assert.True(furthest > 0.1f, $"{furthest}");
        Assert.True(RunUntil(() => monster.logicStackState == EntityLogicStackState.Normal, 1));
    }

    [Fact]
    public void Monsters_turn_to_the_hero_again_after_its_revival()
    {
        Hero.SetPosition(new(0, 0, -4));
        var archer = Monster(Archer, 0, 3);
        Run(0.5f);
        GameLogic.SendHit_Skill(Hero, -1000000);
        Assert.True(Hero.ShouldDie());

        // Time for the revival, which must bring back full health.
        Run(2);
        Assert.Equal(Hero.entityData.MaxHP, Hero.entityData.CurrentHP);
        // It can't be hurt at first.
        Run(3);
        Hero.attackCtrl.Disabled = false;
        // Taken after the hero can be hurt again, so that a later loss proves a shot that counts.
        var (hero, monster) = (Hero.entityData.CurrentHP, archer.entityData.CurrentHP);

        Assert.True(RunUntil(() => archer.entityData.CurrentHP < monster, 4), "the hero shoots");
        // Raised after the check above, which compares with the health noted earlier; from here on
        // the archer must live long enough to shoot.
        archer.entityData.ApplyAttributes("HPMax", 100000);
        Assert.True(RunUntil(() => Hero.entityData.CurrentHP < hero, 6), "the archer shoots");
    }

    [Fact]
    public void The_hero_aims_at_whom_a_shot_can_reach()
    {
        Hero.SetPosition(new(0, 0, -4));
        var hidden = Monster(Mossling, 0, 0);
        var open = Monster(Mossling, 7, -1);
        Run(0.1f);
        // At a distance of 4 the first monster is nearer than the other, which is about 7.6 away,
        // and nothing stands between yet.
        Assert.Equal(hidden, EntityManager.FindTargetInCamera());

        // The rock goes to the cell halfway between the hero and the nearer monster, so the choice
        // must move to the farther one.
        var rock = MapCreator.GetRoomXY(0, -2);
        MapCreator.LoadEntity(1001, rock.x, rock.y);
        Run(0.1f);
        Assert.Equal(open, EntityManager.FindTargetInCamera());
    }

    [Fact]
    public void Who_finds_the_gap_taken_goes_round_and_nobody_shoots_at_a_rock()
    {
        Hero.entityData.ApplyAttributes("HPMax", 100000);
        Hero.SetPosition(new(0, 0, -4));
        var wall = MapCreator.GetRoomXY(0, 0);
        // Leaves out 0: the row of rocks has its one gap where the rooted monster is put, so the
        // way leads round the ends.
        foreach (var x in (int[])[-3, -2, -1, 1, 2, 3])
            MapCreator.LoadEntity(1001, wall.x + x, wall.y);
        Monster(Thornbud, 0, 0);
        var (mossling, archer) = (Monster(Mossling, 0, 3), Monster(Archer, 2, 3));
        var (shots, wasted) = (0, 0);
        // Asks at the moment of each attack whether the archer can reach the hero, since both
        // answers may change as it walks.
        archer.Event_OnAttack += () => (shots, wasted) = (shots + 1, wasted + (GameLogic.CanReach(archer, Hero) ? 0 : 1));
        mossling.monsterAI.BeHitted();

        Assert.True(RunUntil(() => Distance(mossling, Hero) < 1.2f, 12));
        Run(12);
        // More than one shot is required, or an archer that never shoots would pass.
        Assert.True(shots > 1 && wasted == 0, $"{wasted} of {shots} shots");
    }
}
