/*
 * Checks how a blow turns into lost health: which attributes change it, which rolls are drawn, and
 * in what order charges, shield points and health pay for it. The first tests ask GetHurt for a
 * result through Hurt, while later ones send blows through GameLogic or ReceiveHit and read
 * health, shield and charges afterwards. Apply turns short texts into attributes. Where luck
 * matters, Chance is seeded right before the blow, since each read of Chance.Value uses up a draw.
 */
using GameFramework;
using Zelk.Maths;
using Room = GameFramework.Room;

namespace Zelk.Battle.Tests.Hits;

public sealed class DamageTests : BattleTest
{
    private readonly EntityMonsterBase target;

    /// <summary>
    /// xUnit builds a new instance for each case, so no case sees a target that an earlier one has
    /// hurt or changed.
    /// </summary>
    public DamageTests()
    {
        target = Monster(3001, 0, 0);
        target.entityData.ApplyAttributes("HPMax", 100000);
    }

    // A melee monster on the ground; attributes of the target, then those of its attacker.
    [Theory]
    [InlineData(HitSourceType.eBullet, -100, "", "", -100)]
    [InlineData(HitSourceType.eBullet, -100, "Defence + 20", "", -80)]
    [InlineData(HitSourceType.eBullet, -3, "Defence + 100", "", -1)]
    [InlineData(HitSourceType.eBullet, -100, "BulletReduce + 10,BulletReduce% + 50", "", -45)]
    [InlineData(HitSourceType.eBullet, -100, "", "HitToNear + 20,HitToNear% + 50,HitToFar + 500,HitToBoss% + 100", -180)]
    [InlineData(HitSourceType.eBullet, -100, "", "HitToGround% + 10,HitToFly% + 900", -110)]
    [InlineData(HitSourceType.eBullet, -100, "BlockRate% + 100", "", -50)]
    [InlineData(HitSourceType.eBody, -10, "BodyHittedReduce + 20", "", -1)]
    [InlineData(HitSourceType.eBody, -100, "DamageResist + 10,DamageResist% + 50", "CritRate% + 101", -95)]
    [InlineData(HitSourceType.eTrap, -100, "TrapHittedReduce% + 30,MissRate% + 100,BlockRate% + 100", "", -70)]
    [InlineData(HitSourceType.eBuff, -100, "Defence + 20,BlockRate% + 100", "", -80)]
    public void A_blow_is_weakened_and_strengthened_in_order(HitSourceType kind, long blow, string ofTarget, string ofAttacker, long expected)
    {
        // Points count before percentages: a bullet of 100 becomes (100 - 10) * 50% = 45, and a
        // blow at a near foe (100 + 20) * 150% = 180. Bonuses for another sort of target, such as
        // HitToFar or HitToBoss%, change nothing.
        Apply(target, ofTarget);
        Apply(Hero, ofAttacker);

        // A crit doubles the blow before DamageResist is taken off: (200 - 10) * 50% = 95, where
        // the other order would give 90. Reductions leave at least one point, so a blow of 3
        // against a Defence of 100 still costs 1.
        Assert.Equal(expected, Hurt(kind, blow).real_hit);
    }

