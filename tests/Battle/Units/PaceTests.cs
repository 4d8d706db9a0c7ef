/*
 * Checks that speed changes take effect in full, measured by the way covered and not by the
 * attribute. Each theory measures a bare stretch, applies the change, measures again and compares
 * the two, so the unit's own speed doesn't matter.
 */
using System.Numerics;
using GameFramework;

namespace Zelk.Battle.Tests.Units;

public sealed class PaceTests : BattleTest
{
    [Theory]
    [InlineData(300)]
    [InlineData(1500)]
    [InlineData(-3300)]
    public void A_hero_runs_as_much_faster_or_slower_as_it_says(int percent)
    {
        var bare = Way();
        Hero.entityData.ApplyAttributes(AttributeName.MoveSpeedPercent, percent);
        // For example, 300 must give 1.03 times the way, and -3300 must give 0.67 times.
        Assert.Equal(1 + percent / 10_000f, Way() / bare, 0.01f);

        static float Way()
        {
            Hero.SetPosition(new(-6, 0, 0));
            Run(2, static () => Hero.moveCtrl.Moving(Vector3.UnitX));
            return Hero.Position.X + 6;
        }
    }

    [Theory]
    [InlineData(-1500)]
    [InlineData(-6300)]
    public void A_slowed_foe_still_comes_nearer(int percent)
    {
        Hero.SetPosition(new(0, 0, -7));
        var foe = Monster(3001, 0, 6);
        // The foe is roused and gets a second to set off, so that the bare stretch is measured at
        // a run.
        foe.monsterAI.BeHitted();
        Run(1);
        var bare = Way();
        foe.entityData.ApplyAttributes(AttributeName.MoveSpeedPercent, percent);
        Assert.Equal(1 + percent / 10_000f, Way() / bare, 0.05f);

        float Way()
        {
            var before = Distance(foe, Hero);
            Run(1);
            return before - Distance(foe, Hero);
        }
    }

    [Fact]
    public void What_a_speed_has_behind_its_point_counts() => Assert.Equal(5.5f, new EntityAttributeData(1008).Pace);
}
