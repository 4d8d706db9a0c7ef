using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Draws;

/// <summary>The boxes of equipment and heroes. Nobody has opened one yet.</summary>
internal sealed class DrawFeature : Feature
{
    private const int HeroBox = 1001;

    public override IEnumerable<IMessage> Greet(Player player) =>
        [new OpenEquipBoxNotify(), new HeroBoxNotify { HeroBoxes = { new HeroBoxProtocol { HeroBoxId = HeroBox } } }];
}
