using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Stages;

/// <summary>How far a player has come in each difficulty of the main mode.</summary>
internal sealed class StageFeature : Feature
{
    private const int Unlimited = -1;

    private static readonly BattleMode[] modes = [BattleMode.Nomal, BattleMode.Hard, BattleMode.Abyss];

    public override void Prepare(Player player)
    {
        foreach (var mode in modes)
            PositionOf(player, mode);
    }

    [Answers(GameProtocolNumber.CmdCurrentChapterReq)]
    public static Answer ShowPosition(Player player, CurrentChapterReq request)
    {
        if (!modes.Contains((BattleMode)request.Mode))
            return ErrorCode.RequestParamError;
        var position = PositionOf(player, (BattleMode)request.Mode);
        return Answer.With(new CurrentChapterResp
        {
            Stage = position.Stage, SubStage = position.SubStage, MaxChapterId = position.MaxChapterId, Mode = position.Mode,
        });
    }

    [Answers(GameProtocolNumber.CmdAllRewardChapterReq)]
    public static Answer ShowDrops(Player player) => Answer.With(new AllRewardChapterResp { AllReward = { player.State<StageState>().Drops } });

    // A day that is over is settled before Prepare, and what was lost to damage isn't there yet.
    public static StagePosition PositionOf(Player player, BattleMode mode)
    {
        var positions = player.State<StageState>().Stages;
        if (positions.FirstOrDefault(position => position.Mode == (int)mode) is { } known)
        {
            if (RowOf(mode, known.Stage, known.SubStage) != null)
                return known;
            positions.Remove(known);
        }
        // What was won is counted elsewhere, too.
        positions.Add(At(Rows(mode).FirstOrDefault(row => player.Total(ConditionType.NormalChapterSubStage1053, row.ID) == 0) ?? Rows(mode).LastOrDefault(), mode));
        return positions[^1];
    }

    /// <summary>Whether a stage is open at the lowest difficulty.</summary>
    public static bool IsReached(Player player, int stage) =>
        player.State<StageState>().Stages.Any(position => position.Mode == (int)BattleMode.Nomal && position.Stage >= stage);

    /// <summary>Whether a sub-stage is open: the furthest one or one before it.</summary>
    public static bool IsOpen(Player player, BattleMode mode, int stage, int subStage)
    {
        var position = PositionOf(player, mode);
        return Rows(mode).Any(row => row.StageID == stage && row.SubStageID == subStage)
            && (stage, subStage).CompareTo((position.Stage, position.SubStage)) <= 0;
    }

    public static MainStageTableData? RowOf(BattleMode mode, int stage, int subStage) =>
        Rows(mode).FirstOrDefault(row => row.StageID == stage && row.SubStageID == subStage);

    /// <summary>A battle left this room; it counts for the furthest sub-stage.</summary>
    public static void Reach(Player player, BattleMode mode, int stage, int subStage, int chapter)
    {
        var position = PositionOf(player, mode);
        if ((stage, subStage) == (position.Stage, position.SubStage)) position.MaxChapterId = Math.Max(position.MaxChapterId, chapter);
    }

    /// <summary>A sub-stage was won: the next one opens if it wasn't open before.</summary>
    public static void Complete(Player player, BattleMode mode, int stage, int subStage)
    {
        var position = PositionOf(player, mode);
        if ((stage, subStage) != (position.Stage, position.SubStage))
            return;
        // Behind the last one nothing opens.
        if (Rows(mode).Last() is var last && (last.StageID, last.SubStageID) == (stage, subStage)) Tell(player, last);
        else Advance(player, mode);
    }

    /// <summary>How much of an item a sub-stage still drops, in all difficulties together.</summary>
    public static long DropsLeft(Player player, MainStageTableData row, int item) =>
        row.DropItem.FirstOrDefault(drop => drop.id == item)?.value switch
        {
            null => 0,
            Unlimited => long.MaxValue,
            var limit => Math.Max(limit.Value - DropsOf(player, row.StageID, row.SubStageID).RewardItems
                .Where(drop => drop.ItemId == item).Sum(static drop => drop.ItemCount), 0),
        };

