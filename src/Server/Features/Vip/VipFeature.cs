using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Vip;

/// <summary>VIP levels and month cards. Nobody has bought any yet.</summary>
internal sealed class VipFeature : Feature
{
    public override IEnumerable<IMessage> Greet(Player player) =>
        [new UpdateVipNotify { Level = player.Profile.VipLevel, DayNum = 1 }, new CardNotify()];
}
