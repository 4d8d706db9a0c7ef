/*
 * Checks how the takers registered for a server push behave when one of them throws and when a
 * push carries no data. One test has the server send the push, the other hands messages straight
 * to the taker.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Google.Protobuf;
using Zelk.Protocol;

namespace Zelk.Game.Tests.Start;

public sealed class FeatureTests : PlayTest
{
    [Fact]
    public void A_feature_that_fails_on_a_push_keeps_it_from_nobody_else()
    {
        PlayAsGuest();
        var known = UserInfoModel.Diamond;
        // Index 0 puts the throwing taker ahead of those already listed, so the diamonds arrive
        // only if its exception does not end the round.
        GameFeatures.TakersOf(GameProtocolNumber.CmdCurrencyUpdateNotify).Insert(0, static _ => throw new InvalidOperationException());
        Earn("item gain 2 100");
        Pass(1);
        Assert.Equal(known + 100, UserInfoModel.Diamond);
    }

    [Fact]
    public void Pushes_that_bring_nothing_are_heard_and_take_nothing_back()
    {
        PlayAsGuest();
        FriendModel.ReceiveFriendSendAP = true;
        var boxes = AdBoxModel.AdvBoxDict.Count;
        foreach (var push in (IMessage[])[new ActiveUpdateNotify(), new AdvBoxUpdateNotify(), new FriendGiftEnergyChangeNotify { IsReceived = true }, new PetListNotify()])
            Assert.Single(GameFeatures.TakersOf(ProtocolRegistry.NumberOf(push)))(new NetworkGameData { message = push });
        Assert.True(FriendModel.ReceiveFriendSendAP);
        Assert.Equal(boxes, AdBoxModel.AdvBoxDict.Count);
    }
}
