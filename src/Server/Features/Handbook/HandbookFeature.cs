using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Handbook;

/// <summary>The monsters that a player has met. Nobody counts them yet.</summary>
internal sealed class HandbookFeature : Feature
{
    public override IEnumerable<IMessage> Greet(Player player) => [new AdvHandbookNotify(), new MowHandbookNotify()];
}
