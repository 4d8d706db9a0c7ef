/*
 * Checks what worn equipment adds to attack, health and battle power against sums worked out by
 * hand. The constructor lays down small tables, Piece builds what the server would send, and
 * BagModel.Initialize brings both into EquipModel. Tests that change the worn set call
 * SetSelectEquipData first, because WearEquip carries only a yes or no and acts on the selected
 * piece.
 */
using Com.Zelk.Protocol;
using GameFramework;
using EquipType = Zelk.Tables.EquipType;

namespace Zelk.Player.Tests.Equipment;

public sealed class EquipmentTests : GameTest
{
    private const int Sword = 100;
    private const int Helmet = 200;

    public EquipmentTests()
    {
        // Attribute 9 is attack and 5 is health; attribute 10 raises attack in ten-thousandths, so
        // 1000 is a tenth.
        Table("Props_Props", """
            [{"ID":100,"ItemType":7,"BagTabType":1,"EquipType":1,"Quality":3,"GrowUp":1,"BasicAttribute":{"id":9,"value":100},"QualityAttributes":[{"id":10,"value":1000}]},
            {"ID":200,"ItemType":7,"BagTabType":1,"EquipType":2,"Quality":3,"GrowUp":2,"BasicAttribute":{"id":5,"value":50}},
            {"ID":300,"ItemType":5,"BagTabType":2,"Overlying":99,"Quality":2,"ItemSubtype":1,"BasicAttribute":{"id":9,"value":10}},
            {"ID":301,"ItemType":5,"BagTabType":2,"Overlying":99,"Quality":2,"ItemSubtype":4}]
            """, """ "Skills":[],"BasicAttribute":{"id":0} """);
        Table("Equip_Upgrade", """[{"ID":1,"Group":1,"Level":1,"AttriType1":9,"AttriNum1":40},{"ID":2,"Group":2,"Level":1,"AttriType1":5,"AttriNum1":20}]""");
        // Break halo level 1 reads row 1000: UpNum 2000 raises the level's share by a fifth, then
        // Num1 adds 5 attack and Num2 adds 7 health.
        Table("Equip_Break", """[{"ID":1000,"UpNum":2000,"Num1":5,"Num2":7,"Num3":9,"UpCondition":1}]""");
        // Inlay halo level 2 reads row 1001, where 5000 adds half to the gems.
        Table("Equip_GemRing", """[{"ID":1001,"Addition":5000}]""");
        Table("Equip_Wash", """[{"ID":1,"Quality":3,"Position":1,"Type":20,"Num":100,"Random":[]}]""");
        Table("ConstValueTableData", """[{"ID":81,"IDValueArray":[{"id":1,"value":0},{"id":2,"value":1000}]}]""");
    }

    [Fact]
    public void What_is_worn_adds_up_as_worked_out_by_hand()
    {
        BagModel.Initialize(new()
        {
            BreakHalolevel = 1, InlayGemHaloLevel = 2,
            Equipments = { Piece(1, Sword, isWorn: true, forging: 2500), Piece(2, Helmet, isWorn: true) },
            InlayGems = { new ItemGem { ItemId = 301 }, new ItemGem { ItemId = 300 }, new ItemGem { ItemId = 300 } },
        });

        // The sword: 100 by itself, 40 x 1.2 + 5 by its level, a tenth of both rounded up by its quality, a quarter of 100 by forging.
        var sword = EquipModel.WornEquipDict[EquipType.Weapon];
        // The tenth is taken of 100 + 53 = 153, and 15.3 becomes 16; forging counts from the bare
        // 100. The sum is 194.
        Assert.Equal(100 + 53 + 16 + 25, sword.Attack);
        // Attack weighs 2 in battle power, but the 16 from quality is left out of the piece's own
        // power: 2 x (194 - 16) = 356.
        Assert.Equal(sword.Attack * 2, sword.BattlePower + 16 * 2);
        // Two gems of 10, a tenth more by the soul gem, half more by the halo.
        Assert.Equal(sword.Attack + 33, EquipModel.TotalAttack);
        // 50 by itself, 20 x 1.2 = 24 by its level and 7 from the break halo make 81.
        Assert.Equal(50 + 20 * 12 / 10 + 7, EquipModel.TotalHP);
        // Health weighs 1 and the gems' 33 attack weighs 2: 356 + 81 + 66 = 503.
        Assert.Equal(sword.BattlePower + EquipModel.TotalHP + 33 * 2, EquipModel.BattlePower);
        Assert.Equal(EquipModel.BattlePower, UserInfoModel.BattlePower);
        Assert.Equal(Sword, CharacterModel.WeaponID);
    }

    [Fact]
    public void A_helmet_put_on_leaves_the_weapon_in_its_place()
    {
        BagModel.Initialize(new() { Equipments = { Piece(1, Sword, isWorn: true), Piece(2, Helmet) } });
        // The piece is still unworn here; the selection alone changes nothing until the answer
        // comes.
        EquipModel.SetSelectEquipData(EquipModel.GetPropsByInstanceID(2), EquipType.Helmet);

        EquipModel.WearEquip(new() { Wear = true });

        Assert.Equal(Sword, CharacterModel.WeaponID);
        Assert.True(EquipModel.GetPropsByInstanceID(2)!.isWorn);
    }

