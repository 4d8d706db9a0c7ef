using Zelk.Tables;

namespace Zelk.Server.Features.Survival;

/// <summary>What a run can have brought at most. Whatever a client reports counts only within it.</summary>
/// <param name="row">The run's chapter.</param>
/// <param name="passedMs">Since the run began.</param>
internal readonly struct SurvivalBounds(MowChapterTableData row, long passedMs)
{
    private const int Soldier = 1;
    private const int Elite = 2;
    private const int Boss = 3;
    private const int MostAwakenings = 6;

    // Clocks don't run quite alike.
    private const long ToleranceMs = 3000;

    private const long ChestMs = 30_000;

    private long EndMs => row.EndTime * 1000L;

    private long MostMs => Math.Max(0, passedMs + ToleranceMs);

    public bool CanBeWon(long claimedMs) => claimedMs >= EndMs && MostMs >= EndMs;

    public long Time(long claimedMs) => Math.Clamp(claimedMs, 0, MostMs);

    /// <summary>As many as the chests, elites and bosses that have come by now hold, and the chapter still has.</summary>
    public long Points(long claimed, long earned)
    {
        var found = (MostMs / ChestMs + 1) * row.BoxItemRange.max + Foes(Elite) * row.EliteItemRange.max + Foes(Boss) * row.BossItemRange.max;
        return Math.Clamp(claimed, 0, Math.Min((long)found, Math.Max(0, row.ItemLimit - earned)));
    }

    public int Kills(int claimed) => Math.Clamp(claimed, 0, Foes(Soldier) + Foes(Elite));

    public int Bosses(int claimed) => Math.Clamp(claimed, 0, Foes(Boss));

    public static int Awakenings(int claimed) => Math.Clamp(claimed, 0, MostAwakenings);

    // Those who have come by now.
    private int Foes(int kind)
    {
        var (chapter, seconds) = (row.ID, MostMs / 1000);
        return TableDataSystem.GetAllMowWaveGroupTableData()
            .Where(group => group.ChapterId == chapter && group.EventType == kind && group.Time <= seconds)
            .SelectMany(static group => group.WaveList)
            .Sum(static wave => TableDataSystem.GetSingleMowWaveTableData(wave)?.Number ?? 0);
    }
}
