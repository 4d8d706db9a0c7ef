/*
 * Checks the hero's health, experience, talents, weapon and pickups in a running game. The
 * constructor starts a run, then stops the spawner and removes the hero's abilities, so that foes
 * come only from Foe and nothing strikes them. Tests change the shared Data or the hero, step the
 * engine where time matters, and read the result from PlayerProp or Data.
 */
using Zelk.Platform;

namespace Zelk.Survival.Tests;

public sealed class HeroTests : RunTest
{
    public HeroTests()
    {
        Begin();
        Hero.EnemySpawner!.Enabled = false;
        Hero.AbilityNode.DestroyChildren();
    }

    [Fact]
    public void The_crowd_hurts_ten_times_a_second_at_most_and_not_right_after_a_revival()
    {
        var offered = 0;
        MowPlayer.Event_OnRebornOffered += () => offered++;
        var full = Hero.PlayerProp.HP;
        // Monsters 103 and 102 take turns, all standing on the hero. Were the blows of each foe
        // counted, the loss in this second would be about five times as large.
        for (var i = 0; i < 5; i++)
            Foe(103 - i % 2);
        // The blow counts, not their number: 5 of them, less what the hero's skin takes.
        Run(1);
        Assert.InRange(full - Hero.PlayerProp.HP, 9, 22);

        // The fall is seen before anything is asked.
        Hero.PlayerProp.HP = 1;
        // After 0.3 seconds health is 0 but nothing is offered yet; the offer comes within the
        // next second, and only once.
        Run(0.3f);
        Assert.Equal((0, 0), (Hero.PlayerProp.HP, offered));
        Run(1);
        Assert.Equal(1, offered);
        Hero.OnReborn();
        Assert.Equal((full, 1), (Hero.PlayerProp.HP, Data.EveryGameRebornCount.Value));
        Assert.Empty(All<MowEnemy>.Running);
        // The revival cleared the field, so a new foe is needed to test the protection. It still
        // holds after 1.9 seconds and has ended by 2.4.
        Foe(101);
        Run(1.9f);
        Assert.Equal(full, Hero.PlayerProp.HP);
        Run(0.5f);
        Assert.True(Hero.PlayerProp.HP < full);
    }

    [Fact]
    public void Enough_experience_brings_several_levels_and_keeps_the_rest()
    {
        var levels = 0;
        MowPlayerProp.Event_OnLevelUp += () => levels++;
        var thresholds = TableDataSystem.GetAllMatch_HeroExp().Take(3).Select(static row => row.Exp).ToArray();
        // One assignment has to bring all three levels. Each takes its threshold from the
        // experience, and the 1 on top is what remains.
        Data.HeroExp.Value = thresholds.Sum() + 1;
        Assert.Equal((3, 3, 1), (levels, Data.HeroLevel.Value, Data.HeroExp.Value));
    }

    [Fact]
    public void Small_orbs_are_worth_a_tenth_more_too()
    {
        Data.AddExpRate.Value = 1000;
        // A rate of 1000 is a tenth, so one orb is worth 1.1. Rounding each alone would give 10 in
        // all; the fractions must add up across calls to reach 11.
        Assert.Equal(11, Enumerable.Range(0, 10).Sum(static _ => Hero.PlayerProp.ScaleExp(1)));
    }