    [Fact]
    public void An_answer_that_takes_a_piece_off_empties_its_slot()
    {
        BagModel.Initialize(new() { Equipments = { Piece(1, Sword, isWorn: true), Piece(2, Helmet, isWorn: true) } });
        EquipModel.SetSelectEquipData(EquipModel.GetPropsByInstanceID(1), EquipType.Weapon);

        EquipModel.WearEquip(new() { Wear = false });

        // The slot's key must go as well, not just its value, or the comparison with a single key
        // fails.
        Assert.Equal([EquipType.Helmet], EquipModel.WornEquipDict.Keys);
        Assert.Equal((0, 0), (CharacterModel.WeaponID, EquipModel.TotalAttack));
        Assert.False(EquipModel.GetPropsByInstanceID(1)!.isWorn);
    }

    [Fact]
    public void A_comparison_foretells_what_changes_with_the_halos_of_the_set()
    {
        // The halo needs 4000 of forging over the whole set and doubles what forging gives. The
        // worn pieces have 3000 + 2000 = 5000; with the other sword it is 1000 + 2000 = 3000, too
        // little.
        Table("Equip_ForgingRing", """[{"ID":1000,"Condition":4000,"Addition":10000}]""");
        BagModel.Initialize(new()
        {
            ForgeHaloLevel = 1,
            Equipments = { Piece(1, Sword, isWorn: true, forging: 3000), Piece(2, Helmet, isWorn: true, forging: 2000), Piece(3, Sword, forging: 1000) },
        });
        var (attack, health) = (EquipModel.TotalAttack, EquipModel.TotalHP);
        var other = EquipModel.GetPropsByInstanceID(3)!;

        // Must be asked before the sword is changed, so that the forecast is made from the old set
        // and later compared with the real one.
        var foretold = EquipModel.GetTotalsWith(other);

        // Without the better forged sword the halo goes out, under which the helmet had twice its ten.
        EquipModel.SetSelectEquipData(other, EquipType.Weapon);
        EquipModel.WearEquip(new() { Wear = true });
        // The old sword had 30 by forging, doubled to 60, and the new one has a plain 10, hence 50
        // less; the helmet falls from 20 to 10.
        Assert.Equal((attack - 50, health - 10), (EquipModel.TotalAttack, EquipModel.TotalHP));
        Assert.Equal((PlayerState.Describe(EquipModel.Worn.All), EquipModel.BattlePower), (PlayerState.Describe(foretold.All), foretold.BattlePower));
    }

    [Fact]
    public void A_worn_piece_keeps_its_strength_when_the_server_tells_of_it_again()
    {
        BagModel.Initialize(new() { BreakHalolevel = 1, Equipments = { Piece(1, Sword, isWorn: true) } });
        // Holds on to the object itself, so the check below also sees whether the second message
        // spoils a piece already handed out.
        var (sword, power) = (EquipModel.WornEquipDict[EquipType.Weapon], EquipModel.GetWornEquipData(EquipType.Weapon));

        BagModel.SetPropsCount(1, Sword, 1);

        Assert.Equal((100 + 53 + 16, 53, power), (sword.Attack, sword.UpgradeAttack, EquipModel.GetWornEquipData(EquipType.Weapon)));
    }

    [Fact]
    public void A_rare_washed_attribute_counts_once_however_often_it_is_added_up()
    {
        var piece = Piece(1, Sword, isWorn: true);
        // 5000 adds half to the 100 in the wash table, which makes 150.
        piece.WashRefineAddAttr.Add(new ItemAttribute { Id = 20, Val = 5000 });
        BagModel.Initialize(new() { Equipments = { piece } });

        // Adding up again must start from the piece's own values; if a result were fed back, 150
        // would grow with each call.
        EquipModel.CalculateAttr();
        EquipModel.CalculateAttr();

        Assert.Equal(150, EquipModel.Worn.All.Single(entry => entry.id == 20).value);
    }

    [Fact]
    public void The_player_is_asked_before_the_better_washing_result_is_lost()
    {
        var piece = PropsEquipData.GetOne(Sword, 1);
        piece.RefreshWashAttribute([new ItemAttribute { Id = 20, Val = 2000 }]);

        // 1000 is below the 2000 in force, so a question is due; 3000 is above it and needs none.
        piece.RefreshNewWashAttribute([new ItemAttribute { Id = 20, Val = 1000 }]);
        Assert.True(piece is { NeedWashConfirm: true, IsNewWashBetter: false });
        piece.RefreshNewWashAttribute([new ItemAttribute { Id = 20, Val = 3000 }]);
        Assert.True(piece is { NeedWashConfirm: false, IsNewWashBetter: true });
    }

    /// <summary>
    /// Level 1 matches the rows of Equip_Upgrade, and forging is in ten-thousandths, so 2500 is a
    /// quarter.
    /// </summary>
    private static ItemEquip Piece(long id, int itemID, bool isWorn = false, int forging = 0) =>
        new() { Id = id, ItemId = itemID, Count = 1, Level = 1, State = isWorn ? 1 : 0, ForgeRandomAddAttr = forging };
}
