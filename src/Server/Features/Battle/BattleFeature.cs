/*
 * Takes a battle of the main mode from its start through its rooms. Start charges action points
 * and puts a fresh Snapshot into BattleState; LeaveRoom advances it one room at a time, holding
 * the client's report against BattleBounds; Close drops it. Without a Snapshot there is no battle,
 * and LeaveRoom and SetHealth refuse. CanResume decides whether ShowInterrupted offers the battle
 * again. BattleHelp and BattleResult work on the same state, and BattleResult calls CountKills and
 * Close when the battle ends.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Features.Dungeons;
using Zelk.Server.Features.Stages;
using Zelk.Server.Features.Unlocking;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Battle;

/// <summary>A battle of the main mode from its start on, kept room by room so that an interrupted one can go on.</summary>
internal sealed class BattleFeature : Feature
{
    /// <summary>
    /// After 2 spins on a day, the next battle starts with 1 left.
    /// </summary>
    private const int RoulettesOfDay = 3;
    /// <summary>
    /// Compared with TypeID in the unit table. BattleBounds has its own constant for this, and the
    /// two must agree.
    /// </summary>
    private const int Boss = 5;

    /// <summary>
    /// Also the list of modes that can be started: one without an entry is refused as a bad
    /// parameter.
    /// </summary>
    private static readonly Dictionary<BattleMode, ModuleName> modules = new()
    {
        [BattleMode.Nomal] = ModuleName.MainStageNormal,
        [BattleMode.Hard] = ModuleName.MainStageHard,
        [BattleMode.Abyss] = ModuleName.MainStageAbyss,
    };

    /// <summary>
    /// Only the day's totals start over; a battle under way keeps the counts it was given at its
    /// start.
    /// </summary>
    public override void BeginDay(Player player, bool isNewWeek) => player.State<BattleState>().Today = new BattleOffers();

    [Answers(GameProtocolNumber.CmdStartBattleReq)]
    public static Answer Start(Player player, StartBattleReq request)
    {
        if (!modules.TryGetValue(request.Mode, out var module))
            return ErrorCode.RequestParamError;
        if (!Modules.IsOpen(player, module) || !StageFeature.IsOpen(player, request.Mode, request.Stage, request.SubStage))
            return ErrorCode.ChapterModeLock;
        // Paid after the other checks, so that a locked stage costs no action points.
        if (!player.TryPay(out _, ((int)Currency.ActionPoint, GameConfig.GetEnterStageActionPointCost())))
            return ErrorCode.ChapterBattleEnergyNotEnough;

        var state = player.State<BattleState>();
        // Today may still be null here. BattleHelp uses it without a check, relying on this line.
        var used = state.Today ??= new BattleOffers();
        var battle = new UncompleteBattleProtocol
        {
            Mode = request.Mode,
            Stage = request.Stage,
            SubStage = request.SubStage,
            TodayReliveLeftCount = GameConfig.GetDiamondRebornMaxCount() - used.DiamondRevives,
            TodayFreeReliveLeftCount = GameConfig.GetADRebornMaxCount() - used.FreeRevives,
            TodayRouletteLeftCount = RoulettesOfDay - used.Spins,
            WatchAdvAcquireAllSkillsCount = GameConfig.GetADGetAllSkillOnBattleMaxCount(),
            Hp = request.Hp,
        };
        // Without a known health the hero would wake up dead.
        state.Snapshot = battle;
        // A battle begun without health becomes resumable in Keep, with the first report that is
        // accepted.
        state.CanResume = request.Hp > 0;
        (state.Kills, state.Begun) = (0, player.Clock.Now);
        // FirstRoomLoot subtracts what this list holds, so entries of an earlier battle would
        // shorten the pay of this one.
        state.FirstRoom.Clear();
        DungeonBattle.Close(player);
        player.Report(ConditionType.OpenNormalChapter1003);
        return Answer.With(new StartBattleResp
        {
            TodayReliveLeftCount = battle.TodayReliveLeftCount,
            TodayFreeReliveLeftCount = battle.TodayFreeReliveLeftCount,
            TodayRouletteLeftCount = battle.TodayRouletteLeftCount,
            WatchAdvAcquireAllSkillsCount = battle.WatchAdvAcquireAllSkillsCount,
        });
    }

    [Answers(GameProtocolNumber.CmdPassNextRoomReq)]
    public static Answer LeaveRoom(Player player, PassNextRoomReq request)
    {
        var state = player.State<BattleState>();
        if (state.Snapshot is not { } battle || request.Stage != battle.Stage || request.SubStage != battle.SubStage)
            return ErrorCode.ChapterBattleDataNotStart;
        var bounds = new BattleBounds(player);
        // The number of rooms already left is also the index of the one being left now. Before the
        // first is left, no room matches the Snapshot's ChapterId, FindIndex gives -1 and Left is
        // 0.
        var room = bounds.Left;
        // Rooms are left in order and one by one: the reported chapter must be the next in the
        // list, and the time since the start must suffice for it too. Past the last room the
        // lookup gives null, which refuses a further report.
        if (bounds.Rooms.ElementAtOrDefault(room)?.ChapterID != request.ChapterId || !bounds.HasTimeFor(room + 1))
            return ErrorCode.ChapterBattleDataError;

        // Has to run before ChapterId changes, since CountKills finds the room through
        // bounds.Left, and before Loot, which is limited by the total of kills.
        CountKills(player, bounds, request.KillNum, request.KillMonsterRecords);
        // By now the first room's gold has landed long ago.
        if (room == 1)
            player.TellAmount((int)Currency.Gold);
        battle.ChapterId = request.ChapterId;
        // The last one counts once the battle is won.
        if (room + 1 < bounds.Rooms.Count)
            StageFeature.Reach(player, battle.Mode, battle.Stage, battle.SubStage, request.ChapterId);
        battle.RoomName = bounds.Rooms[room].RoomAssetNames.Contains(request.RoomName) ? request.RoomName : "";
        // Level comes first because the limit of experience depends on it; a level without a row
        // in the table leaves 0.
        battle.Level = BattleBounds.Level(request.Level);
        battle.Exp = BattleBounds.Experience(battle.Level, request.Exp);
        // The client reports all loot since the start, not just this room's, so the list is
        // replaced and not added to.
        battle.ItemList.Clear();
        battle.ItemList.AddRange(bounds.Loot(request.ItemList, room + 1));
        battle.SkillIds.Clear();
        battle.SkillIds.AddRange(BattleBounds.Skills(request.SkillIds));
        battle.UsedReborns = Math.Max(request.UsedReborns, 0);
        battle.UsedShieldCount = Math.Max(request.UsedShieldCount, 0);
        battle.UsedShieldValue = Math.Max(request.UsedShieldValue, 0);
        battle.HealthPrice = Math.Max(request.HealthPrice, 0);
        return Keep(player, request.Hp);
    }

    [Answers(GameProtocolNumber.CmdBattlePlayerHpReq)]
    public static Answer SetHealth(Player player, BattlePlayerHpReq request) =>
        player.State<BattleState>().Snapshot == null ? ErrorCode.ChapterBattleDataNotStart : Keep(player, request.Hp);

    [Answers(GameProtocolNumber.CmdUncompletedBattleReq)]
    public static Answer ShowInterrupted(Player player) =>
        Answer.With(new UncompletedBattleResp { Data = player.State<BattleState>() is { CanResume: true } battle ? battle.Snapshot : null });

    /// <summary>
    /// Succeeds even when no battle is under way, and gives no action points back.
    /// </summary>
    [Answers(GameProtocolNumber.CmdAbandonLastBattleReq)]
    [Answers(GameProtocolNumber.CmdAbandonBattleReq)]
    public static Answer Abandon(Player player)
    {
        Close(player);
        return ErrorCode.NoError;
    }

    /// <summary>
    /// Kills, Begun and FirstRoom keep their old values until Start resets them.
    /// </summary>
    public static void Close(Player player)
    {
        player.State<BattleState>().Snapshot = null;
        player.State<BattleState>().CanResume = false;
    }

    /// <summary>Counts those who fell in the room under way.</summary>
    internal static void CountKills(Player player, BattleBounds bounds, int killed, IEnumerable<KillMonsterProtocal> records)
    {
        // What the records below may use up together: with 10 kills, records of 6 and 7 count as 6
        // and 4.
        var kills = BattleBounds.Kills(killed);
        // HasBoss indexes the list of rooms, so callers must make sure that a room is still under
        // way.
        var hasBoss = bounds.HasBoss(bounds.Left);
        player.State<BattleState>().Kills += kills;
        player.Report(ConditionType.NormalChapterKillNum1048, amount: kills);
        foreach (var record in records)
        {
            var count = Math.Clamp(record.MonsterCount, 0, kills);
            // An unknown monster, or a boss in a room that has none, is skipped without using up
            // kills.
            if (TableDataSystem.GetSingleUnitTableData(record.MonsterId) is not { } unit || (unit.TypeID == Boss && !hasBoss))
                continue;
            kills -= count;
            var condition = unit.TypeID == Boss ? ConditionType.NormalChapterKillBoss1057 : ConditionType.NormalChapterKillMonster1056;
            // Elders and young ones count for the kind whose figure they have.
            player.Report(condition, unit.CharacterID > 0 ? unit.CharacterID : unit.ID, count);
        }
    }

    /// <summary>
    /// Callers must have checked that there is a Snapshot.
    /// </summary>
    private static Answer Keep(Player player, int hp)
    {
        var state = player.State<BattleState>();
        state.Snapshot.Hp = hp;
        state.CanResume = true;
        return ErrorCode.NoError;
    }
}
