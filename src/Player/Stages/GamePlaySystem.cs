namespace GameFramework;

/// <summary>The game modes of the lobby, and the difficulty of the main mode. Both are chosen there and open with progress.</summary>
public static class GamePlaySystem
{
    public const int AdvMode = 101;
    public const int MowMode = 102;
    public const int TowerMode = 103;

    /// <summary>The difficulties in order, each a feature that opens.</summary>
    public static readonly ModuleName[] DifficultyList = [ModuleName.MainStageNormal, ModuleName.MainStageHard, ModuleName.MainStageAbyss];

    public static readonly int[] DifficultyNameList = [1210105, 1210106, 1210107];

    private static readonly List<GamePlayItem> gamePlayItems = [];
    private static GamePlayItem? current;

    static GamePlaySystem() => Statics.Register(typeof(GamePlaySystem), () =>
    {
        gamePlayItems.Clear();
        current = null;
    }, isOfAccount: true);

    public static IReadOnlyList<GamePlayItem> GamePlayItems
    {
        get
        {
            if (gamePlayItems.Count == 0)
                foreach (var row in TableDataSystem.GetAllGameplaySelectionTableData())
                    gamePlayItems.Add(new(row));
            return gamePlayItems;
        }
    }

    /// <summary>The chosen mode.</summary>
    public static GamePlayItem? Current => current ??= GamePlayItems.FirstOrDefault();

    /// <summary>The chosen difficulty.</summary>
    public static ModuleName Difficulty => DifficultyList[(int)MainStageModel.CurrentDifficulty];

    public static string DifficultyName => NameOf(MainStageModel.CurrentDifficulty);

    public static string NameOf(DifficultyLevel difficulty) => TextSystem.GetText(DifficultyNameList[(int)difficulty]);

    public static void SetGamePlay(int id) => current = GetGamePlay(id) ?? Current;

    public static GamePlayItem? GetGamePlay(int id)
    {
        foreach (var item in GamePlayItems)
            if (item.Id == id)
                return item;
        return null;
    }

    public static GamePlayItem.Status GetStatus(int id) => GetGamePlay(id)?.ItemStatus ?? GamePlayItem.Status.Lock;

    /// <summary>Goes to the furthest stage of a difficulty, unless that is still closed.</summary>
    public static void SetDifficulty(DifficultyLevel level)
    {
        if (ModuleUnlockSystem.IsModuleLocked(DifficultyList[(int)level])) return;
        if (level != MainStageModel.CurrentDifficulty) MainStageModel.SetDifficultyLevel(level);
        MainStageModel.SelectStage(MainStageModel.UnlockedStageID);
    }

    /// <summary>Goes on to the next difficulty that is open, and from the last to the first.</summary>
    /// <returns>False, with the reason on the screen, when only one is open.</returns>
    public static bool SetNextDifficulty()
    {
        var index = (int)MainStageModel.CurrentDifficulty;
        for (var step = 1; step < DifficultyList.Length; step++)
        {
            var next = (index + step) % DifficultyList.Length;
            if (ModuleUnlockSystem.IsModuleLocked(DifficultyList[next])) continue;
            MainStageModel.SetDifficultyLevel((DifficultyLevel)next);
            return true;
        }
        ModuleUnlockSystem.IsModuleUnlockAndTips(ModuleName.MainStageHard);
        return false;
    }
}
