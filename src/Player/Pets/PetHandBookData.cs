namespace GameFramework;

/// <summary>A pet in the handbook, with its tasks by group.</summary>
public sealed class PetHandBookData(Pet_Pet config)
{
    /// <summary>The pet's first form.</summary>
    public Pet_Pet Config { get; } = config;

    public bool IsActive { get; set; }

    public MapList<int, List<PetTaskData>> ShowTaskMap { get; } = new();
}
