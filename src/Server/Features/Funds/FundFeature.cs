using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Funds;

/// <summary>Funds. Nobody has bought one yet.</summary>
internal sealed class FundFeature : Feature
{
    public override IEnumerable<IMessage> Greet(Player player) => [new FundNotify()];
}
