/*
 * Puts buffs on a monster or the hero and checks what they do to health, pace, movement and
 * animation, and that the effect ends. The constructor places one sturdy monster, which the tests
 * use as target, bearer or bystander. Ring tests add a buff to a bearer and compare those nearby
 * before and after 1.6 seconds. There, dizziness keeps monsters from striking by themselves, so
 * that a loss of health comes from the ring.
 */
using System.Numerics;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Battle.Tests.Buffs;

public sealed class BuffTests : BattleTest
{
    private const int Chilled = 2001;
    private const int Burning = 2002;
    private const int Stunned = 2005;
    private const int Rooted = 2006;
    private const int RingOfIce = 1009;
    private const int RingOfFire = 1011;
    private const int RingOfSpores = 1013;
    private const int RingOfSparks = 1039;

    /// <summary>
    /// xUnit builds the class anew for each test, so no buff is carried over from one to the next.
    /// </summary>
    private readonly EntityMonsterBase target;

    public BuffTests()
    {
        target = Monster(3001, 0, 4);
        target.entityData.ApplyAttributes("HPMax", 100000);
        Run(0.1f);
    }

    [Fact]
    public void Fire_burns_again_and_again_until_it_is_out()
    {
        var before = target.entityData.CurrentHP;
        // 18 % of the attack, rounded up: an attack of 101 gives 18.18 and so burns 19.
        var tick = (long)MathF.Ceiling(Hero.entityData.GetUncorrectedAttackValue() * 0.18f);

        target.AddBuff(Burning, Hero, 1);
        Run(1.1f);
        // Two burns fall within 1.1 seconds. By 4.1 seconds it may be three or four, as the last
        // one lies near the end of the buff.
        Assert.Equal(before - tick * 2, target.entityData.CurrentHP);
        Assert.True(target.entityData.HasBuffElement(Element.Fire));

        Run(3);
        Assert.InRange(target.entityData.CurrentHP, before - tick * 4, before - tick * 3);
        Assert.False(target.entityData.HasBuffElement(Element.Fire));
    }

    [Fact]
    public void Cold_slows_once_however_often_it_strikes()
    {
        var before = target.entityData.attribute.MoveSpeed;
        target.AddBuff(Chilled, Hero, 1);
        target.AddBuff(Chilled, Hero, 1);
        // Two buffs take 3300 off once; if they added up, it would be 6600.
        Assert.Equal(before.ValuePercent - 3300, target.entityData.attribute.MoveSpeed.ValuePercent);
        Run(2.2f);
        Assert.Equal(before, target.entityData.attribute.MoveSpeed);
    }

    [Theory]
    [InlineData(Stunned, AnimationName.Dizzy)]
    [InlineData(Rooted, AnimationName.MoveDisable)]
    public void Whoever_is_held_stands_still_and_then_goes_on(int buff, string animation)
    {
        // Wakes the monster first; one that sleeps would stand still without the buff and prove
        // nothing.
        target.monsterAI.BeHitted();
        Run(0.5f);
        target.AddBuff(buff, Hero, 1);
        var place = target.Position;
        Run(0.8f);
        Assert.Equal(place, target.Position);
        Assert.Equal(animation, target.animatorCtrl.CurrentState);

        Run(2);
        Assert.True(Distance(target, Hero) < 9, "it walks again");
        // And can be knocked back again.
        Assert.Equal(EntityLogicStackState.Normal, target.logicStackState);
    }

    [Theory]
    [InlineData(RingOfIce)]
    [InlineData(RingOfFire)]
    [InlineData(RingOfSpores)]
    [InlineData(RingOfSparks)]
    public void A_ring_around_a_foe_strikes_the_hero_and_nobody_else(int ring)
    {
        // The hero is 2.5 from the bearer and the friend about 3, close by as well, so that its
        // full health at the end means something.
        var (bearer, friend) = (Monster(3001, 0, Hero.Position.Z + 2.5f), Monster(3001, 1.6f, Hero.Position.Z));
        // Nothing but the ring shall strike.
        bearer.entityData.AddDizzy();
        friend.entityData.AddDizzy();
        var (health, pace) = (Hero.entityData.CurrentHP, Hero.entityData.attribute.Pace);
        bearer.AddBuff(ring, null, 1);

        // First the ring must do nothing to an invincible hero, neither harm nor slow it; then the
        // same ring must take hold once that ends.
        Hero.entityData.SetInvincible(true);
        Run(1.6f);
        Assert.Equal((health, pace), (Hero.entityData.CurrentHP, Hero.entityData.attribute.Pace));

        Hero.entityData.SetInvincible(false);
        Run(1.6f);
        // Ice slows to 70 % of the pace, while the other rings cost health.
        if (ring == RingOfIce) Assert.Equal(pace * 0.7f, Hero.entityData.attribute.Pace, 0.01f);
        else Assert.True(Hero.entityData.CurrentHP < health);
        Assert.Equal(friend.entityData.MaxHP, friend.entityData.CurrentHP);
    }

    [Fact]
    public void A_ring_strikes_nobody_while_its_bearer_is_in_the_sky()
    {
        var health = Hero.entityData.CurrentHP;
        target.AddBuff(RingOfFire, null, 1);
        target.EnterInSky();
        // Held 20 straight above the hero at each step, so that height alone parts them.
        Run(1.6f, () => target.SetPosition(Hero.Position + Vector3.UnitY * 20));
        Assert.Equal(health, Hero.entityData.CurrentHP);
    }

    [Fact]
    public void A_ring_around_the_hero_strikes_foes_only()
    {
        // Both are noted, because the hero must lose nothing while the monster, 2 away, must lose
        // health.
        var health = (Hero.entityData.CurrentHP, target.entityData.CurrentHP);
        target.entityData.AddDizzy();
        Hero.SetPosition(target.Position + Vector3.UnitX * 2);
        Hero.AddBuff(RingOfFire, null, 1);
        Run(1.6f);
        Assert.Equal(health.Item1, Hero.entityData.CurrentHP);
        Assert.True(target.entityData.CurrentHP < health.Item2);
    }
}
