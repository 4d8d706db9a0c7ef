/*
 * Adds attributes by name to bare EntityAttributeData sets and reads the computed values. One test
 * applies a list and then its negation, comparing the text of the set before and after; the other
 * copies a set and raises the copy further.
 */
using GameFramework;

namespace Zelk.Battle.Tests.Attributes;

public sealed class AttributeTests : GameTest
{
    [Fact]
    public void Everything_given_can_be_taken_back()
    {
        var set = new EntityAttributeData(0);
        var before = set.ToString();
        (string Key, long Value)[] given = [("Attack", 70), ("Attack%", 2500), ("HPMax", 400), ("HPMax%", 5000), ("MissRate%", 2000), ("MissRate%", 5000), ("AttackModify%", 3000),
            ("HitVampire", 3), ("HitVampire%", 100), ("CritRate%", 900), ("ReboundWall", 1)];

        foreach (var (key, value) in given)
            Assert.True(set.ApplyAttribute(key, value));
        // 70 raised by 25 % is 87.5, cut to 87; 400 raised by 50 % is 600.
        Assert.Equal((87, 600), (set.Attack.Value, set.HPMax.Value));
        // 20 % and 50 % are chances of their own.
        Assert.Equal(0.6f, set.MissRate.Value, 0.0001f);
        foreach (var (key, value) in given.Reverse())
            set.ApplyAttribute(key, -value);

        Assert.Equal(before, set.ToString());
        Assert.False(set.ApplyAttribute("Gold", 5));
    }

    [Fact]
    public void A_copy_goes_on_from_the_results()
    {
        var (shooter, bullet) = (new EntityAttributeData(0), new EntityAttributeData(0));
        shooter.ApplyAttribute("Attack", 100);
        shooter.ApplyAttribute("Attack%", 5000);
        shooter.ApplyAttribute("CritRate%", 2000);
        shooter.ApplyAttribute("BulletForward", 2);

        shooter.CopyTo(bullet);
        bullet.ApplyAttribute("Attack%", 10000);
        bullet.ApplyAttribute("CritRate%", 1000);

        // The copy starts from 150, the shooter's result, so doubling gives 300; had both
        // percentages been added up first, it would be 250.
        Assert.Equal((300, 1), (bullet.Attack.Value, bullet.Bullet_Forward.Value));
        Assert.Equal(0.3f, bullet.CritRate.Value, 0.0001f);
    }
}
