using GameFramework;

namespace Zelk.Battle.Tests.Skills;

/// <summary>Bosses against a hero who stands and shoots.</summary>
public sealed class BossTests : BattleTest
{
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
        boss.attackCtrl.Event_OnPerformSkill += position => used.Add(position);
        EntityManager.Event_OnAddMonster += added => seen |= added.unitID == called;

        // From half of a minute on the hero strikes back, a tenth of the boss's health at a time.
        Run(30);
        for (var blow = 0; blow < 10; blow++)
        {
            boss.ChangeHP(Hero, -boss.entityData.MaxHP / 10 - 1);
            Run(8);
        }

        Assert.Equal(skills, string.Join(' ', used));
        Assert.Equal(called != 0, seen);
        Assert.Contains(unit, Rules.Dead);
        Assert.DoesNotContain(boss, EntityManager.MonsterList);
        Assert.Equal("", string.Join('\n', Faults.Where(static fault => !fault.Contains("HPSlider") && !fault.Contains("MoveJoy")).Distinct().Take(10)));
    }

    [Fact]
    public void A_boss_that_digs_comes_up_although_the_hero_stands_where_it_wants_to()
    {
        Hero.entityData.ApplyAttributes("HPMax", 1_000_000);
        var boss = Monster(5004, 0, 3);
        // It was on its way elsewhere.
        boss.Event_OnEnterUnderGround += () => Simulator.Instance.setAgentVelocity(boss.rvoAgentID, new(0, 5));

        Assert.True(RunUntil(() => boss.logicStackState == EntityLogicStackState.UnderGround, 30));
        Assert.True(RunUntil(() => boss.logicStackState != EntityLogicStackState.UnderGround, 6));
    }
}
