using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Packs;

/// <summary>Gift packs, the first recharge and packs without a price. Nobody has bought any yet.</summary>
internal sealed class PackFeature : Feature
{
    public override IEnumerable<IMessage> Greet(Player player) =>
    [
        new GiftInfoListNotify(),
        new FirstRechargeNotify(),
        new ZeroGiftNotify { StartTimeMs = player.Profile.CreateTimeMs },
        new DirectRechargeNotify(),
    ];
}
