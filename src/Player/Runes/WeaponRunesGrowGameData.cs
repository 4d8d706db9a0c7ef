namespace GameFramework;

/// <summary>A slot of the weapon runes, which rises when the roulette stops on it.</summary>
public sealed class WeaponRunesGrowGameData(int growID)
{
    private readonly RunesWeaponGrowupTableData[] tableDatas = [.. TableDataSystem.GetAllRunesWeaponGrowupTableData().Where(row => row.Group == growID)];

    public int GrowID { get; } = growID;

    public int Level { get; private set; }

    public int MaxLevel => tableDatas.Length;

    public bool IsActived => Level > 0;

    public bool IsMaxLevel => Level >= MaxLevel;

    /// <summary>The current level's row, before the first level that one's.</summary>
    public RunesWeaponGrowupTableData? TableData => tableDatas.Length == 0 ? null : tableDatas[Math.Clamp(Level - 1, 0, tableDatas.Length - 1)];

    public void SetLevel(int level) => Level = level;
}
