using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Opens the game's features one after another, by the player's level and by the stages cleared.</summary>
public static class ModuleUnlockSystem
{
    private const int EitherCondition = 1;

    private static readonly ClientDataSave save = new(ClientDataType.ModuleUnlock);
    private static ModuleUnlockGameData? gameData;
    private static bool isLoaded;

    static ModuleUnlockSystem() => Statics.Register(typeof(ModuleUnlockSystem), Clear, static () => LoadServerDataTcs = new(), isOfAccount: true);

    /// <summary>A feature has opened.</summary>
    public static event Action<ModuleName>? ModuleUnlockedEvent;

    private static ModuleUnlockGameData GameData => gameData ??= Build();

    /// <summary>Ends when the server has said what was open before. Until then what is said here is provisional.</summary>
    public static TaskCompletionSource LoadServerDataTcs { get; private set; } = new();

    /// <summary>Starts listening to the player's progress; once.</summary>
    public static void Initialize()
    {
        UserInfoModel.Event_LevelChanged -= PlayerLevelChangedHandler;
        UserInfoModel.Event_LevelChanged += PlayerLevelChangedHandler;
        MainStageModel.Event_CompleteSubStage -= CompleteSubStageHandler;
        MainStageModel.Event_CompleteSubStage += CompleteSubStageHandler;
        MainStageModel.Event_ProgressKnown -= OpenWhatWasReached;
        MainStageModel.Event_ProgressKnown += OpenWhatWasReached;
    }

    /// <summary>Takes over what the server kept.</summary>
    public static void LoadServerData(string serverDataString)
    {
        foreach (var entry in save.Read<ModuleUnlockGameData>(serverDataString)?.itemList ?? [])
        {
            if (!GameData.itemDict.TryGetValue(entry.moduleID, out var item)) Debug.LogWarning("发现已经不存在的模块：" + entry.moduleID);
            // What opened here and may not have reached the server stays open.
            else item.unlocked = entry.unlocked || (save.IsUnconfirmed && item.unlocked);
        }
        isLoaded = true;
        if (save.IsUnconfirmed) SendUnlockProgressToServer();
        LoadServerDataTcs.TrySetResult();
        OpenWhatWasReached();
    }

    public static bool IsModuleUnlocked(ModuleName module) => Find(module) is { unlocked: true };

    public static bool IsModuleLocked(ModuleName module) => !IsModuleUnlocked(module);

    /// <summary>Whether the way into the feature is shown at all.</summary>
    public static bool IsModuleVisible(ModuleName module) => Find(module) is { } item && (item.unlocked || !item.tableData.HideWhenLock);

    /// <summary>Tells the player why when it is not open.</summary>
    public static bool IsModuleUnlockAndTips(ModuleName module)
    {
        if (Find(module) is not { } item) return false;
        if (item.unlocked) return true;
        if (item.tableData.UnlockLevel >= 1) TipsUIManager.ShowModuleUnlockByLevelTips(item.tableData.UnlockLevel);
        else TipsUIManager.ShowModuleUnlockByChapterTips(item.tableData.UnlockChapter);
        return false;
    }

    /// <inheritdoc cref="IsModuleUnlockAndTips"/>
    public static bool IsModuleLockedAndTips(ModuleName module) => !IsModuleUnlockAndTips(module);

    public static int ModuleUnlockedLevel(ModuleName module) => Find(module)?.tableData.UnlockLevel ?? 0;

    public static int ModuleUnlockedChapter(ModuleName module) => Find(module)?.tableData.UnlockChapter ?? 0;

    /// <summary>Looks again after a stage was cleared.</summary>
    public static void RefreshChapterUnlockModule()
    {
        if (Open(IsReachedByChapter)) SendUnlockProgressToServer();
    }

    public static void SendUnlockProgressToServer()
    {
        // Before the server has spoken, this would write over what it kept.
        if (isLoaded) save.Send(GameData);
    }

    private static void PlayerLevelChangedHandler()
    {
        Open(IsReachedByLevel);
        SendUnlockProgressToServer();
    }

    // A save may have been lost, and an update may have brought rows that were reached long ago: neither is news to the player.
    private static void OpenWhatWasReached()
    {
        if (!isLoaded || UserInfoModel.Level == 0 || !MainStageModel.MainStageInitTcs.Task.IsCompleted) return;
        if (Open(static row => IsReachedByLevel(row) || IsReachedByChapter(row), isNews: false)) SendUnlockProgressToServer();
    }

    private static bool IsReachedByLevel(ModuleUnlockTableData row) => row.UnlockLevel >= 1 && UserInfoModel.Level >= row.UnlockLevel
        && (row.UnlockType == EitherCondition || MainStageModel.IsChapterReached(row.UnlockChapter));

    private static bool IsReachedByChapter(ModuleUnlockTableData row) => MainStageModel.IsChapterReached(row.UnlockChapter)
        && (row.UnlockType == EitherCondition || UserInfoModel.Level >= row.UnlockLevel);

    private static void CompleteSubStageHandler(int stageID, int subStageID) => RefreshChapterUnlockModule();

    private static bool Open(Func<ModuleUnlockTableData, bool> isReached, bool isNews = true)
    {
        var hasOpened = false;
        foreach (var item in GameData.itemList)
        {
            if (item.unlocked || !isReached(item.tableData)) continue;
            hasOpened = item.unlocked = true;
            if (isNews && item.tableData.ShowWhenUnlock) UnlockAnnouncements.AddModule(item.tableData);
            ModuleUnlockedEvent.Raise((ModuleName)item.moduleID);
        }
        return hasOpened;
    }

    private static ModuleUnlockGameDataItem? Find(ModuleName module)
    {
        if (GameData.itemDict.TryGetValue((int)module, out var item)) return item;
        // Without any rows, as in a tool, nothing is open.
        if (GameData.itemList.Count > 0) Debug.LogError($"ModuleUnlockTableData中没有模块：{module}");
        return null;
    }

    private static ModuleUnlockGameData Build()
    {
        var built = new ModuleUnlockGameData();
        foreach (var row in TableDataSystem.GetAllModuleUnlockTableData())
        {
            var item = new ModuleUnlockGameDataItem { moduleID = row.ID, tableData = row, unlocked = row is { UnlockLevel: <= 1, UnlockChapter: 0 } };
            if (built.itemDict.TryAdd(row.ID, item)) built.itemList.Add(item);
        }
        return built;
    }

    private static void Clear()
    {
        save.Forget();
        isLoaded = false;
        LoadServerDataTcs = LoadServerDataTcs.Renew();
        gameData = null;
    }
}
