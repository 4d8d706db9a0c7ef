using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The boxes of the world map, which fill while the player is away. The server counts their keys.</summary>
public static class PatrolBoxModel
{
    private static readonly Dictionary<int, List<PatrolBoxGameData>> patrolBoxGameDataDic = [];
    private static readonly List<PatrolBoxGameData> patrolBoxGameDatas = [];

    static PatrolBoxModel() => Statics.Register(typeof(PatrolBoxModel), Clear, static () => ModuleUnlockSystem.ModuleUnlockedEvent += OnModuleUnlockedEvent,
        isOfAccount: true);

    /// <summary>All records are new.</summary>
    public static event Action? Event_OnUpdatePatrolBoxs;

    /// <summary>The list that was asked for after a new key is here.</summary>
    public static event Action? Event_OnUpdatePatrolBox;

    /// <summary>One box has changed, such as by being opened.</summary>
    public static event Action? Event_OnUpdateOpenCallbackPatrolBox;

    /// <summary>By row.</summary>
    public static IReadOnlyList<PatrolBoxGameData> PatrolBoxGameDatas => patrolBoxGameDatas;

    /// <summary>Keys that wait in all boxes together.</summary>
    public static int KeyCount => patrolBoxGameDatas.Sum(static box => box.KeyCount);

    public static void Initialize(IReadOnlyCollection<PatrolTreasureChest> chests)
    {
        Clear();
        foreach (var row in TableDataSystem.GetAllPatrolBoxTableData())
        {
            if (row.OpenFlag != 1) continue;
            var box = new PatrolBoxGameData(row);
            if (chests.FirstOrDefault(chest => chest.Id == row.ID) is { } chest)
            {
                box.Take(chest);
                box.Event_OnUpdatePatrolBox += OnUpdatePatrolBox;
            }
            if (!patrolBoxGameDataDic.TryGetValue(row.MainStage, out var chapter)) patrolBoxGameDataDic[row.MainStage] = chapter = [];
            chapter.Add(box);
            patrolBoxGameDatas.Add(box);
        }
        patrolBoxGameDatas.Sort(PatrolDataCompare);
        RefreshRedDot();
        Event_OnUpdatePatrolBoxs.Raise();
    }

    public static void UpdatePatrolBox(PatrolTreasureChest chest)
    {
        if (patrolBoxGameDatas.Find(box => box.TableData.ID == chest.Id) is not { } box) return;
        box.Take(chest);
        RefreshRedDot();
        Event_OnUpdateOpenCallbackPatrolBox.Raise();
    }

    /// <returns>The boxes of a stage, in the order of the table; none where there are none.</returns>
    public static IReadOnlyList<PatrolBoxGameData>? GetPatrolBoxGameData(int chapter) => patrolBoxGameDataDic.GetValueOrDefault(chapter);

    public static int PatrolDataCompare(PatrolBoxGameData a, PatrolBoxGameData b) => a.TableData.ID.CompareTo(b.TableData.ID);

    public static void RefreshRedDot()
    {
        if (ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Strengthen)) RedDotManager.SetValid(RedDotDefine.PatrolBoxsBtn, KeyCount > 0, false);
    }

    public static void PatrolTreasureChestRespHandle(NetworkGameData data)
    {
        if (!data.isSucceed) return;
        Initialize(data.Message<PatrolTreasureChestResp>().TreasureChest);
        Event_OnUpdatePatrolBox.Raise();
    }

    private static void OnUpdatePatrolBox() => NetworkSystem.Send(GameProtocolNumber.CmdPatrolTreasureChestReq, callback: PatrolTreasureChestRespHandle);

    private static void OnModuleUnlockedEvent(ModuleName module)
    {
        if (module == ModuleName.Strengthen) RefreshRedDot();
    }

    // A dropped record that went on waiting would ask for the list once more.
    private static void Clear()
    {
        foreach (var box in patrolBoxGameDatas)
            box.Close();
        patrolBoxGameDatas.Clear();
        patrolBoxGameDataDic.Clear();
    }
}
