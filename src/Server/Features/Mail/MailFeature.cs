using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Mail;

/// <summary>The mailbox. Nobody has written yet.</summary>
internal sealed class MailFeature : Feature
{
    public override IEnumerable<IMessage> Greet(Player player) => [new MailInitNotify()];
}
