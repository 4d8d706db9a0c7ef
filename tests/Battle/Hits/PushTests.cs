/*
 * Checks when a hit moves the one it strikes and when it must not. Each test places the hero and
 * one monster, lets the fight run until an event reports a hit, a blow or a leap, and then
 * compares positions or counts. A test that needs the hero to shoot sets Disabled on his
 * attackCtrl to false.
 */
using System.Numerics;
using GameFramework;

namespace Zelk.Battle.Tests.Hits;

public sealed class PushTests : BattleTest
{
    private const int Mossling = 3001;

    // An arrow's own.
    private const float Push = 0.2f;

    [Theory]
    [InlineData(false, Push)]
    [InlineData(true, 2 * Push)]
    public void A_shot_pushes_a_foe_and_after_a_roll_twice_as_far(bool rolls, float expected)
    {
        var (foe, isHit) = (Monster(Mossling, 0, 1), false);
        foe.entityData.ApplyAttributes("HPMax", 1000);
        // Without its AI the foe does not walk, so the distance measured below comes from the push
        // alone.
        foe.monsterAI.DeInit();
        foe.Event_OnHitted += (_, _) => isHit = true;
        Hero.SetPosition(new(0, 0, -5));
        // The roll leads away from the foe and has to start before the shot it is meant to
        // strengthen.
        if (rolls) ((HeroMoveController)Hero.moveCtrl).RollStart(-Vector3.UnitZ);
        var from = foe.Position;
        Hero.attackCtrl.Disabled = false;

        Assert.True(RunUntil(() => isHit, 3));
        // The hit is reported before the push has played out, so it gets a moment to finish. The
        // tolerance of 0.03 still keeps 0.2 and 0.4 well apart.
        Run(0.1f);

        Assert.Equal(expected, Vector3.Distance(from, foe.Position), 0.03f);
    }

    [Fact]
    public void No_shot_throws_a_foe_out_of_its_blow()
    {
        Hero.entityData.ApplyAttributes("HPMax", 100_000);
        Hero.SetPosition(new(0, 0, -1));
        var (foe, blows, landed) = (Monster(Mossling, 0, 0), 0, 0);
        foe.entityData.ApplyAttributes("HPMax", 100_000);
        foe.Event_OnAttack += () => blows++;
        Hero.Event_OnHitted += (_, _) => landed++;
        Hero.attackCtrl.Disabled = false;

        Run(10);

        Assert.InRange(blows, 4, 6);
        // Event_OnAttack counts blows begun and Event_OnHitted those that arrived. A shot that
        // broke off a blow would leave landed behind.
        Assert.Equal(blows, landed);
    }

    [Fact]
    public void No_shot_throws_a_leap_off_its_mark()
    {
        const int DuneHopper = 3009;
        Hero.SetPosition(Vector3.Zero);
        var (foe, leaps) = (Monster(DuneHopper, 0, 4), false);
        foe.attackCtrl.Event_OnPerformSkill += _ => leaps = true;
        Assert.True(RunUntil(() => leaps, 10));
        var place = foe.Position;

        // The hit is given directly at the start of the leap, so the test does not hang on when an
        // arrow would arrive. Even a small shift would fail the exact comparison.
        foe.SetHitted(new HittedData());
        Run(0.1f);

        Assert.Equal(place, foe.Position);
    }

    [Fact]
    public void An_ordinary_foes_shot_does_not_push_the_hero()
    {
        const int Archer = 3003;
        Hero.SetPosition(new(0, 0, -2));
        Monster(Archer, 0, 2);
        var (place, isHit) = (Hero.Position, false);
        Hero.Event_OnHitted += (_, _) => isHit = true;

        Assert.True(RunUntil(() => isHit, 8));
        // Leaves time for a push to show; the hero must stand exactly where he was.
        Run(0.2f);

        Assert.Equal(place, Hero.Position);
    }
}
