/*
 * Runs a whole login through the hero, ring, user, badge and bag models, and checks battle power
 * and red dots. The constructor's tables hold so little content that each total can be worked out
 * by hand. Login fills the models in a fixed order and lets a second of frames pass, because the
 * badges are brought up to date while the engine steps. The tests then clear the account and log
 * in again, to see what is left behind and what was saved.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Frames;

namespace Zelk.Player.Tests.Stages;

/// <summary>One account through all models, as a login fills them.</summary>
public sealed class ReturningPlayerTests : GameTest
{
    public ReturningPlayerTests()
    {
        // Prop 100 is the sword, with 100 points of attribute 9, which is attack. Props 12 and 13
        // are the materials that upgrades and forging ask for.
        Table("Props_Props", """
            [{"ID":100,"ItemType":7,"BagTabType":1,"EquipType":1,"Quality":3,"GrowUp":1,"BasicAttribute":{"id":9,"value":100}},{"ID":12,"ItemType":3,"BagTabType":2,"Overlying":99},
            {"ID":13,"ItemType":3,"BagTabType":2,"Overlying":99}]
            """, """ "Skills":[],"BasicAttribute":{"id":0} """);
        // The sword's next level costs two of prop 13 and 40 gold, forging three of prop 13 and 7
        // gold. With two in the bag, the upgrade is lit and forging is not.
        Table("Equip_Upgrade", """[{"ID":1,"Group":1,"Level":1,"AttriType1":9,"CardCost":13,"CardNum":2,"CoinCost":40},{"ID":2,"Group":1,"Level":2,"AttriType1":9}]""");
        Table("Equip_Forging", """[{"ID":1,"Quality":3,"RandomColour":[],"RandomMax":100,"PropID":13,"Num":3,"CostCoin":7}]""");
        Table("Hero_Hero", """[{"ID":1,"Attack":1000,"Hp":10,"GrowID":1,"StarID":1}]""");
        Table("Hero_Grow", """[{"ID":1,"Type":1,"Level":1,"CostProp":{"id":12,"count":1},"CostCoin":50},{"ID":2,"Type":1,"Level":2}]""");
        // The costs of the ring ask for nine of prop 12, or for props 17 and 18. The bag of the
        // test can't pay them, so the ring lights no badge.
        Table("RingTableData", """[{"ID":1,"RingGrowTeamId":1,"RingStarGroupId":1,"Cost":{"id":12,"value":9}}]""");
        Table("RingUpgradeTableData", """[{"ID":1,"GrowTeam":1,"RingLevel":0,"NeedExp":10,"CostProp":{"id":17,"value":1},"BreakCost":{"id":18,"value":1},"CharacterBasicAttr":[{"id":9,"value":50}]}]""");
        Table("RingStarTableData", """[{"ID":1,"BuffGroup":1,"BuffLevel":0,"RingCost1":{"id":12,"value":9},"RingCost2":{"id":17,"value":9},"SpecialNum":[1]}]""");
        Table("RunesWeaponTableData", """[{"ID":1,"Group":1,"GrowID":1}]""");
        Table("RunesWeaponGrowupTableData", """[{"ID":1,"Group":1,"Level":1,"Attr":{"id":9,"value":100}}]""");
        // Num counts in ten-thousandths: 1000 is the tenth for the equipment, 500 the twentieth
        // for the hero.
        Table("Rune_General", """[{"ID":1,"Group":1,"Level":1,"Type":102,"Num":1000},{"ID":2,"Group":2,"Level":1,"Type":103,"Num":500}]""", """ "PropID":{"id":12,"count":1},"CostCoin":1 """);
        Table("ModuleUnlockTableData", """[{"ID":1016},{"ID":1021},{"ID":1022},{"ID":1023,"UnlockLevel":9},{"ID":1079},{"ID":1084}]""");
        ModuleUnlockSystem.Initialize();
    }

    [Fact]
    public void A_login_fills_all_models_and_the_next_player_finds_nothing_of_it()
    {
        Login(new() { RoleId = 1, Name = "Ann", Level = 5 }, gold: 100, new HeroInfoNotify { CurHeroId = 1, Hero = { new Hero { Id = 1, Lv = 1 } } },
            new RingProtocol { RingId = 1, IsActive = true }, runeLevel: 1, new PropsPack
            {
                Equipments = { new ItemEquip { Id = 7, ItemId = 100, State = 1 } },
                Stuffs = { new ItemStuff { Id = 12, ItemId = 12, Count = 1 }, new ItemStuff { Id = 13, ItemId = 13, Count = 2 } },
            });

        // Attack is worth 2 a point, health 1; two runes raise the equipment by a tenth and the hero by a twentieth.
        Assert.Equal(100 * 2 + 10 * 2, EquipModel.BattlePower);
        // Attack 1000 and health 10 give 2010. The twentieth adds 50 attack, worth 100, and half a
        // point of health, which counts as 1: 2111 together.
        Assert.Equal(1000 * 2 + 10 + 50 * 2 + 1, HeroModel.BattlePower);
        Assert.Equal((50 * 2, 100 * 2), (MagicRingModel.BattlePower, RunesModel.BattlePower));
        // The sum of the four parts above, 2631, each counted once.
        Assert.Equal(220 + 2111 + 100 + 200, UserInfoModel.BattlePower);
        // Gold and material are there for the hero's and the sword's next level, and one piece is missing to forge.
        Assert.Equal([RedDotDefine.HeroLevelUpBtn, RedDotDefine.StoveUIUpgradeEquip1], LitLeaves());
        // The hero's level needs one of prop 12 and now finds none. The sword needs two of prop 13
        // and finds one.
        BagModel.SetPropsCount(12, 12, 0);
        BagModel.SetPropsCount(13, 13, 1);
        PassASecond();
        Assert.Empty(LitLeaves());

        Statics.ClearAccount();
        // A player who owns nearly nothing, so a value left over from the first one would show.
        Login(new() { RoleId = 2, Level = 1 }, gold: 0, new HeroInfoNotify { CurHeroId = 1 }, new RingProtocol(), runeLevel: 0, new PropsPack());

        Assert.Equal((0, 0, "", 0), (UserInfoModel.BattlePower, UserInfoModel.Gold, UserInfoModel.Name, BagModel.PropsDataList.Count));
        Assert.Equal((0, Zelk.Tables.WeaponType.NoWeapon), (EquipModel.TotalAttack, CharacterModel.WeaponType));
        Assert.Empty(LitLeaves());
    }

    [Fact]
    public void What_the_player_has_not_looked_at_is_lit_again_by_the_next_login()
    {
        RedDotManager.SetValid(RedDotDefine.Equip, true, false);
        // Saving is what carries the badge over the sign-out, since ClearAccount puts out the lit
        // ones.
        RedDotManager.SaveRedDotValid(RedDotDefine.Equip, true);
        Statics.ClearAccount();
        Assert.Empty(LitLeaves());

        Login(new() { RoleId = 1, Level = 1 }, gold: 0, new HeroInfoNotify { CurHeroId = 1 }, new RingProtocol(), runeLevel: 0, new PropsPack());

        Assert.Equal([RedDotDefine.Equip], LitLeaves());
    }

    /// <summary>
    /// Level 1 of runeLevel matches the rows of both runes and of the rune weapon, level 0 matches
    /// none. The bag comes after the red dot data, and the frames at the end let the badges settle
    /// before a test reads them.
    /// </summary>
    private static void Login(UserBaseInfo profile, long gold, HeroInfoNotify heroes, RingProtocol ring, int runeLevel, PropsPack bag)
    {
        HeroModel.Init(heroes);
        MagicRingModel.Initalize(new() { Ring = { ring } });
        UserInfoModel.Initialize(new()
        {
            UserInfo = profile, CurrencyInfo = { new CurrencyProtocol { CurrencyId = 1, Count = gold } },
            UserTalent = { new UserTalentProtocol { TalentType = 1, Level = runeLevel }, new UserTalentProtocol { TalentType = 2, Level = runeLevel } },
            WeaponSlotGroup = { new WeaponSlotOutGroupProtocol { WeaponSlotOutGroupId = 1, WeaponSlot = { new WeaponSlotOutProtocol { WeaponSlotOutId = 1, Level = runeLevel } } } },
        });
        RedDotManager.InitRedDotData();
        BagModel.Initialize(bag);
        PassASecond();
    }

    private static void PassASecond()
    {
        // Ten frames of 0.1 make one second.
        for (var frame = 0; frame < 10; frame++)
            Engine.Step(0.1f);
    }

    /// <summary>
    /// Badge keys are dotted paths, and a lit child can light its parents. A key is dropped when
    /// another lit key continues it: of "A" and "A.B", "A.B" remains. The added dot keeps "A.B10"
    /// from passing as a child of "A.B1".
    /// </summary>
    private static IEnumerable<string> LitLeaves()
    {
        var lit = PlayerState.LitBadges().ToList();
        return lit.Where(key => !lit.Exists(other => other.StartsWith(key + '.')));
    }
}
