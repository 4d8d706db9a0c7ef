/*
 * Compares the hero's health, attack and defence before and after the player's belongings change.
 * HeroAttributeData reads the models anew at each construction, so the tests change a model and
 * build another one. The second test also builds one from supposed totals, then wears the piece
 * and expects the same health.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Battle.Tests.Attributes;

/// <summary>What the player owns goes into battle with the hero.</summary>
public sealed class HeroAttributeTests : BattleTest
{
    [Fact]
    public void Every_portrait_and_frame_brings_what_stands_beside_it()
    {
        UserInfoModel.InitializeAvatarData();
        foreach (var avatar in UserInfoModel.AllAvatarDataList.Concat(UserInfoModel.AllAvatarFrameDataList))
        {
            // What is unlocked already counts in the first reading and would show no gain.
            if (avatar.isUnlocked) continue;
            // Read again in each round, since earlier unlocks keep counting.
            var before = Seen();
            UserInfoModel.UpdateAvatar(new HeadAndFrameProtocol { HeadPictureId = avatar.id });
            Assert.Equal(avatar.attributeText, Gain(before));
        }
    }

    [Fact]
    public void What_another_piece_would_change_is_foretold_with_its_runes_and_health_in_percent()
    {
        var helmet = new ItemEquip { Id = 2, ItemId = 1020206, Count = 1, Level = 40, WashRefineAddAttr = { new ItemAttribute { Id = 6, Val = 10000 } } };
        BagModel.Initialize(new() { Equipments = { helmet } });
        RunesModel.InitWeaponRuneGameData([]);
        RunesModel.InitGeneralRuneGameData([new() { TalentType = 30000, Level = 30 }]);
        RunesModel.CalculateAttr(true);
        var piece = EquipModel.GetPropsByInstanceID(2)!;

        // Must come before the piece is worn; afterwards there would be nothing left to foretell.
        var foretold = new HeroAttributeData(1006, EquipModel.GetTotalsWith(piece)).HPMax.Value;

        EquipModel.SetSelectEquipData(piece, piece.EquipType);
        EquipModel.WearEquip(new() { Wear = true });
        Assert.Equal(new HeroAttributeData(1006).HPMax.Value, foretold);
    }

    private static AttributeData[] Seen()
    {
        var all = new HeroAttributeData(1006);
        return [AttributeData.GetOne(5, all.HPMax.Value)!, AttributeData.GetOne(9, all.Attack.Value)!, AttributeData.GetOne(11, all.Defence.Value)!];
    }

    /// <summary>
    /// Drops attributes that stayed equal and joins the rest in the order of Seen, which is the
    /// order that the avatar's text must have.
    /// </summary>
    private static string Gain(AttributeData[] before) => string.Join(' ', Seen().Zip(before)
        .Select(static pair => AttributeData.GetOne(pair.First.id, pair.First.value - pair.Second.value)!).Where(static gain => gain.value != 0));
}
