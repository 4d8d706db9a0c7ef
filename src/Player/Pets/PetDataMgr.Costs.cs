namespace GameFramework;

/// <summary>What levels, break-throughs and qualities of pets ask for.</summary>
public sealed partial class PetDataMgr
{
    private const int MaxBreakLevel = 15;
    private const int MaxQuality = 22;
    private const int Gold = (int)Currency.Gold;

    // The qualities that begin a new rank.
    private readonly int[] _petAdvanceGroupLevel = [4, 10, 16, 22];

    public int GetPetMaxBreakLevel() => MaxBreakLevel;

    public int GetPetAdvanceMaxLevel() => MaxQuality;

    /// <returns>How high a pet may rise before its next break-through; 0 for an unknown one.</returns>
    public int GetPetMaxLevelByBreakLevel(int breakGroup, int breakLevel) => GetPetBreakConfigByBreakLv(breakGroup, breakLevel)?.PetMax ?? 0;

    public Pet_Grow? GetPetGrowConfigByLevel(int group, int level) => TableDataSystem.GetAllPet_Grow().FirstOrDefault(row => row.Group == group && row.Level == level);

    public Pet_Break? GetPetBreakConfigByBreakLv(int group, int breakLevel) =>
        TableDataSystem.GetAllPet_Break().FirstOrDefault(row => row.Group == group && row.Level == breakLevel);

    public Pet_Evolve? GetPetEvolveConfigByQuality(int quality) => TableDataSystem.GetSinglePet_Evolve(quality);

    /// <returns>The qualities, page by page.</returns>
    public List<List<Pet_Evolve>> GetPetEvolveListGroup() => [.. TableDataSystem.GetAllPet_Evolve().GroupBy(static row => row.Paging).Select(static page => page.ToList())];

    public bool IsAdvanceShowBigIcon(int quality) => _petAdvanceGroupLevel.Contains(quality);

    public (int ID, int Count) GetPetAdvanceCost(int quality) => GetPetEvolveConfigByQuality(quality) is { } row ? (row.PetCost.id, row.PetCost.value) : (0, 0);

    /// <returns>All that a pet's levels and break-throughs have cost, which it gives back when it starts anew.</returns>
    public List<(int ID, long Count)> GetUpgradeResetProp(int breakGroup, int breakLevel, int levelGroup, int level)
    {
        var costs = new OrderedDictionary<int, long>();
        foreach (var row in TableDataSystem.GetAllPet_Break())
            if (row.Group == breakGroup && row.Level >= 1 && row.Level <= breakLevel)
                Add(row.CostProp.id, row.CostProp.value);
        foreach (var row in TableDataSystem.GetAllPet_Grow())
        {
            if (row.Group != levelGroup || row.Level < 2 || row.Level > level) continue;
            Add(row.CostProp.id, row.CostProp.value);
            Add(Gold, row.CostCoin);
        }
        return [.. costs.Where(static cost => cost.Key != 0).Select(static cost => (cost.Key, cost.Value))];

        void Add(int item, long count) => costs[item] = (costs.TryGetValue(item, out var sum) ? sum : 0) + count;
    }
}
