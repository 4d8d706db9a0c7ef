using Com.Zelk.Protocol;
using Zelk.Server.Accounts;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Social;

/// <summary>What the lobby asks for of the company: the server's chat channel, and rankings that nobody stands in yet.</summary>
internal sealed class SocialFeature : Feature
{
    // The client asks for new messages only while it knows a channel.
    [Answers(GameProtocolNumber.CmdChatChannelReq)]
    public static Answer ListChannels(Player player) => Answer.With(new ChatChannelResp
    {
        Channels = { new ChatChannelProtocal { ChatType = ChatType.ServerChat, ChannelId = LoginService.ServerId } },
    });

    [Answers(GameProtocolNumber.CmdRankListReq)]
    public static Answer ShowRanking(Player player, RankListReq request) =>
        Answer.With(new RankListResp { Rank = new RankList { RankId = request.RankId } });
}
