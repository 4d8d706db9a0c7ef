namespace GameFramework;

/// <summary>A pet of the player.</summary>
public sealed class PetData(Pet_Pet config, long thisId)
{
    private readonly Dictionary<int, int> _attrDict = [];

    public Pet_Pet Config { get; } = config;

    public long ThisId { get; } = thisId;

    public int BaseId => Config.ID;

    public int Level { get; set; }

    public int BreakLevel { get; set; }

    public int Quality { get; set; }

    /// <returns>What the pet brings, by attribute.</returns>
    public IReadOnlyDictionary<int, int> GetAttr()
    {
        _attrDict.Clear();
        AddAttr(_attrDict, Config.PetType1, Config.PetNum1);
        AddAttr(_attrDict, Config.PetType2, Config.PetNum2);
        return _attrDict;
    }

    public static void AddAttr(Dictionary<int, int> map, int attrId, int value) => map[attrId] = map.GetValueOrDefault(attrId) + value;

    /// <returns>0: pets have no battle power of their own yet.</returns>
    public int GetCombat()
    {
        GetAttr();
        return 0;
    }
}