    public static void CountDrops(Player player, int stage, int subStage, IEnumerable<ItemProtocol> loot)
    {
        var received = DropsOf(player, stage, subStage).RewardItems;
        foreach (var item in loot)
            if (received.FirstOrDefault(drop => drop.ItemId == item.ItemId) is { } known) known.ItemCount += item.ItemCount;
            else received.Add(new ItemProtocol { ItemId = item.ItemId, ItemCount = item.ItemCount });
    }

    public static bool IsCompleted(Player player, MainStageTableData row)
    {
        var position = PositionOf(player, (BattleMode)row.Mode);
        return (row.StageID, row.SubStageID).CompareTo((position.Stage, position.SubStage)) < 0
            || player.Total(ConditionType.NormalChapterSubStage1053, row.ID) > 0;
    }

    /// <summary>Whether the sub-stage was won that a room belongs to.</summary>
    public static bool IsPassed(Player player, int room) =>
        TableDataSystem.GetSingleMainStageChapterTableData(room) is { } row
        && RowOf((BattleMode)row.Mode, row.StageID, row.SubStageID) is { } stage && IsCompleted(player, stage);

    /// <summary>Opens the next sub-stage, or all of them.</summary>
    public static void Advance(Player player, BattleMode mode, bool toTheEnd = false)
    {
        var position = PositionOf(player, mode);
        var rows = Rows(mode).ToList();
        var place = rows.FindIndex(row => row.StageID == position.Stage && row.SubStageID == position.SubStage);
        var next = toTheEnd ? rows.Count - 1 : Math.Min(place + 1, rows.Count - 1);
        if (next <= place)
            return;
        var positions = player.State<StageState>().Stages;
        positions[positions.IndexOf(position)] = At(rows[next], mode);
        foreach (var passed in rows[Math.Max(place, 0)..next])
            Tell(player, passed);
    }

    /// <summary>The rooms of a sub-stage, in the order in which they are passed.</summary>
    public static IEnumerable<MainStageChapterTableData> ChaptersOf(int mode, int stage, int subStage) =>
        TableDataSystem.GetAllMainStageChapterTableData()
            .Where(chapter => chapter.Mode == mode && chapter.StageID == stage && chapter.SubStageID == subStage);

    private static void Tell(Player player, MainStageTableData passed)
    {
        var lastRoom = ChaptersOf(passed.Mode, passed.StageID, passed.SubStageID).LastOrDefault();
        player.Report(ConditionType.NormalChapterSubStage1053, passed.ID);
        player.Report(ConditionType.PassNormalChapter1021, lastRoom?.ID ?? 0);
    }

    private static ChapterReward DropsOf(Player player, int stage, int subStage)
    {
        var all = player.State<StageState>().Drops;
        var drops = all.FirstOrDefault(drops => drops.Stage == stage && drops.SubStage == subStage);
        if (drops == null) all.Add(drops = new ChapterReward { Stage = stage, SubStage = subStage });
        return drops;
    }

    private static IEnumerable<MainStageTableData> Rows(BattleMode mode) =>
        TableDataSystem.GetAllMainStageTableData().Where(row => row.Mode == (int)mode);

    // The client looks the chapter up, so even one that nobody has reached must be one of the sub-stage.
    private static StagePosition At(MainStageTableData? row, BattleMode mode) => new()
    {
        Mode = (int)mode,
        Stage = row?.StageID ?? 1,
        SubStage = row?.SubStageID ?? 1,
        MaxChapterId = row == null ? 0 : ChaptersOf(row.Mode, row.StageID, row.SubStageID).FirstOrDefault()?.ChapterID ?? 0,
    };
}
