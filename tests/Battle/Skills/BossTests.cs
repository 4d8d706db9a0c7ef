/*
 * Puts single bosses before the hero and lets the battle run until their skills, helpers, shots
 * and effects can be judged. The tests subscribe to static or per-boss events to count what
 * happens, and give the hero huge health so that he outlasts the fight. Time passes only in Run
 * and RunUntil, so whatever is asserted right after an event is seen in that same moment.
 */
using GameFramework;

namespace Zelk.Battle.Tests.Skills;

/// <summary>Bosses against a hero who stands and shoots.</summary>
public sealed class BossTests : BattleTest
{
    /// <summary>
    /// The text lists the positions of the skills that must be used, and the last number is the
    /// unit that must be called during the fight, with 0 where none is looked for.
    /// </summary>
    [Theory]
    [InlineData(5001, "0 1 2", 3002)]
    [InlineData(5002, "0 1 2", 0)]
    [InlineData(5003, "0 1", 0)]
    [InlineData(5004, "0 1", 0)]
    [InlineData(5005, "0 1 2", 3011)]
    [InlineData(5006, "0 1", 3011)]
    [InlineData(5007, "0 1 2", 3018)]
    [InlineData(5008, "0 1", 3018)]
    [InlineData(5009, "0 1 2", 0)]
    [InlineData(5010, "0 1", 0)]
    [InlineData(5011, "0 1 2", 0)]
    [InlineData(5012, "0 1", 0)]
    [InlineData(5013, "0 1 2", 3032)]
    [InlineData(5014, "0 1", 0)]
    public void A_boss_uses_all_its_skills_before_it_falls(int unit, string skills, int called)
    {
        Hero.entityData.ApplyAttributes("HPMax", 1_000_000);
        var boss = Monster(unit, 0, 3);
        var (used, seen) = (new SortedSet<int>(), false);
        // The sorted set drops repeats and fixes the order, so skills used as 2, 0, 1, 0 read "0 1
        // 2".
        boss.attackCtrl.Event_OnPerformSkill += position => used.Add(position);
        // Subscribed after the boss was made, so its own arrival is not taken for a call.
        EntityManager.Event_OnAddMonster += added => seen |= added.unitID == called;

        // From half of a minute on the hero strikes back, a tenth of the boss's health at a time.
        Run(30);
        for (var blow = 0; blow < 10; blow++)
        {
            // The extra point makes up for what the division drops: with 1005 health a blow is
            // 101, and ten of them take 1010. The eight seconds after each blow give the boss time
            // to act at every level of health.
            boss.ChangeHP(Hero, -boss.entityData.MaxHP / 10 - 1);
            Run(8);
        }

        Assert.Equal(skills, string.Join(' ', used));
        Assert.Equal(called != 0, seen);
        Assert.Contains(unit, Rules.Dead);
        Assert.DoesNotContain(boss, EntityManager.MonsterList);
        // Faults that mention HPSlider or MoveJoy are left out. Comparing text instead of a count
        // makes a failure print the first ten different faults.
        Assert.Equal("", string.Join('\n', Faults.Where(static fault => !fault.Contains("HPSlider") && !fault.Contains("MoveJoy")).Distinct().Take(10)));
    }

    [Theory]
    [InlineData(5201, false)]
    // It calls new ones beside those whom it raises.
    [InlineData(5101, true)]
    public void Eight_called_foes_stand_beside_a_boss_at_most(int unit, bool guardsFall)
    {
        Hero.entityData.ApplyAttributes("HPMax", 100_000_000);
        Monster(unit, 0, 3);
        var most = 0;
        // Counted at each arrival, so a peak is caught even if some of them fall before the round
        // ends.
        EntityManager.Event_OnAddMonster += _ => most = Math.Max(most, EntityManager.GetCalledCount());

        for (var round = 0; round < 6; round++)
        {
            // The hero is kept from shooting all the time, or he would thin out the called ones
            // and the limit might never be reached.
            Run(25, static () => Hero.attackCtrl.Disabled = true);
            // Copied to an array first, because foes that fall leave MonsterList while the loop
            // goes on.
            foreach (var guard in EntityManager.MonsterList.Where(foe => guardsFall && foe.IsSummoned).ToArray())
                guard.ChangeHP(Hero, -1_000_000);
        }

        // Exactly eight: the limit must be reached as well as kept.
        Assert.Equal(8, most);
    }