    [Fact]
    public void Every_talent_brings_what_it_says_also_in_a_run_that_follows_another_at_once()
    {
        MowTalentModel.InitMowTalentTableData();
        // The second pass begins without ending the first run. Talents from the first pass stay
        // active and the multiplying ones join them, so a bonus carried over from the earlier run
        // would make the sums too large.
        foreach (var isMultiplied in (bool[])[false, true])
        {
            // The last of each tier multiplies the others.
            foreach (var talent in TableDataSystem.GetAllMowTalentTableData())
                if (talent.Attribute.id > 0 || isMultiplied) MowTalentModel.CurrentMowTalentLevelDataDict[talent.Level][talent.ID].State = MowTalentModel.Active;
            Begin();
            var hero = Hero.PlayerProp;
            // The expected sums come from the table, grouped by attribute id and sorted to match
            // the list: 5 is health, 9 attack and 105 damage reduction. A talent with another id
            // would fail here.
            Assert.Equal(
                TableDataSystem.GetAllMowTalentTableData().Where(static talent => talent.Attribute.id > 0).GroupBy(static talent => talent.Attribute.id)
                    .Select(group => (group.Key, group.Sum(talent => talent.Attribute.count * (isMultiplied ? talent.Multiply : 1)))).Order(),
                [(5, hero.MaxHP - hero.BaseMaxHP), (9, hero.Attack - hero.BaseAttack), (105, hero.ReduceDamage - hero.BaseReduceDamage)]);
        }
    }

    [Theory]
    [InlineData(Weapons.Spear, Weapons.Arch)]
    [InlineData((Weapons)9, Weapons.Arch)]
    [InlineData(Weapons.MagicWand, Weapons.MagicWand)]
    public void A_weapon_that_is_not_there_gives_way_to_the_bow(Weapons stored, Weapons expected)
    {
        Preferences.Set(ConstManager.MowSelectWeaponKey, (int)stored);
        // OnInit reads the stored weapon again, so the preference has to be written first.
        Data.OnInit();
        Assert.Equal(expected, (Weapons)Data.MowWeaponType.Value);
    }

    [Fact]
    public void More_health_keeps_the_share_that_is_left()
    {
        var before = Hero.PlayerProp.MaxHP;
        Hero.PlayerProp.HP = before / 2;
        // A rate of 5000 adds half: with 100 at most and 50 left, the hero then has 150 and 75.
        Data.AddMaxHPRate.Value = 5000;
        Assert.Equal((before * 3 / 2, before * 3 / 4), (Hero.PlayerProp.MaxHP, Hero.PlayerProp.HP));
    }

    [Fact]
    public void A_magnet_calls_every_orb_and_the_reach_is_as_before()
    {
        for (var i = 0; i < 30; i++)
        {
            var orb = Data.ExpPool!.GetInstance();
            // The orbs lie 3 to 32 units away. That all 30 remain after the short run shows that
            // the usual reach takes none of them.
            orb.Transform.Position = new(ToolsUtil.GetDirection(i * 12) * (3 + i), 0);
            orb.GetComponent<MowExp>()!.OnInit(1);
        }
        Run(0.2f);
        Assert.Equal(30, All<MowExp>.Running.Count);
        Data.GetInstanceFromItemClassName(nameof(MowMagnet))!.Transform.Position = Hero.Transform.Position;
        Run(3);
        Assert.Empty(All<MowExp>.Running);
        Assert.Equal((1f, false), (Data.CurItemRangeRadius.Value, Data.IsMagnetRunning.Value));
    }

    [Theory]
    [InlineData(0, -1)]
    [InlineData(2, 0)]
    [InlineData(4, 1)]
    [InlineData(9, 3)]
    [InlineData(25, 5)]
    public void An_orb_shows_what_it_is_worth(int exp, int look)
    {
        var orb = Data.ExpPool!.GetInstance().GetComponent<MowExp>()!;
        orb.OnInit(exp);
        Assert.Equal(look >= 0, orb.SceneObject.IsActive);
        // Only whether the look is odd is checked: 4 is look 1 and 9 is look 3, and both are drawn
        // at 1.5. Worth 0, an orb is switched off.
        if (look >= 0) Assert.Equal(look % 2 == 1 ? 1.5f : 1, orb.Transform.LocalScale.X);
    }

    private static void Foe(int monster)
    {
        var made = Data.GetInstanceFromMonsterId(monster)!;
        made.Transform.Position = Hero.Transform.Position;
        made.GetComponent<MowEnemy>()!.OnInit(new MowWaveTableData { MonsterId = monster, MaxHPScale = 10000, DamageScale = 1 }, MowEnemyType.Soldier);
    }
}
