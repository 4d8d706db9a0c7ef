namespace GameFramework;

/// <summary>A prize of the rune lottery. One that was drawn often enough makes way for another.</summary>
public sealed class RunesBoxGameData
{
    private const int ReplacementQuality = 5;

    private readonly int receivedCount;

    public RunesBoxGameData(int id, int receivedCount)
    {
        this.receivedCount = receivedCount;
        TableData = TableDataSystem.GetSingleRune_Box(id) ?? throw new KeyNotFoundException($"Rune_Box {id}");
        (RewardData, Quality) = (TableData.RewardItem, TableData.Quality);
        if (receivedCount < TableData.Limit) return;
        if (TableDataSystem.GetConstantRow(Constant.PlainRunePrize)?.IDValueArray is not [var other, ..]) return;
        (RewardData, Quality) = (new(other.id, other.value), ReplacementQuality);
    }

    public Rune_Box TableData { get; }

    public IDCount RewardData { get; }

    public int Quality { get; }

    /// <summary>What lies in its place once it is won: the same again, until it was won often enough.</summary>
    public RunesBoxGameData Next => new(TableData.ID, receivedCount + 1);
}
