using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Takes the player from a task, an offer or a tip to the screen where the thing can be done. Features say where that is.</summary>
public static class GotoTargetFunction
{
    private static readonly Dictionary<ModuleName, Action> functions = [];
    private static readonly Dictionary<ConditionType, (ModuleName Gate, Action<int> Open)> conditions = [];

    static GotoTargetFunction() => Statics.Register(typeof(GotoTargetFunction), static () =>
    {
        functions.Clear();
        conditions.Clear();
    });

    /// <summary>Whether "go there" leads anywhere in this game.</summary>
    public static bool CanGoto(ConditionType type) => conditions.ContainsKey(type);

    /// <inheritdoc cref="CanGoto(ConditionType)"/>
    public static bool CanGoto(ModuleName type) => functions.ContainsKey(type);

    /// <summary>Opens the place where a condition can be met; one that is still locked says why instead.</summary>
    /// <param name="type">The condition.</param>
    /// <param name="param">Its number, such as the item to spend.</param>
    public static void GotoByCondition(ConditionType type, int param)
    {
        if (!conditions.TryGetValue(type, out var jump)) Debug.LogWarning("未配置跳转逻辑:" + type);
        else if (jump.Gate == ModuleName.None || ModuleUnlockSystem.IsModuleUnlockAndTips(jump.Gate)) jump.Open(param);
    }

    public static void GotoByCondition(int type, int param) => GotoByCondition((ConditionType)type, param);

    /// <summary>Opens a feature; one that is still locked says why instead.</summary>
    public static void GotoByFunction(ModuleName type)
    {
        if (ModuleUnlockSystem.IsModuleUnlockAndTips(type)) functions.GetValueOrDefault(type)?.Invoke();
    }

    public static void GotoByFunction(int type) => GotoByFunction((ModuleName)type);

    /// <returns>A condition in words, and whether the player meets it.</returns>
    public static (string Text, bool IsMet) GetCoditionData(ConditionType type, int conditon)
    {
        if (TableDataSystem.GetSingleTaskConditionTableData((int)type) is not { } row) return ("", false);
        switch (type)
        {
            case ConditionType.PlayerLv1004:
                return (TextSystem.Format(row.DescTextID, conditon), UserInfoModel.Level >= conditon);
            case ConditionType.PassNormalChapter1021 when TableDataSystem.GetSingleMainStageTableData(conditon) is { } stage:
                return (TextSystem.Format(row.DescTextID, $"{stage.StageID}-{stage.SubStageID}"), MainStageModel.IsSubStageCompleted(stage.StageID, stage.SubStageID));
            case ConditionType.NormalChapterSubStage1053 when TableDataSystem.GetSingleMainStageTableData(conditon) is { } stage:
                return (TextSystem.Format(row.DescTextID, stage.StageID, stage.SubStageID), MainStageModel.IsSubStageCompleted(stage.StageID, stage.SubStageID));
            case ConditionType.MobChapter1023 when TableDataSystem.GetSingleMowChapterTableData(conditon) is { } chapter:
                return (TextSystem.Format(row.DescTextID, TextSystem.GetText(chapter.NameTextID)), false);
            default:
                return ("", false);
        }
    }

    internal static void Add(ModuleName module, Action open) => functions[module] = open;

    internal static void Add(ConditionType condition, ModuleName gate, Action<int> open) => conditions[condition] = (gate, open);
}