    [Fact]
    public void Rolls_are_taken_in_their_order_miss_block_great_crit_crit()
    {
        Apply(target, "BlockRate% + 40,MissRate% + 30");
        Apply(Hero, "CritRate% + 50,CritSuperRate% + 30,CritSuperValue% + 200");
        var kinds = new HashSet<(HitType, long)>();
        for (var seed = 0; seed < 60; seed++)
        {
            // The outcome is first worked out by hand from the seed, with one draw for each roll.
            Chance.Seed(seed);
            // A miss takes the upper end of the range, so a rate of 30% means 0.7 and above; the
            // other rolls take the lower end.
            var isMiss = Chance.Value >= 0.7f;
            var strength = Chance.Value < 0.4f ? 0.5f : 1;
            var type = strength < 1 ? HitType.Block : HitType.Normal;
            // The plain crit is drawn only if the great one has failed. A crit replaces the type
            // Block but keeps its halving, so a blocked great crit is 0.5 * 3 * 100 = 150.
            if (Chance.Value < 0.3f) (type, strength) = (HitType.Crit, strength * 3);
            else if (Chance.Value < 0.5f) (type, strength) = (HitType.Crit, strength * 2);
            // Rewinds the generator, so that GetHurt meets the very draws just read.
            Chance.Seed(seed);

            var hit = Hurt(HitSourceType.eBody, -100);

            Assert.Equal(isMiss ? (HitType.Miss, 0) : (type, (long)(-100 * strength)), (hit.type, hit.real_hit));
            kinds.Add((hit.type, hit.real_hit));
        }
        // The seven are a miss, a plain 100, a blocked 50 and crits of 300, 200, 150 and 100. The
        // last differs from the plain blow only by its type.
        Assert.Equal(7, kinds.Count);
    }

    [Fact]
    public void Shield_points_go_before_health_and_a_charge_takes_a_whole_blow_but_no_healing()
    {
        var before = target.entityData.CurrentHP;
        target.entityData.ApplyAttributes("AddShieldValue", 30);
        target.entityData.AddCharges(new(1, false));

        // Healing comes first: if it used up the charge, the blow after it would already cost
        // shield points.
        GameLogic.Send_Recover(target, 10);
        GameLogic.SendHit_Skill(target, -100);
        Assert.Equal((before, 30), (target.entityData.CurrentHP, target.entityData.Shield_CurrentHitValue));

        // With the charge gone, the shield pays 30 of the 100 and health the other 70.
        GameLogic.SendHit_Skill(target, -100);
        Assert.Equal((before - 70, 0), (target.entityData.CurrentHP, target.entityData.Shield_CurrentHitValue));
    }

    [Theory]
    [InlineData("Invincible", 1, HitSourceType.eBody)]
    [InlineData("MissRate%", 9500, HitSourceType.eBody)]
    [InlineData("", 0, HitSourceType.eBuff)]
    public void A_charge_is_kept_for_what_would_hurt(string attribute, int value, HitSourceType kind)
    {
        // This draw dodges.
        Chance.Seed(Enumerable.Range(0, 100).First(static seed =>
        {
            // Reading Value uses up the draw that was tested, so the seed found is set once more
            // outside.
            Chance.Seed(seed);
            return Chance.Value > 0.1f;
        }));
        if (value > 0) Hero.entityData.ApplyAttributes(attribute, value);
        Hero.entityData.AddCharges(new(1, false));

        Hero.ReceiveHit(GameLogic.GetHitStruct(target, -10, HitType.Normal, null, kind));

        // CanUseShield spends a charge when it returns true, so it can answer only once for a
        // single charge.
        Assert.True(Hero.entityData.CanUseShield());
    }

    [Fact]
    public void Nothing_hurts_for_a_moment_after_a_blow_that_a_charge_has_stopped()
    {
        Hero.entityData.AddCharges(new(2, false));

        GameLogic.SendHit_Body(Hero, target, -10);
        // No time passes between the two blows, so the second falls into the moment of protection
        // and must not spend the other charge.
        GameLogic.SendHit_Body(Hero, target, -10);

        Assert.Equal(1, Hero.entityData.UsedShieldCount);
        Assert.Equal(Hero.entityData.MaxHP, Hero.entityData.CurrentHP);
    }

    [Fact]
    public void Nothing_hurts_for_a_moment_after_a_blow_that_a_shield_has_taken()
    {
        Hero.entityData.ApplyAttributes("AddShieldValue", 30);

        GameLogic.SendHit_Body(Hero, target, -10);
        GameLogic.SendHit_Body(Hero, target, -10);

        // The first blow takes 10 of the 30 points; a second one that counted would leave 10.
        Assert.Equal(20, Hero.entityData.Shield_CurrentHitValue);
    }

