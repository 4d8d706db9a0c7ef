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
    public static bool CanGoto(ConditionType type) => conditions.ContainsKey(type) || CanGoto(FeatureOf(type));

    /// <inheritdoc cref="CanGoto(ConditionType)"/>
    public static bool CanGoto(ModuleName type) => functions.ContainsKey(type);

    /// <summary>Opens the place where a condition can be met; one that is still locked says why instead.</summary>
    /// <param name="type">The condition.</param>
    /// <param name="param">Its number, such as the item to spend.</param>
    public static void GotoByCondition(ConditionType type, int param)
    {
        if (!conditions.TryGetValue(type, out var jump))
        {
            if (CanGoto(FeatureOf(type))) GotoByFunction(FeatureOf(type));
            else Debug.LogWarning("未配置跳转逻辑:" + type);
        }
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
    public static (string Text, bool IsMet) GetCoditionData(ConditionType type, int conditon) => UnlockConditions.Describe(type, conditon);

    // Where a condition has no place of its own, the feature's screen will do.
    private static ModuleName FeatureOf(ConditionType type) => type switch
    {
        ConditionType.OpenNormalChapter1003 or ConditionType.PassNormalChapter1021 or ConditionType.NormalChapterKillNum1048
            or ConditionType.NormalChapterSubStage1053 or ConditionType.NormalChapterNum1055 or ConditionType.NormalChapterKillMonster1056
            or ConditionType.NormalChapterKillBoss1057 or ConditionType.BattleSweepNum1062 => ModuleName.MainStageNormal,
        ConditionType.EquipWarn1032 => ModuleName.Equip,
        ConditionType.EquipLvUp1006 or ConditionType.EquipLvTotalNum1037 => ModuleName.EquipUpgrade,
        ConditionType.EquipForgeCount1068 => ModuleName.EquipForging,
        ConditionType.EquipWashCount1069 => ModuleName.EquipWash,
        ConditionType.GemSetCount1065 or ConditionType.GemSetTotalLevel1071 => ModuleName.EquipStone,
        ConditionType.EquipCombine1029 => ModuleName.Smelter1006,
        ConditionType.GemCombineCount1066 => ModuleName.PropsCombine1010,
        ConditionType.EnergyGet1008 => ModuleName.BuyActionPoint,
        ConditionType.HeroLvUp1005 or ConditionType.HeroBreakCount1067 or ConditionType.HeroStarUpCount1073 => ModuleName.Hero,
        ConditionType.WeaponSlotLvUpCount1039 or ConditionType.WeaponSlotTotalLv1040 => ModuleName.Rune,
        ConditionType.TalentLvUp1041 or ConditionType.TalentTotalLv1042 => ModuleName.UniversalRune,
        ConditionType.GainRingCount1046 or ConditionType.RingLevelUpNum1047 or ConditionType.RingTotalLevel1072 => ModuleName.RingUI,
        ConditionType.FriendNum1038 => ModuleName.Friend,
        ConditionType.WatchVideos1002 => ModuleName.DailyMovie,
        _ => ModuleName.None,
    };

    internal static void Add(ModuleName module, Action open) => functions[module] = open;

    internal static void Add(ConditionType condition, ModuleName gate, Action<int> open) => conditions[condition] = (gate, open);
}
