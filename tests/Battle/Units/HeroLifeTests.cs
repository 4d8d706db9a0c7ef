/*
 * Tests how the hero dies, revives, heals and is protected. Each test sets health or attributes
 * directly, sends hits through GameLogic or ChangeHP, and compares exact numbers afterwards. Rates
 * are given in parts of 10,000, so 10000 stands for the whole. Tests of revival let frames pass,
 * while the others read the result right after the hit.
 */
using GameFramework;
using Zelk.Maths;

namespace Zelk.Battle.Tests.Units;

public sealed class HeroLifeTests : BattleTest
{
    private const int Mossling = 3001;

    [Fact]
    public void Who_falls_with_the_last_foe_gets_up_in_the_cleared_room()
    {
        var foe = Monster(Mossling, 0, 3);
        // Hero and foe fall without a frame between them, so the room is cleared while the hero is
        // down.
        GameLogic.SendHit_Skill(Hero, -1_000_000);
        GameLogic.SendHit_Skill(foe, -1_000_000);
        Run(4);

        Assert.InRange(Hero.entityData.GetHPPercent(), 0.09f, 0.12f);
        Assert.Equal(EntityLogicState.Idle, Hero.logicState);
    }

    [Fact]
    public void Revived_while_standing_the_hero_can_be_hurt_and_healed_at_once()
    {
        Monster(Mossling, 0, 6);
        GameLogic.SendHit_Skill(Hero, -1_000_000);
        Assert.True(RunUntil(static () => !Hero.ShouldDie(), 4));
        // Buffs are cleared so that none bends the plain sums below: 50 lost and 20 regained leave
        // 30 missing.
        Hero.ClearBuff();

        GameLogic.SendHit_Skill(Hero, -50);
        Assert.Equal(Hero.entityData.MaxHP - 50, Hero.entityData.CurrentHP);
        GameLogic.Send_Recover(Hero, 20);
        Assert.Equal(Hero.entityData.MaxHP - 30, Hero.entityData.CurrentHP);
    }

    [Fact]
    public void A_second_wind_that_was_used_is_gone_when_an_interrupted_battle_goes_on()
    {
        const int SecondWind = 5036;
        // With 0 uses the second wind is still there and the blow doesn't kill. With 1 it is
        // spent, and the same blow does.
        foreach (var used in (int[])[0, 1])
        {
            var kept = new UncompletedBattleGameData(new() { SkillIds = { SecondWind }, Hp = 10, UsedReborns = used });
            typeof(MainStageModel).GetProperty(nameof(MainStageModel.UncompletedBattleData))!.SetValue(null, kept);
            BattleManager.DeInit();
            BattleManager.Init(GameFramework.BattleMode.None);
            BattleModel.RestoreUncompleteBattleData();
            Hero.ChangeHP(null, -1_000_000);

            Assert.Equal(used > 0, Hero.ShouldDie());
        }
    }

    [Theory]
    [InlineData("HPRecoverFixed% + 40", 0, 400)]
    [InlineData("", 5033, 15)]
    [InlineData("", 5052, 20)]
    public void A_share_of_the_health_counts_all_of_it(string gift, int skill, long back)
    {
        // Brings the base to 500 whatever the hero started with. The next line doubles it to 1000,
        // and health is set to 100. So 400 back is 40 percent of 1000, where the bare base would
        // give 200.
        Hero.entityData.ApplyAttributes("HPMax", 500 - Hero.entityData.attribute.HPMax.ValueCount);
        Hero.entityData.ApplyAttributes("HPMax%", 10000);
        Hero.entityData.InitHP(100);

        if (skill > 0) Hero.AddSkill(skill);
        else Hero.entityData.ApplyAttributes(gift, false);
        Monster(Mossling, 0, 3).ChangeHP(Hero, -1_000_000);

        Assert.Equal(100 + back, Hero.entityData.CurrentHP);
    }

    [Fact]
    public void A_shield_worth_a_share_of_the_health_grows_with_it()
    {
        Hero.AddSkill(5067);
        // The health grows after the shield was learnt, so the shield has to follow to reach 8
        // percent of the new maximum.
        Hero.entityData.ApplyAttributes("HPMax%", 10000);

        Assert.Equal(Hero.entityData.MaxHP * 8 / 100, Hero.entityData.Shield_CurrentHitValue);
    }

    [Fact]
    public void Of_two_protections_the_longer_one_counts()
    {
        // Protections are counted: two given and one taken leave one, which still protects. Only
        // taking the second ends it.
        Hero.entityData.ApplyAttributes("Invincible", 1);
        Hero.entityData.ApplyAttributes("Invincible", 1);
        Hero.entityData.ApplyAttributes("Invincible", -1, true);
        Assert.True(Hero.entityData.IsInvincible);

        Hero.entityData.ApplyAttributes("Invincible", -1, true);
        Assert.False(Hero.entityData.IsInvincible);
    }

    [Fact]
    public void A_sure_head_shot_is_not_dodged()
    {
        // One lucky roll would prove nothing against a foe that dodges 9,500 times in 10,000, so
        // 20 seeds are tried. The first hit is an ordinary one, the second a sure head shot, which
        // must kill although it asks for 1 point.
        for (var seed = 0; seed < 20; seed++)
        {
            Chance.Seed(seed);
            var foe = Monster(Mossling, 0, 3);
            foe.entityData.ApplyAttributes("MissRate%", 9500);
            GameLogic.SendHit_Body(foe, Hero, -1);
            Hero.entityData.ApplyAttributes("HeadShot%", 10000);
            GameLogic.SendHit_Body(foe, Hero, -1);
            // Taken back, or the next round's first hit would be a sure head shot as well.
            Hero.entityData.ApplyAttributes("HeadShot%", -10000, true);
            Assert.True(foe.ShouldDie());
        }
    }
}
