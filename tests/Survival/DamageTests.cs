/*
 * Checks the sums behind a single hit and the order in which a live value tells its followers. The
 * first test writes rates into MowManager.Data, strikes a Target and compares what it recorded.
 * The second needs only an owner, whose destruction ends the following.
 */
namespace Zelk.Survival.Tests;

public sealed class DamageTests : GameTest
{
    // A hit of 100 with these rates, in 1/10000.
    [Theory]
    [InlineData(100, 1500, 500, 0, 120, false)]
    [InlineData(100, 1500, 500, 5000, 300, true)]
    // Halves go to the even neighbour: 2.5 is 2, 3.5 is 4.
    [InlineData(25, 1000, 0, 0, 27, false)]
    [InlineData(35, 1000, 0, 0, 39, false)]
    public void A_hit_counts_its_element_and_all_that_was_learnt(int damage, int cryo, int all, int critical, int expected, bool isCritical)
    {
        var data = MowManager.Data;
        (data.AddCryoDamageRate.Value, data.AddDamageRate.Value, data.AddPyroDamageRate.Value) = (cryo, all, 9000);
        (data.AddCriticalRate.Value, data.AddCriticalDamageRate.Value) = (isCritical ? 20000 : 0, critical);
        var target = new Target();
        // The bonus is rounded before it is added: 25 + 2 = 27, where rounding 27.5 to even would
        // give 28. A critical hit turns 120 into 300, a factor of 2.5, and the pyro rate leaves
        // cryo alone.
        CalculatePropertySystem.CalculateDamage(damage, SkillDamageType.Cryo, target, 0);
        Assert.Equal((expected, isCritical ? 1 : 0, isCritical), target.Taken);
    }

    [Fact]
    public void Who_follows_a_value_never_hears_an_older_one_last()
    {
        var owner = new SceneObject("owner");
        var value = new LiveValue<int>();
        var heard = new List<int>();
        // Setting 13 makes this follower set 3 while 13 is still being told, so the second one
        // hears 3 and never 13. Its first 0 comes from registering.
        value.Follow(owner, exp =>
        {
            if (exp >= 10) value.Value = exp - 10;
        });
        value.FollowFromNow(owner, heard.Add);
        value.Value = 13;
        value.Value = 3;
        Assert.Equal([0, 3], heard);
        owner.Destroy();
        value.Value = 5;
        Assert.Equal([0, 3], heard);
    }

    private sealed class Target : IHurt
    {
        public (int, float, bool) Taken { get; private set; }

        public void Hurt(int value, float force, bool isCritical) => Taken = (value, force, isCritical);
    }
}
