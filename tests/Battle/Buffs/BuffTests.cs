using GameFramework;
using Zelk.Tables;

namespace Zelk.Battle.Tests.Buffs;

public sealed class BuffTests : BattleTest
{
    private const int Chilled = 2001;
    private const int Burning = 2002;
    private const int Stunned = 2005;
    private const int Rooted = 2006;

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
        var tick = (long)MathF.Ceiling(Hero.entityData.GetUncorrectedAttackValue() * 0.18f);

        target.AddBuff(Burning, Hero, 1);
        Run(1.1f);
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
        Assert.Equal(before.ValuePercent - 3300, target.entityData.attribute.MoveSpeed.ValuePercent);
        Run(2.2f);
        Assert.Equal(before, target.entityData.attribute.MoveSpeed);
    }

    [Theory]
    [InlineData(Stunned, AnimationName.Dizzy)]
    [InlineData(Rooted, AnimationName.MoveDisable)]
    public void Whoever_is_held_stands_still_and_then_goes_on(int buff, string animation)
    {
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
}
