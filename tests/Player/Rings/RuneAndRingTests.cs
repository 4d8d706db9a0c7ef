/*
 * Checks how runes and rings add up to attributes and battle power, and how the ring box takes a
 * new state. Each test lays down its own tables, passes server messages to RunesModel or
 * MagicRingModel and compares the totals with sums worked out by hand.
 */
using Com.Zelk.Protocol;
using GameFramework;

namespace Zelk.Player.Tests.Rings;

public sealed class RuneAndRingTests : GameTest
{
    [Fact]
    public void Runes_replace_each_other_and_percentages_raise_their_own_list()
    {
        Table("RunesWeaponTableData", """[{"ID":1,"Group":1,"GrowID":1},{"ID":2,"Group":1,"GrowID":2},{"ID":3,"Group":1,"GrowID":3}]""");
        Table("RunesWeaponGrowupTableData", """
            [{"ID":1,"Group":1,"Level":1,"Attr":{"id":9,"value":100}},{"ID":2,"Group":2,"Level":1,"Attr":{"id":10,"value":1500}},{"ID":3,"Group":3,"Level":1,"Attr":{"id":20,"value":7}}]
            """);
        Table("Rune_General", """[{"ID":1,"Group":1,"Level":1,"Type":12,"Num":5000},{"ID":2,"Group":2,"Level":1,"Type":20,"Num":9},{"ID":3,"Group":3,"Level":1,"Type":130,"Num":4}]""");
        RunesModel.InitGeneralRuneGameData([Talent(1), Talent(2), Talent(3)]);
        RunesModel.InitWeaponRuneGameData([new() { WeaponSlotOutGroupId = 1, WeaponSlot = { Slot(1), Slot(2), Slot(3) } }]);

        // The totals come from this call, so both kinds of runes must be in place before it.
        RunesModel.CalculateAttr(true);

        // The second slot's 1500 raises the first slot's 100 by 15 percent to 115.
        Assert.Equal((115, 0), (RunesModel.TotalAttack, RunesModel.TotalDefend));
        // The slot's 7 and the talent's 9 are not added; one value stands for the attribute.
        Assert.Equal(9, RunesModel.AllAttrDataDic.ValueOf(20));
        // The percentage is used up in the attack and must not show as an entry, or it could count
        // twice.
        Assert.Null(RunesModel.AllAttrDataDic[10]);
        Assert.Equal(115 * 2 + 9, RunesModel.BattlePower);
        Assert.Equal(RunesModel.BattlePower, UserInfoModel.BattlePower);

        static UserTalentProtocol Talent(int type) => new() { TalentType = type, Level = 1 };
        static WeaponSlotOutProtocol Slot(int id) => new() { WeaponSlotOutId = id, Level = 1 };
    }

    [Fact]
    public void Active_rings_add_up()
    {
        Table("RingTableData", """[{"ID":1,"RingGrowTeamId":1,"RingStarGroupId":1},{"ID":2,"RingGrowTeamId":1,"RingStarGroupId":1},{"ID":3,"RingGrowTeamId":1,"RingStarGroupId":1}]""");
        Table("RingUpgradeTableData", """[{"ID":1,"GrowTeam":1,"RingLevel":0,"NeedExp":10,"CharacterBasicAttr":[{"id":9,"value":1000}]}]""");
        Table("RingStarTableData", """[{"ID":1,"BuffGroup":1,"BuffLevel":0,"RingAttrPer":[{"id":10,"value":1500}],"SpecialNum":[3,1],"PassiveType":5,"PassiveNum":20}]""");

        // Ring 3 is in the table but not in the message and adds nothing. Each active ring gives
        // 1000 x 1.15 = 1150 attack and 20 health. Ring 1 also has the 10 Exp that its level
        // needs.
        MagicRingModel.Initalize(new() { Ring = { new RingProtocol { RingId = 1, IsActive = true, Count = 7, Exp = 10 }, new RingProtocol { RingId = 2, IsActive = true } } });

        Assert.Equal((2300, 40), (MagicRingModel.TotalAttack, MagicRingModel.TotalHP));
        Assert.Equal(2300 * 2 + 40, MagicRingModel.BattlePower);
        Assert.True(MagicRingModel.GetRing(1)!.CanBreak);
    }

    [Fact]
    public void A_new_box_state_replaces_all_marks()
    {
        Table("RingBoxTableData", """[{"ID":11,"Position":1,"Type":1},{"ID":12,"Position":2,"Type":1},{"ID":21,"Position":1,"Type":2}]""");
        Table("ConstValueTableData", """[{"ID":73,"IntValue":5},{"ID":139,"IntValue":10}]""");

        MagicRingModel.InitRingBox(new() { Position = { 11, 12 }, KillNum = 100 });
        // The message lists table ids, while IsDrawn takes positions: id 12 is position 2. The
        // mark on position 1 must go, which leaves one of the two prizes of type 1.
        MagicRingModel.InitRingBox(new() { Position = { 12 }, KillNum = 25 });

        var box = MagicRingModel.RingBoxGameData;
        Assert.Equal((false, true, 1, 2), (box.IsDrawn(1), box.IsDrawn(2), box.RemainAwardCount, box.FreeCount));
    }
}
