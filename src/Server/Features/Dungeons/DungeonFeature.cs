/*
 * Keeps a record for each daily dungeon and decides who may enter or sweep it. The table rows are
 * single difficulties, and those with the same Order belong to one dungeon and share its record.
 * Prepare creates the records, Find pairs a row with its record, and Start and Sweep check and
 * count on that pair before Tell sends it to the player. Start leaves the new battle in
 * DungeonState, where DungeonBattle takes over; Sweep pays the reward without a battle.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Battle;
using Zelk.Server.Features.Stages;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Dungeons;

/// <summary>The daily dungeons: a few entries a day into each, harder ones after each victory, and sweeps of those that were won.</summary>
internal sealed class DungeonFeature : Feature
{
    public override void Prepare(Player player)
    {
        var known = player.State<DungeonState>().Dungeons;
        foreach (var group in Rows.Select(static row => row.Order).Distinct())
            if (known.All(dungeon => dungeon.GroupId != group))
                known.Add(new DungeonsProtocal { GroupId = group });
    }

    public override IEnumerable<IMessage> Greet(Player player) => [new DungeonsInitNotify { Dungeons = { player.State<DungeonState>().Dungeons } }];

    public override void BeginDay(Player player, bool isNewWeek)
    {
        // HasPassMax is left alone, so difficulties once won stay open for sweeps on later days.
        foreach (var dungeon in player.State<DungeonState>().Dungeons)
        {
            (dungeon.FreeCount, dungeon.AdvCount, dungeon.SweepCount) = (0, 0, 0);
            Tell(player, dungeon);
        }
    }

    [Answers(GameProtocolNumber.CmdDungeonsBattleStartReq, ModuleName.SecretDaily)]
    public static Answer Start(Player player, DungeonsBattleStartReq request)
    {
        if (Find(player, request.DungeonsId) is not var (row, dungeon))
            return ErrorCode.RequestParamError;
        // One step beyond the best victory is allowed: after winning 3, a player may start 4 but
        // not 5. A new record stands at 0 and allows difficulty 1.
        if (!IsOpen(player, row) || row.Difficulty > dungeon.HasPassMax + 1)
            return ErrorCode.DungeonDifficultyError;
        // Free entries go first, then those counted in AdvCount, and tickets are paid only when
        // both are used up. The checks stand above this, so a refused difficulty costs no entry.
        if (dungeon.FreeCount < TableDataSystem.GetConstant(Constant.FreeDungeonEntries))
            dungeon.FreeCount++;
        else if (dungeon.AdvCount < TableDataSystem.GetConstant(Constant.DungeonEntriesForVideo))
            dungeon.AdvCount++;
        else if (!player.TryPay(out var shortage, row.Tickets))
            return shortage;
        // Comes after the entry is granted, so a refused start leaves a running battle alone, and
        // before the new battle is stored, so that closing cannot wipe it.
        BattleFeature.Close(player);
        var state = player.State<DungeonState>();
        (state.Battle, state.Begun) = (new DungeonsBattleProtocal { DungeonsId = row.ID }, player.Clock.Now);
        Tell(player, dungeon);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdDungeonsBattleSweepReq, ModuleName.SecretDaily)]
    public static Answer Sweep(Player player, DungeonsBattleSweepReq request)
    {
        if (Find(player, request.DungeonsId) is not var (row, dungeon))
            return ErrorCode.RequestParamError;
        // Stricter than Start by one step: with HasPassMax at 3, difficulty 3 can be swept, but 4
        // must first be won in battle.
        if (row.Difficulty > dungeon.HasPassMax)
            return ErrorCode.DungeonDifficultyError;
        if (dungeon.SweepCount >= TableDataSystem.GetConstant(Constant.DungeonSweeps))
            return ErrorCode.DungeonSweepNotEnough;
        dungeon.SweepCount++;
        player.GainAndShow(Goods.Of(row.Reward));
        Tell(player, dungeon);
        return ErrorCode.NoError;
    }

    /// <returns>The row of a difficulty and what the player has done in its dungeon.</returns>
    public static (DailyDungeonTableData Row, DungeonsProtocal Dungeon)? Find(Player player, int id) =>
        TableDataSystem.GetSingleDailyDungeonTableData(id) is { } row
        && player.State<DungeonState>().Dungeons.FirstOrDefault(dungeon => dungeon.GroupId == row.Order) is { } dungeon
            ? (row, dungeon) : null;

    /// <summary>
    /// The clone fixes the record as it is now; later changes to the player's state do not reach a
    /// message already made.
    /// </summary>
    public static void Tell(Player player, DungeonsProtocal dungeon) => player.Push(new DungeonsUpdateNotify { Dungeon = dungeon.Clone() });

    private static IEnumerable<DailyDungeonTableData> Rows => TableDataSystem.GetAllDailyDungeonTableData();

    /// <summary>
    /// A row whose UnlockNum.id leads to no chapter row counts as closed.
    /// </summary>
    private static bool IsOpen(Player player, DailyDungeonTableData row) =>
        TableDataSystem.GetSingleMainStageChapterTableData(row.UnlockNum.id) is { } room
        && StageFeature.IsOpen(player, (BattleMode)room.Mode, room.StageID, room.SubStageID);
}
