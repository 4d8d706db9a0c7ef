namespace GameFramework;

/// <summary>The ring lottery: rounds of prizes, each of which is drawn once.</summary>
public sealed class MagicRingBoxGameData
{
    private readonly HashSet<int> drawn = [];

    /// <summary>Free draws earned today.</summary>
    public int FreeCount { get; private set; }

    public int CurRound { get; private set; } = 1;

    public int MaxBoxRoundCount { get; } = TableDataSystem.GetAllRingBoxTableData().Select(row => row.Type).Distinct().Count();

    /// <summary>The prizes of the current round.</summary>
    public IReadOnlyList<RingBoxTableData> TableDatas { get; private set; } = GetTableDataByRound(1);

    public int RemainAwardCount => TableDatas.Count - drawn.Count;

    public static RingBoxTableData[] GetTableDataByRound(int round) =>
        [.. TableDataSystem.GetAllRingBoxTableData().Where(row => row.Type == round)];

    /// <param name="position">The prize's place in the round, from 1.</param>
    public bool IsDrawn(int position) => drawn.Contains(position);

    /// <summary>Takes over the server's state.</summary>
    /// <param name="drawnRows">All prizes of the round that are gone, by row.</param>
    public void SetRound(int round, IEnumerable<int> drawnRows)
    {
        if (round != CurRound) (CurRound, TableDatas) = (round, GetTableDataByRound(round));
        drawn.Clear();
        foreach (var id in drawnRows)
            if (TableDatas.FirstOrDefault(row => row.ID == id) is { } prize)
                drawn.Add(prize.Position);
    }

    public void SetFreeCount(int freeCount) => FreeCount = Math.Min(freeCount, MagicRingModel.MaxBoxFreeCountCount);
}
