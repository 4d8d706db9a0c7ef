/*
 * Lets the hero and an archer fight for the same game time at two frame rates and compares their
 * numbers of attacks. Both have health enough to last.
 */
namespace Zelk.Battle.Tests.Brains;

public sealed class FrameRateTests : BattleTest
{
    private const int Seconds = 30;

    [Fact]
    public void Thirty_frames_a_second_fire_as_many_shots_as_sixty()
    {
        var (fast, slow) = (CountShots(60), CountShots(30));

        // The last one may be on its way.
        Assert.InRange(slow.Hero - fast.Hero, -1, 1);
        Assert.InRange(slow.Archer - fast.Archer, -1, 1);
    }

    private static (int Hero, int Archer) CountShots(int framesASecond)
    {
        const int Archer = 3003;
        var foe = Monster(Archer, 0, 4);
        foe.entityData.ApplyAttributes("HPMax", 1_000_000);
        Hero.entityData.ApplyAttributes("HPMax", 1_000_000);
        Hero.SetPosition(new(0, 0, -4));
        Hero.attackCtrl.Disabled = false;
        var (own, its) = (0, 0);
        Hero.Event_OnAttack += CountOwn;
        foe.Event_OnAttack += () => its++;
        for (var i = 0; i < Seconds * framesASecond; i++)
            Engine.Step(1f / framesASecond);
        // The hero serves both counts, so its handler is removed; the foe's handler goes with the
        // foe. The second count then begins without the first archer.
        Hero.Event_OnAttack -= CountOwn;
        foe.DeInit();
        Run(1);
        return (own, its);

        void CountOwn() => own++;
    }
}