    [Theory]
    // High up in the sky, in the middle of a volley, and with a turret beside it.
    [InlineData(5007, EntityLogicStackState.InSky)]
    [InlineData(5005, EntityLogicStackState.Normal)]
    [InlineData(5012, EntityLogicStackState.Normal)]
    public void A_boss_that_has_fallen_shoots_no_more(int unit, EntityLogicStackState where)
    {
        Hero.entityData.ApplyAttributes("HPMax", 1_000_000);
        var (boss, shots) = (Monster(unit, 0, 3), 0);
        // Counts the bullets of this boss alone. The count is set back to 0 after the fatal blow,
        // so later checks see only what was fired after it.
        BulletManager.Event_OnBulletSpawn += (shooter, _) => shots += shooter == boss ? 1 : 0;
        Assert.True(RunUntil(() => shots > 0 && boss.logicStackState == where, 40));

        boss.ChangeHP(null, -1_000_000);
        shots = 0;
        Run(1);

        // The height matters for the boss that is hit in the sky: within a second its body has to
        // be on the ground.
        Assert.Equal((0, 0), (shots, boss.Position.Y));
        Run(5);
        Assert.Equal(0, shots);
        Assert.Empty(Objects.All<EarlyWarning>.Running);
    }

    [Fact]
    public void A_boss_that_falls_as_it_comes_keeps_nobody_waiting()
    {
        var boss = Monster(5001, 0, 3);
        Run(0.1f);
        // The hero may not attack while the boss arrives. Without this check the last line would
        // pass even if he had never been held back.
        Assert.True(Hero.attackCtrl.Disabled);

        boss.ChangeHP(Hero, -1_000_000);
        Run(5);

        Assert.False(Hero.attackCtrl.Disabled);
    }

    [Fact]
    public void What_a_fight_has_added_to_the_blows_of_bosses_ends_with_it()
    {
        Hero.entityData.ApplyAttributes("HPMax", 1_000_000);
        var boss = Monster(5201, 0, 3);
        Run(45, static () => Hero.attackCtrl.Disabled = true);
        Assert.Equal(-0.2f, Hero.entityData.attribute.HitFromBoss.Value);

        boss.ChangeHP(Hero, -1_000_000);
        Run(5);

        Assert.Equal(0, Hero.entityData.attribute.HitFromBoss.Value);
    }

    [Fact]
    public void A_second_skill_shows_its_aura_only_while_it_dashes()
    {
        const int Leap = 8002;
        const int RollingCharge = 8003;
        Hero.entityData.ApplyAttributes("HPMax", 1_000_000);
        var (beast, dashes) = (Monster(3004, 0, 3), 0);
        // The beast's own skills make way for two known ones, and its AI is initialised again
        // afterwards, once the new skills are in place.
        beast.UnInstallAllSkills();
        beast.AddCombatSkill(Leap, 1);
        beast.AddCombatSkill(RollingCharge, 2);
        beast.monsterAI.Init(beast);
        beast.attackCtrl.Event_OnPerformSkill += _ => dashes++;
        beast.monsterAI.PerformSkill(1);

        Assert.True(RunUntil(HasAura, 3));
        Assert.True(RunUntil(() => dashes == 2, 3));
        // No frame runs between the second skill's start and this check, so the aura must be gone
        // at its start and come back later, as the next line demands.
        Assert.False(HasAura());
        Assert.True(RunUntil(HasAura, 3));

        bool HasAura() => beast.SceneObject.FindInTree("SkillEffect_4017") != null;
    }

    [Fact]
    public void A_boss_that_digs_comes_up_although_the_hero_stands_where_it_wants_to()
    {
        Hero.entityData.ApplyAttributes("HPMax", 1_000_000);
        var boss = Monster(5004, 0, 3);
        // It was on its way elsewhere.
        boss.Event_OnEnterUnderGround += () => Simulator.Instance.setAgentVelocity(boss.rvoAgentID, new(0, 5));

        // First it has to go down within 30 seconds, then to leave the ground within 6, though the
        // hero never moves out of its way.
        Assert.True(RunUntil(() => boss.logicStackState == EntityLogicStackState.UnderGround, 30));
        Assert.True(RunUntil(() => boss.logicStackState != EntityLogicStackState.UnderGround, 6));
    }
}
