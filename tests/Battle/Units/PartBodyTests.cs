/*
 * Tests the bodies a hero sets beside itself: how many may stand at once, and how long a body
 * without clips waits between skills. Bodies live for the seconds given at their creation, so time
 * alone makes room for new ones.
 */
using System.Numerics;
using Common.Util;

namespace Zelk.Battle.Tests.Units;

public sealed class PartBodyTests : BattleTest
{
    [Theory]
    [InlineData(1801, 10)]
    [InlineData(1802, 8)]
    [InlineData(1803, 8)]
    [InlineData(1804, 8)]
    [InlineData(1805, 8)]
    [InlineData(1806, 8)]
    [InlineData(1807, 8)]
    public void A_unit_sets_so_many_beside_itself_and_more_when_they_have_gone(int kind, int most)
    {
        for (var i = 0; i < most; i++)
            Assert.Equal(new Vector3(i - 4, 0, 2), Hero.CreatePartBody(kind, new(i - 4, 0, 2), 1)!.Position);
        Assert.Null(Hero.CreatePartBody(kind, Vector3.Zero, 1));

        // A little longer than the one second the bodies live, so their places are free again.
        Run(1.1f);

        Assert.NotNull(Hero.CreatePartBody(kind, Vector3.Zero, 1));
        Assert.Empty(Faults);
    }

    [Fact]
    public void A_figure_without_clips_takes_a_second_before_its_second_skill()
    {
        var (body, seconds) = (Hero.CreatePartBody(1801, Vector3.Zero, 10)!, new List<float>());
        foreach (var place in (int[])[1, 2])
            body.AddCombatSkill(5001, place);
        var begun = Updater.AliveTime;
        body.Event_OnPerformSkillFinish += _ => seconds.Add(Updater.AliveTime - begun);

        foreach (var place in (int[])[0, 1])
        {
            // The handler reads this same variable, so each time counts from the start of its own
            // skill. The 1.5 seconds after it leave room for the wait of one second.
            begun = Updater.AliveTime;
            body.attackCtrl.PerformSkill(place);
            Run(1.5f);
        }

        Assert.Equal(2, seconds.Count);
        Assert.InRange(seconds[0], 0, 0.1f);
        Assert.InRange(seconds[1], 1, 1.1f);
    }
}
