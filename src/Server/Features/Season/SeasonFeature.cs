using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Season;

/// <summary>The season pass. No season has begun yet.</summary>
internal sealed class SeasonFeature : Feature
{
    public override IEnumerable<IMessage> Greet(Player player) => [new ActiveNotify()];
}
