/*
 * Checks month cards, whose end depends on a clock moved through the field passed, and the mark
 * for a gained VIP level.
 */
using Com.Zelk.Protocol;
using GameFramework;

namespace Zelk.Player.Tests.Profile;

public sealed class PrivilegeTests : GameTest
{
    private const long Now = 1_000_000_000;
    private const int Day = 86_400_000;

    private long passed;

    /// <summary>
    /// Up to one day left shows 0 days; beyond that, whole days plus one: a day and a second show
    /// 2, exactly two days show 3. The power bonus of 20 holds in each case.
    /// </summary>
    [Theory]
    [InlineData(1000, 0)]
    [InlineData(Day, 0)]
    [InlineData(Day + 1000, 2)]
    [InlineData(2 * Day, 3)]
    public void A_month_card_ends_by_the_clock(int left, int days)
    {
        Table("MonthCardTableData", """[{"ID":2000,"PowerMax":20}]""");
        TimerSystem.MonotonicMilliseconds = () => passed;
        TimerSystem.ResetSeverTimestamp(Now, 0);
        MonthCardModel.UpdateMonthCardData(new() { Card = { new CardProtocol { CardTypeId = 2, ExpiredTimeMs = Now + left } } });

        Assert.Equal((days, 20), (MonthCardModel.SuperMonthCardLastDays, MonthCardModel.GetPowerBuffAdditionValue()));
        MonthCardModel.UpdateMonthCardData(new() { Card = { new CardProtocol { CardTypeId = 1, ExpiredTimeMs = Now + 1 } } });
        // The clock now stands exactly on the super card's end, which already counts as over.
        passed = left;
        Assert.Equal((false, false, 0), (MonthCardModel.IsHasMonthCard, MonthCardModel.IsHasSuperMonthCard, MonthCardModel.GetPowerBuffAdditionValue()));
    }

    [Fact]
    public void Only_a_level_gained_while_playing_is_celebrated()
    {
        // The first level heard of is no gain.
        VipModel.UpdateVipData(new() { Level = 3 });
        VipModel.UpdateVipData(new() { Level = 3 });
        Assert.False(VipModel.isVIPLevelUp);
        VipModel.UpdateVipData(new() { Level = 4 });
        // Hearing level 4 again must not clear the mark.
        VipModel.UpdateVipData(new() { Level = 4 });
        Assert.True(VipModel.isVIPLevelUp);
    }
}
