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
            if (avatar.isUnlocked) continue;
            var before = Seen();
            UserInfoModel.UpdateAvatar(new HeadAndFrameProtocol { HeadPictureId = avatar.id });
            Assert.Equal(avatar.attributeText, Gain(before));
        }
    }

    [Theory]
    [InlineData(20000)]
    [InlineData(30000)]
    public void Runes_that_strengthen_all_do_so_from_their_first_level_on(int rune)
    {
        RunesModel.InitGeneralRuneGameData([]);
        RunesModel.InitWeaponRuneGameData([]);
        var before = Seen();
        RunesModel.GeneralRuneUpgrade(new() { UserTalent = new() { TalentType = rune, Level = 1 } });
        Assert.NotEqual("", Gain(before));
    }

    private static AttributeData[] Seen()
    {
        var all = new HeroAttributeData(1006);
        return [AttributeData.GetOne(5, all.HPMax.Value)!, AttributeData.GetOne(9, all.Attack.Value)!, AttributeData.GetOne(11, all.Defence.Value)!];
    }

    private static string Gain(AttributeData[] before) => string.Join(' ', Seen().Zip(before)
        .Select(static pair => AttributeData.GetOne(pair.First.id, pair.First.value - pair.Second.value)!).Where(static gain => gain.value != 0));
}
