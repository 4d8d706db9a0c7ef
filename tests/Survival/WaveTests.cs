/*
 * Checks the timetable of a run with two small tables of its own: crowds at 5 and 20 seconds,
 * bosses at 14 and 30. Game time stands still while a boss is there, so later groups wait for its
 * fall. The first test plays this twice to show that nothing is left over, and the second gives
 * the boss a monster that doesn't exist.
 */
namespace Zelk.Survival.Tests;

/// <summary>Groups and waves come in their time, and a boss stops them until it has fallen, in every run anew.</summary>
public sealed class WaveTests : RunTest
{
    public WaveTests()
    {
        Table("MowWaveGroupTableData", """
            [{"ID":1,"ChapterId":1000,"EventType":1,"Time":5,"WaveList":[1]},{"ID":2,"ChapterId":1000,"EventType":3,"Time":14,"WaveList":[2]},
            {"ID":3,"ChapterId":1000,"EventType":1,"Time":20,"WaveList":[1]},{"ID":4,"ChapterId":1000,"EventType":3,"Time":30,"WaveList":[2]}]
            """);
        Table("MowWaveTableData", """
            [{"ID":1,"MonsterId":101,"DelayTime":1,"IntervalTime":2,"Number":3,"MaxHPScale":1,"MoveSpeedScale":0,"DamageScale":0},
            {"ID":2,"MonsterId":301,"IntervalTime":1,"Number":1,"MaxHPScale":1,"MoveSpeedScale":0,"DamageScale":0}]
            """);
        // The base constructor has put the game's own tables in place, so these are set after it
        // and everything is unloaded once more.
        TableDataSystem.UnloadAllTableData();
    }

    [Fact]
    public void A_boss_holds_the_run_until_it_falls_in_the_second_run_as_in_the_first()
    {
        for (var run = 0; run < 2; run++)
        {
            Begin();
            Hero.AbilityNode.DestroyChildren();
            Assert.Equal(2, MowInGameModel.BossCount);

            // One after the delay and each interval: at 8, 10 and 12 seconds.
            Assert.Equal([0, 1, 2, 3], ((float[])[7.8f, 0.4f, 2, 2]).Select(static seconds =>
            {
                Run(seconds);
                return All<MowEnemy>.Running.Count;
            }));

            Run(3);
            // At 15.2 seconds the boss's group has begun: the crowd is gone, but the boss isn't
            // out yet.
            Assert.Empty(All<MowEnemy>.Running);
            var time = Data.GameTime.Value;
            Run(20);
            // Twenty seconds pass without moving game time, and so the group due at 20 hasn't
            // come.
            Assert.Equal(time, Data.GameTime.Value);
            var boss = Assert.IsType<MowEnemyBoss>(Assert.Single(All<MowEnemy>.Running));
            Assert.Equal(1f, MowInGameModel.GetBossHPPercent());

            boss.Hurt(1_000_000, 0, false);
            Assert.Equal((1, false, 0), (MowInGameModel.BossCount, MowInGameModel.IsHaveBoss, MowInGameModel.BossID));
            // All but the last leave something.
            Assert.Single(All<MowWheelSkill>.Running);
            // Time runs again. The next crowd arrives at 23, 25 and 27 seconds of game time.
            Run(12);
            Assert.Equal(3, All<MowEnemy>.Running.Count);

            Run(10);
            Assert.Single(All<MowEnemy>.Running).Hurt(1_000_000, 0, false);
            Assert.Equal(0, MowInGameModel.BossCount);
            // Two in the second run as well, so the count starts anew each time.
            Assert.Equal(2, Data.KillBossCount.Value);
            MowManager.Instance.EndMowGame();
            Engine.StepFrames(2);
        }
    }

    [Fact]
    public void A_boss_that_cannot_come_does_not_stop_the_run_for_ever()
    {
        Table("MowWaveTableData", """[{"ID":2,"MonsterId":999,"IntervalTime":1,"Number":1}]""");
        TableDataSystem.UnloadAllTableData();
        Begin();
        Run(18);
        Assert.False(MowInGameModel.IsHaveBoss);
        // The boss that failed to come is taken off the count, or the run would wait for it.
        Assert.Equal(1, MowInGameModel.BossCount);
    }
}
