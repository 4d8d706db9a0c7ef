/*
 * Keeps the latest ranking for each row of the rank table, filled from the server. Refresh sends
 * one request per row, and Take turns a good reply into a ranking, then asks for the leader's
 * profile in a second request. Event_OnRankUpdate is raised when the last list has been answered,
 * without waiting for those profiles; each of them raises Event_OnRankFirstUserInfoUpdate when it
 * arrives.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>All rankings, as they were last asked for.</summary>
public static class RankModel
{
    private static readonly Dictionary<int, RankGameData> rankDict = [];
    private static int round;
    private static int awaited;

    static RankModel() => Statics.Register(typeof(RankModel), Clear, Connect, isOfAccount: true);

    /// <summary>All rankings have come, or failed to.</summary>
    public static event Action? Event_OnRankUpdate;

    public static event Action? Event_OnRankFirstUserInfoUpdate;

    public static IReadOnlyDictionary<int, RankGameData> RankDict => rankDict;

    public static RankGameData MainStageNormalRankData => Get(RankType.MainStageNormal);

    public static RankGameData MainStageHardRankData => Get(RankType.MainStageHard);

    public static RankGameData MainStageAbyssRankData => Get(RankType.MainStageAbyss);

    public static RankGameData MowRankData => Get(RankType.Mow);

    public static RankGameData LevelRankData => Get(RankType.UserLevel);

    public static RankGameData CupRankData => Get(RankType.Cup);

    /// <returns>An empty ranking for one that isn't known.</returns>
    public static RankGameData Get(int id) => rankDict.GetValueOrDefault(id) ?? new(id);

    /// <summary>Asks for all rankings. The old ones stay until the new ones are there.</summary>
    public static void Refresh()
    {
        // Every request remembers its round, so only replies to the newest call count. If round 2
        // starts while round 1 still has three replies out, those three are dropped and can't
        // lower the new count.
        var started = ++round;
        var rows = TableDataSystem.GetAllRankTableData();
        // Set before the first send, because each reply counts it down.
        awaited = rows.Count;
        foreach (var row in rows)
            NetworkSystem.Send(new RankListReq { RankId = row.ID }, data =>
            {
                if (started != round) return;
                // One that fails is an empty one, or the screen would wait for ever.
                rankDict[row.ID] = data.isSucceed && data.Message<RankListResp>() is { Rank: not null } reply ? Take(row.ID, reply) : new(row.ID);
                if (--awaited == 0) Event_OnRankUpdate.Raise();
            });
    }

    /// <summary>
    /// With an empty list no second request goes out, and the leader's fields keep their defaults.
    /// </summary>
    private static RankGameData Take(int id, RankListResp reply)
    {
        var rank = new RankGameData(id) { isLiked = reply.IsPraise, myRankData = new(id, reply.MyRankInfo) };
        rank.rankItemDataList.AddRange(reply.Rank.RankInfo.Select(info => new RankItemData(id, info)));
        if (rank.rankItemDataList is [{ rankInfo: { } first }, ..])
            rank.rankFirstSeqNum = NetworkSystem.Send(new OtherPlayerReq { RoleId = first.Order.Id }, data =>
            {
                // A newer list may have come meanwhile.
                if (data.isSucceed && rankDict.GetValueOrDefault(id) == rank) TakeFirst(rank, data.Message<OtherPlayerResp>());
            });
        return rank;
    }

    private static void TakeFirst(RankGameData rank, OtherPlayerResp reply)
    {
        (rank.rankFirstUserInfo, rank.rankFirstEquip, rank.rankFirstHero) = (reply.PlayerShowInfo, reply.Equip, reply.Hero);
        Event_OnRankFirstUserInfoUpdate.Raise();
    }

    /// <summary>
    /// The round moves on instead of going back to 0: a list reply still on its way then finds
    /// another number and can't put old rankings back.
    /// </summary>
    private static void Clear()
    {
        rankDict.Clear();
        (round, awaited) = (round + 1, 0);
    }

    private static void Connect() => RedDotManager.Event_Refresh += static () =>
    {
        if (ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Rank)) Refresh();
    };
}
