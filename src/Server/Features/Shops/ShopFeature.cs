using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Shops;

/// <summary>The free boxes of the shop and the exchange of gold. Nobody has used them yet.</summary>
internal sealed class ShopFeature : Feature
{
    public override IEnumerable<IMessage> Greet(Player player) => [new AdvBoxNotify(), new CoinDoubleInfoNotify()];
}
