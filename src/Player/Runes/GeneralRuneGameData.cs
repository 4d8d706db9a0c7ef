namespace GameFramework;

/// <summary>A general rune: one level for everything it stands for.</summary>
public sealed class GeneralRuneGameData(int group)
{
    private readonly Dictionary<int, Rune_General> upgradeTableDatas = [];

    public int Group { get; } = group;

    public int Level { get; private set; }

    public int MaxLevel => upgradeTableDatas.Count;

    public bool IsActive => Level > 0;

    public bool IsMaxLevel => Level >= MaxLevel;

    public void AddUpgradeTableData(Rune_General row) => upgradeTableDatas[row.Level] = row;

    public void SetLevel(int level) => Level = level;

    /// <returns>None before the first level.</returns>
    public Rune_General? GetLevelData() => upgradeTableDatas.GetValueOrDefault(Level);

    /// <returns>The last level's row at the end.</returns>
    public Rune_General? GetNextLevelData() => upgradeTableDatas.GetValueOrDefault(Level + 1) ?? GetLevelData();
}
