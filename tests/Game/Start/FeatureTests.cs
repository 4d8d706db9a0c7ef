using Com.Zelk.Protocol;
using GameFramework;

namespace Zelk.Game.Tests.Start;

public sealed class FeatureTests : PlayTest
{
    [Fact]
    public void A_feature_that_fails_on_a_push_keeps_it_from_nobody_else()
    {
        PlayAsGuest();
        var known = UserInfoModel.Diamond;
        GameFeatures.TakersOf(GameProtocolNumber.CmdCurrencyUpdateNotify).Insert(0, static _ => throw new InvalidOperationException());
        Earn("item gain 2 100");
        Pass(1);
        Assert.Equal(known + 100, UserInfoModel.Diamond);
    }
}