    [Fact]
    public void Who_falls_by_thorns_is_defeated_by_their_bearer()
    {
        const int Thorns = 7005;
        EntityBase? fallen = null;
        Hero.Event_OnKillEntity += foe => fallen = foe;
        Hero.AddSkill(Thorns);
        target.entityData.InitHP(1);

        GameLogic.SendHit_Body(Hero, target, -10);
        Run(1);

        Assert.Same(target, fallen);
    }

    [Fact]
    public void Charges_come_back_only_with_what_their_own_skill_waits_for()
    {
        const int SoapBubble = 5023;
        const int ThreeFeathers = 5049;
        Hero.AddSkill(ThreeFeathers);
        Hero.AddSkill(SoapBubble);
        var left = 4;
        // The skills were added before this handler, so their four charges have to be written into
        // left by hand.
        Hero.Event_OnShieldCountChanged += count => left = (int)count;
        // Each pair holds the blows taken and the charges left after the next room is entered. One
        // of the four charges returns with a room if it was spent, the other three do not: 4 - 2 +
        // 1 = 3, then 3 - 3 + 1 = 1.
        foreach (var (blows, afterwards) in ((int, int)[])[(0, 4), (1, 4), (2, 3), (0, 3), (3, 1), (1, 1)])
        {
            for (var i = 0; i < blows; i++)
                Assert.True(Hero.entityData.CanUseShield());
            BattleManager.RoomGenerate.EnterRoom(new Room(1));
            Assert.Equal(afterwards, left);
        }
    }

    [Fact]
    public void Who_may_be_revived_stands_up_once_and_then_stays_dead()
    {
        Apply(target, "RebornCount + 1,RebornHP + 50");

        GameLogic.SendHit_Skill(target, -1000000);
        Assert.Equal((50, false), (target.entityData.CurrentHP, target.ShouldDie()));

        GameLogic.SendHit_Skill(target, -1000000);
        // This blow meets a target that is already dead. It must not be counted as a second death,
        // nor may the higher HPMax below lift its health from 0.
        GameLogic.SendHit_Skill(target, -1000000);
        Apply(target, "HPMax + 500");
        Assert.Equal((0, 1), (target.entityData.CurrentHP, Rules.Dead.Count));
    }

    [Theory]
    [InlineData("HPRecoverBase% + -25", 75)]
    [InlineData("HPRecoverFixed% + -25", 75)]
    [InlineData("HPRecoverFixed + -30", 70)]
    [InlineData("HPRecoverBase% + -200", 1)]
    public void A_price_in_health_is_paid_behind_all_shields_but_costs_nobody_the_life(string price, long left)
    {
        // ApplyAttributes adds to what is there, so the difference brings MaxHP to exactly 100 and
        // a percentage equals as many points. A price of 200% then stops at 1.
        target.entityData.ApplyAttributes("HPMax", 100 - target.entityData.MaxHP);
        target.entityData.AddCharges(new(1, false));

        Apply(target, price);

        Assert.Equal(left, target.entityData.CurrentHP);
        Assert.True(target.entityData.CanUseShield());
    }

    private static void Apply(EntityBase unit, string attributes)
    {
        // Empty entries are dropped, so an empty text applies nothing.
        foreach (var text in attributes.Split(',', StringSplitOptions.RemoveEmptyEntries))
            unit.entityData.ApplyAttributes(text, false);
    }

    /// <summary>
    /// Only bullets and bodies name the hero as their source. Traps and buffs carry null, so his
    /// attributes cannot bear on them.
    /// </summary>
    private HitStruct Hurt(HitSourceType kind, long blow) =>
        target.entityData.GetHurt(new HitStruct { source = kind is HitSourceType.eBullet or HitSourceType.eBody ? Hero : null, before_hit = blow, sourcetype = kind });
}
