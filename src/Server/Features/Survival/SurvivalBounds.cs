using Zelk.Tables;

namespace Zelk.Server.Features.Survival;

/// <summary>What a run can have brought at most. Whatever a client reports counts only within it.</summary>
/// <param name="row">The run's chapter.</param>
/// <param name="passedMs">Since the run began.</param>
internal readonly struct SurvivalBounds(MowChapterTableData row, long passedMs)
{
    private const int Boss = 3;
    private const int MostAwakenings = 6;

    // Clocks don't run quite alike.
    private const long ToleranceMs = 3000;

    private long EndMs => row.EndTime * 1000L;

    public bool CanBeWon(long claimedMs) => claimedMs >= EndMs && passedMs + ToleranceMs >= EndMs;

    public long Time(long claimedMs) => Math.Clamp(claimedMs, 0, Math.Max(0, passedMs + ToleranceMs));

    /// <summary>A chapter has only so many talent points to give.</summary>
    public long Points(long claimed, long earned) => Math.Clamp(claimed, 0, Math.Max(0, row.ItemLimit - earned));

    public int Kills(int claimed) => Math.Clamp(claimed, 0, Foes(row.ID, isBoss: false));

    public int Bosses(int claimed) => Math.Clamp(claimed, 0, Foes(row.ID, isBoss: true));

    public static int Awakenings(int claimed) => Math.Clamp(claimed, 0, MostAwakenings);

    private static int Foes(int chapter, bool isBoss) => TableDataSystem.GetAllMowWaveGroupTableData()
        .Where(group => group.ChapterId == chapter && group.EventType is > 0 and <= Boss && group.EventType == Boss == isBoss)
        .SelectMany(static group => group.WaveList)
        .Sum(static wave => TableDataSystem.GetSingleMowWaveTableData(wave)?.Number ?? 0);
}
