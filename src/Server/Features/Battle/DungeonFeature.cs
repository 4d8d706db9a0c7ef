using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Battle;

/// <summary>The daily dungeons. None can be entered yet.</summary>
internal sealed class DungeonFeature : Feature
{
    public override IEnumerable<IMessage> Greet(Player player) => [new DungeonsInitNotify()];
}
