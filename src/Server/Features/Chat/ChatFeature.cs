using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Accounts;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Chat;

/// <summary>The server's chat channel, in which nobody has spoken yet.</summary>
internal sealed class ChatFeature : Feature
{
    public override IEnumerable<IMessage> Greet(Player player) => [new RedPackInfoNotify()];

    // The client asks for new messages only while it knows a channel.
    [Answers(GameProtocolNumber.CmdChatChannelReq)]
    public static Answer ListChannels(Player player) => Answer.With(new ChatChannelResp
    {
        Channels = { new ChatChannelProtocal { ChatType = ChatType.ServerChat, ChannelId = LoginService.ServerId } },
    });
}
