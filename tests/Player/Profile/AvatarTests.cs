/*
 * Checks progress bar, text and unlocking of an avatar for each kind of condition, against a
 * player at level 25 and VIP level 1 with one feather.
 */
using GameFramework;
using Zelk.Tables;

namespace Zelk.Player.Tests.Profile;

public sealed class AvatarTests : GameTest
{
    private const int Feather = 12;

    public AvatarTests() => Table("Props_Props", """[{"ID":12,"ItemType":3,"BagTabType":2,"Overlying":99,"Skills":[],"BasicAttribute":{"id":0}}]""");

    /// <param name="progress">How full the bar is, and what it says.</param>
    [Theory]
    [InlineData(0, 1, true, true, "0 ")]
    [InlineData(1, 20, true, true, "1.25 20/20")]
    [InlineData(1, 50, false, false, "0.5 25/50")]
    [InlineData(2, 1, true, false, "0.2 1/5")]
    [InlineData(3, 2, false, false, "0.5 1/2")]
    [InlineData(4, 9, true, true, "0 ")]
    public void A_picture_says_how_far_the_way_to_it_is(int condition, int value, bool canUnlock, bool passesOnPress, string progress)
    {
        UserInfoModel.SetLevelAndExp(25, 0);
        VipModel.UpdateVipData(new() { Level = 1 });
        BagModel.SetPropsCount(0, Feather, 1);

        // For level 20 the bar goes on to 25/20 = 1.25 while the text stops at 20/20. Condition 2
        // may be unlocked but not on a press, as one feather of five is there.
        var avatar = new AvatarGameData(new AvatarTableData
        {
            ID = 1, UnlockCondition = new(condition, value), UnlockCost = new(Feather, 5),
        });

        Assert.Equal((canUnlock, passesOnPress), (avatar.CanUnlock, avatar.GetIsCanUnlock()));
        // The invariant culture keeps the decimal point on any machine.
        Assert.Equal(progress, FormattableString.Invariant($"{avatar.unlockProgress} {avatar.unlockProgressText}"));
    }
}
