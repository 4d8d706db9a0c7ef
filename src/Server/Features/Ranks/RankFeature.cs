using Com.Zelk.Protocol;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Ranks;

/// <summary>The rankings, in which nobody stands yet.</summary>
internal sealed class RankFeature : Feature
{
    [Answers(GameProtocolNumber.CmdRankListReq)]
    public static Answer ShowRanking(Player player, RankListReq request) =>
        Answer.With(new RankListResp { Rank = new RankList { RankId = request.RankId } });
}
