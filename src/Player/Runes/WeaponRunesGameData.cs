namespace GameFramework;

/// <summary>The weapon runes of one group, which rise together in cost and by chance in strength.</summary>
public sealed class WeaponRunesGameData(RunesWeaponTableData tableData)
{
    private readonly Dictionary<int, WeaponRunesGrowGameData> slots = [];

    public RunesWeaponTableData TableData { get; } = tableData;

    public int TotalLevel { get; internal set; }

    /// <summary>The table of costs has one row more than there are levels.</summary>
    public bool MaxLevel => TotalLevel >= RunesModel.TalentUpgradeCostList.Count - 1;

    /// <summary>What an upgrade costs; none for a group that cannot be upgraded.</summary>
    public IDIntValue? CostItemData => Array.Find(GameConfig.GetTalentUpgradeCostItem(), entry => entry.id == TableData.Group);

    /// <summary>By the id of what they grow by, in the order of the roulette.</summary>
    public IReadOnlyDictionary<int, WeaponRunesGrowGameData> GrowGameDatas => slots;

    internal WeaponRunesGrowGameData SlotOf(int growID)
    {
        if (!slots.TryGetValue(growID, out var slot)) slots[growID] = slot = new(growID);
        return slot;
    }
}
