/*
 * Keeps the player's pets by ThisId, and a handbook with one entry for each pet group that appears
 * in the tables. The handbook is built on first use, by the Handbook property or by the first task
 * update. Each task record is shared: _petTaskDataDict finds it by id for updates, and the entry's
 * ShowTaskMap holds the same object for reading, so new progress shows without copying.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The player's pets, their handbook, and what it takes to raise them. No screen shows them yet.</summary>
public sealed partial class PetDataMgr
{
    private readonly MapList<long, PetData> _petDataMap = new();
    private readonly Dictionary<int, PetTaskData> _petTaskDataDict = [];
    private MapList<int, PetHandBookData>? _petHandbookMap;

    public int PetHandbookLevel { get; private set; }

    public int PetHandbookExp { get; private set; }

    public void RemovePetData(long petId) => _petDataMap.Remove(petId);

    public IReadOnlyList<PetData> GetAllPetList() => _petDataMap.GetList();

    /// <summary>Lists pets, the best first.</summary>
    /// <param name="ids">Those to leave out.</param>
    /// <param name="quality">Comes before all others; 0 for none.</param>
    public List<PetData> GetPetList(IReadOnlyCollection<long>? ids, int quality) =>
    [
        .. _petDataMap.GetList().Where(pet => ids == null || !ids.Contains(pet.ThisId))
            .OrderByDescending(pet => quality != 0 && pet.Quality == quality).ThenByDescending(static pet => pet.Quality).ThenByDescending(static pet => pet.Level),
    ];

    public PetData? GetPetDataById(long id) => _petDataMap.TryGetValue(id, out var pet) ? pet : null;

    public PetData? GetPetDataByBaseId(int baseId) => _petDataMap.GetList().Find(pet => pet.Config.ID == baseId);

    /// <returns>-1: no pet of these goes into battle yet.</returns>
    public int PetInBattlePos(long id) => -1;

    /// <inheritdoc cref="PetInBattlePos"/>
    public int InBattlePosPet(int pos) => -1;

    /// <summary>The player has won a pet, and come this far with its tasks.</summary>
    public void UpdatePetHandbookData(int petBaseId, IEnumerable<PetTask> tasks)
    {
        foreach (var task in tasks)
            UpdatePetTaskStatus(task);
        if (Handbook.TryGetValue(petBaseId, out var entry)) entry.IsActive = true;
    }

    /// <summary>
    /// Overwrites progress and status with what the message says; a task id that the tables don't
    /// have is ignored.
    /// </summary>
    public void UpdatePetTaskStatus(PetTask message)
    {
        // Before the build the dictionary is empty, so without this an early message would be
        // lost.
        if (_petHandbookMap == null) InitPetHandbookData();
        if (_petTaskDataDict.TryGetValue(message.Id, out var task)) (task.Progress, task.Status) = (message.Progress, message.Status);
    }

    /// <summary>
    /// Starts from nothing: running it again drops the active flags and all task progress.
    /// </summary>
    public void InitPetHandbookData()
    {
        _petHandbookMap = new();
        _petTaskDataDict.Clear();
        // The first row of a group in table order gives the entry. Rows of groups 5, 5, 6 make two
        // entries.
        foreach (var pet in TableDataSystem.GetAllPet_Pet())
            if (!_petHandbookMap.ContainsKey(pet.Group))
                _petHandbookMap.Add(pet.Group, new(pet));
        // Has to follow the pets, as tasks are hung on the entries made above.
        foreach (var row in TableDataSystem.GetAllPet_Task())
        {
            // Stored before the entry is looked up, so a task without an entry still takes
            // updates.
            var task = _petTaskDataDict[row.ID] = new(row);
            if (!_petHandbookMap.TryGetValue(row.PetID, out var entry)) continue;
            if (!entry.ShowTaskMap.TryGetValue(row.Group, out var tasks)) entry.ShowTaskMap.Add(row.Group, tasks = []);
            tasks.Add(task);
        }
    }

    public IReadOnlyList<PetHandBookData> GetPetHandbookDataList() => Handbook.GetList();

    public IReadOnlyList<List<PetTaskData>>? GetPetHandbookTaskList(int petBaseId) =>
        Handbook.TryGetValue(petBaseId, out var entry) ? entry.ShowTaskMap.GetList() : null;

    private MapList<int, PetHandBookData> Handbook
    {
        get
        {
            if (_petHandbookMap == null) InitPetHandbookData();
            return _petHandbookMap!;
        }
    }
}
