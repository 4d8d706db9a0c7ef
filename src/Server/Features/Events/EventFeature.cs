using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Events;

/// <summary>The patrols. None has begun yet.</summary>
internal sealed class EventFeature : Feature
{
    public override IEnumerable<IMessage> Greet(Player player) => [new PatrolTreasureChestNotify()];
}
