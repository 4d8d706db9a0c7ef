/*
 * Shows a ranking and lets a player like its leader once, until BeginDay clears Praised.
 * ShowRanking and Like both take their order from the common Standings. Like notes the ranking in
 * the giver's RankState and sends a Praise parcel, which Take counts in the receiver's RankState.
 * PraiseOf reads that count back when the leader is shown.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Ranks;

/// <summary>The rankings, worked out from what players have reached, and the likes for those who lead them.</summary>
internal sealed class RankFeature : Feature
{
    public override void BeginDay(Player player, bool isNewWeek) => player.State<RankState>().Praised.Clear();

    [Answers(GameProtocolNumber.CmdRankListReq)]
    public static Answer ShowRanking(Player player, RankListReq request)
    {
        // A Standing has scores for six rankings, so a row with ID 7 would read past their end.
        if (TableDataSystem.GetSingleRankTableData(request.RankId) is not { } row || row.ID > Standing.Rankings)
            return ErrorCode.NoConfig;
        var first = player.Others.Common<Standings>().First(player, row.ID, Math.Max(row.ShowLimit, 1));
        var reply = new RankListResp
        {
            Rank = new RankList { RankId = row.ID },
            IsPraise = player.State<RankState>().Praised.Contains(row.ID),
        };
        for (var i = 0; i < first.Count; i++)
        {
            // Index 0 becomes order 1, and only that entry has its likes looked up; the others
            // carry 0.
            var info = new RankInfo
            {
                Order = new RankOrder { Id = first[i].RoleId, Order = i + 1, Score = first[i][row.ID], Praise = i == 0 ? PraiseOf(player, first[i].RoleId, row.ID) : 0 },
                ShowInfo = first[i].Card,
            };
            reply.Rank.RankInfo.Add(info);
            // MyRankInfo stays unset for a player who isn't among those shown.
            if (first[i].RoleId == player.RoleId)
                reply.MyRankInfo = info;
        }
        return Answer.With(reply);
    }

    [Answers(GameProtocolNumber.CmdRankPraiseReq)]
    public static Answer Like(Player player, RankPraiseReq request)
    {
        var praised = player.State<RankState>().Praised;
        if (TableDataSystem.GetSingleRankTableData(request.RankId) is not { } row || row.ID > Standing.Rankings)
            return ErrorCode.NoConfig;
        // A ranking in which nobody stands has no leader to like and is refused with the same code
        // as a repeated like.
        if (praised.Contains(row.ID) || player.Others.Common<Standings>().First(player, row.ID, 1) is not [var first])
            return ErrorCode.RankNotHasPraise;
        praised.Add(row.ID);
        // Neighbours keep nothing.
        if (player.Others.Exists(first.RoleId))
            player.SendParcel(first.RoleId, new Praise { Ranking = row.ID });
        if (row.PraiseReward is { } reward)
            player.GainAndShow(reward);
        return ErrorCode.NoError;
    }

    [Receives]
    public static void Take(Player player, Praise praise)
    {
        var all = player.State<RankState>().Praise;
        all[praise.Ranking] = all.GetValueOrDefault(praise.Ranking) + 1;
    }

    private static int PraiseOf(Player player, long roleId, int ranking)
    {
        // Math.Min keeps a large role id from wrapping: 5000000000 becomes 2147483647, where a
        // plain cast would give 705032704 and might hit another row. A neighbour's likes come from
        // the table, plus one while this player's own like is noted.
        if (TableDataSystem.GetSingleRankNeighbourTableData((int)Math.Min(roleId, int.MaxValue)) is { } neighbour)
            return neighbour.Praise + (player.State<RankState>().Praised.Contains(ranking) ? 1 : 0);
        return player.Others.Look<RankState>(roleId)?.Praise.GetValueOrDefault(ranking) ?? 0;
    }
}
