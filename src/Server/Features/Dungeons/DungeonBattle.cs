/*
 * Handles what a player asks for during a dungeon battle and settles it at the end. The battle
 * lives in DungeonState.Battle, which DungeonFeature.Start fills together with the time it began;
 * while it is null, revivals, buffs and the end are refused. End pays out and may raise the
 * highest difficulty won, on which Start and Sweep depend. The counts of revivals and buffs are
 * part of the battle, so they are gone once End or Close empties it.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Dungeons;

/// <summary>A battle in a dungeon: what it may ask for, how it ends, and what is left of one that was interrupted.</summary>
internal sealed class DungeonBattle : Feature
{
    [Answers(GameProtocolNumber.CmdDungeonsReliveReq)]
    public static Answer Revive(Player player)
    {
        if (player.State<DungeonState>().Battle is not { } battle)
            return ErrorCode.DungeonNotStart;
        if (battle.ReliveCount >= TableDataSystem.GetConstant(Constant.DungeonRevivals))
            return ErrorCode.DungeonRelieveNotEnough;
        battle.ReliveCount++;
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdDungeonsWatchSkillReq)]
    public static Answer Strengthen(Player player, DungeonsWatchSkillReq request)
    {
        if (player.State<DungeonState>().Battle is not { } battle)
            return ErrorCode.DungeonNotStart;
        // Ads caps how often the same buff may be taken in one battle: with Ads at 2 and the id
        // twice in WatchBuffs, a third request is refused. Other buffs do not use up this count.
        if (TableDataSystem.GetSingleDailyDungeonBuffTableData(request.BuffId) is not { } buff
            || battle.WatchBuffs.Count(id => id == buff.ID) >= buff.Ads)
            return ErrorCode.RequestParamError;
        battle.WatchBuffs.Add(buff.ID);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdDungeonsBattleEndReq)]
    public static Answer End(Player player, DungeonsBattleEndReq request)
    {
        var state = player.State<DungeonState>();
        if (state.Battle is not { } battle || DungeonFeature.Find(player, battle.DungeonsId) is not var (row, dungeon))
            return ErrorCode.DungeonNotStart;
        // Only a victory must have lasted a least time. The refusal leaves Battle in place, so the
        // end can be reported again later.
        if (request.IsWin && player.Clock.Since(state.Begun) < LeastTimeOf(player, row))
            return ErrorCode.DungeonNotEnd;
        // Emptied before anything is paid out, so a repeated request finds no battle and gets no
        // second reward.
        state.Battle = null;
        var reply = new DungeonsBattleEndResp();
        foreach (var reward in Goods.Of((request.IsWin ? row.Reward : row.LostReward) ?? []))
        {
            player.Gain(reward);
            reply.Items.Add(reward.ToItem());
        }
        // HasPassMax only grows: winning difficulty 2 after difficulty 5 pays the reward but
        // leaves it at 5.
        if (request.IsWin && row.Difficulty > dungeon.HasPassMax)
        {
            dungeon.HasPassMax = row.Difficulty;
            DungeonFeature.Tell(player, dungeon);
        }
        return Answer.With(reply);
    }

    [Answers(GameProtocolNumber.CmdDungeonsBattleAbandonReq)]
    public static Answer Abandon(Player player)
    {
        // Giving up pays nothing, not even LostReward, and the entry taken by Start stays used.
        Close(player);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdDungeonsUncompletedBattleReq)]
    public static Answer ShowInterrupted(Player player)
    {
        var battle = player.State<DungeonState>().Battle;
        return Answer.With(new DungeonsUncompletedBattleResp { HasUncompletedBattle = battle != null, Battle = battle });
    }

    public static void Close(Player player) => player.State<DungeonState>().Battle = null;

    // The group's first row speaks for the map.
    private static TimeSpan LeastTimeOf(Player player, DailyDungeonTableData dungeon) =>
        TableDataSystem.GetAllDailyWaveTableData().FirstOrDefault(wave => wave.WaveID == dungeon.DailyWaveID) is { RoomAssetNames: [var room, ..] }
            ? player.Rooms.Find(room).LeastTime : TimeSpan.Zero;
}
