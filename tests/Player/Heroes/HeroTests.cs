/*
 * Checks hero attack, battle power, stars and skills against sums worked out by hand. The
 * constructor lays down the tables, HeroModel.Init says which heroes are owned, and upgrades then
 * change them step by step.
 */
using Com.Zelk.Protocol;
using GameFramework;

namespace Zelk.Player.Tests.Heroes;

public sealed class HeroTests : GameTest
{
    public HeroTests()
    {
        Table("Hero_Hero", """
            [{"ID":1,"Quality":1,"Attack":1000,"Hp":10,"GrowID":1,"StarID":1,"SkillID":500},{"ID":2,"Quality":2,"Attack":10,"GrowID":2,"StarID":9},
            {"ID":3,"Quality":3,"UnlockType":2,"UnlockCost":5}]
            """);
        // Type is the hero's GrowID. HeroNum is in ten-thousandths and raises that hero alone;
        // GlobalNum is a plain amount that reaches the other heroes too.
        Table("Hero_Grow", """
            [{"ID":1,"Type":1,"Level":1,"HeroType":10,"HeroNum":1000},{"ID":2,"Type":2,"Level":1,"GlobalType":9,"GlobalNum":100},
            {"ID":3,"Type":2,"Level":2},{"ID":4,"Type":2,"Level":3,"GlobalType":9,"GlobalNum":50}]
            """);
        Table("Hero_Upgrade", """
            [{"ID":1,"Group":1,"Level":1,"AttackGrow":100,"UpTime":3,"EvolutionAtt":10,"UnlockSkill":501},{"ID":2,"Group":1,"Level":2,"EvolutionAtt":20,"UpTime":3,"UnlockSkill":502}]
            """);
        Table("VipTableData", """[{"ID":1,"Level":0,"Nature1":{"id":9,"value":30},"Nature2":{"id":0,"value":0},"Nature3":{"id":0,"value":0}}]""");
    }

    [Fact]
    public void Heroes_strengthen_each_other_once()
    {
        HeroModel.Init(new() { CurHeroId = 1, Hero = { new Hero { Id = 1, Lv = 1 }, new Hero { Id = 2, Lv = 1 } } });
        var (first, second) = (HeroModel.GetHero(1)!, HeroModel.GetHero(2)!);
        // 1000 and 100 from the other, a tenth more; the base takes the tenth of its own value only.
        Assert.Equal((1210, 1200), (first.Attack, first.BaseAttack));

        VipModel.UpdateVipData(new() { Level = 0 });
        // The VIP's 30 comes after the tenth: 1210 + 30, not 1130 x 1.1.
        Assert.Equal(1240, first.Attack);
        HeroModel.UpgradeHero(second, 2);
        // Level 2 gives nothing new, but the 100 of level 1 must not be lost.
        Assert.Equal(1240, first.Attack);
        HeroModel.UpgradeHero(second, 3);
        // Level 3 adds 50, which the tenth makes 55.
        Assert.Equal(1295, first.Attack);
        Assert.Equal(1295 * 2 + 10, HeroModel.BattlePower);
    }

    [Fact]
    public void Stars_and_the_steps_between_them_count()
    {
        HeroModel.Init(new() { CurHeroId = 1, Hero = { new Hero { Id = 1, Lv = 1 } } });
        var hero = HeroModel.GetHero(1)!;

        HeroModel.UpStarHero(hero, 0, 2);
        // Two steps of 10 give 20, and the tenth of 1020 is 102.
        Assert.Equal(1000 + 20 + 102, hero.Attack);
        HeroModel.UpStarHero(hero, 1, 1);
        // The first star brings 100 and its three full steps 30; one step of the next adds 20, and
        // the tenth of 1150 is 115.
        Assert.Equal(1000 + 100 + 30 + 20 + 115, hero.Attack);
        Assert.Equal([500, 501], HeroModel.GetAllSkill());
    }

    [Fact]
    public void A_hero_in_use_that_does_not_exist_is_replaced()
    {
        HeroModel.Init(new() { CurHeroId = 77, Hero = { new Hero { Id = 2, Lv = 1 } } });

        // Hero 1 is chosen although hero 2 is the one owned.
        Assert.Equal(1, HeroModel.CurUseHeroGameData!.ID);
        Assert.Equal([1, 2, 3], HeroModel.HeroGameDataList.Select(hero => hero.ID));
    }
}
