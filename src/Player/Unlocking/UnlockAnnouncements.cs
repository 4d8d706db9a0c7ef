using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>What has opened and waits to be shown to the player, until the lobby has a quiet moment.</summary>
public static class UnlockAnnouncements
{
    private static readonly Queue<ModuleUnlockTableData> modules = new();
    private static readonly List<LevelUpSkillTableData> skills = [];
    private static readonly Queue<(int Level, IReadOnlyList<ItemProtocol> Rewards)> levels = new();

    static UnlockAnnouncements() => Statics.Register(typeof(UnlockAnnouncements), () =>
    {
        modules.Clear();
        skills.Clear();
        levels.Clear();
    }, isOfAccount: true);

    /// <summary>Whether a feature can be seen in this game.</summary>
    public static Func<ModuleName, bool> HasScreen { get; set; } = static _ => true;

    public static bool HasLevels => levels.Count > 0;

    public static bool HasModules => modules.Count > 0;

    public static bool HasSkills => skills.Count > 0;

    public static void AddLevel(int level, IReadOnlyList<ItemProtocol> rewards) => levels.Enqueue((level, rewards));

    public static (int Level, IReadOnlyList<ItemProtocol> Rewards) TakeLevel() => levels.Dequeue();

    /// <summary>Takes a feature that has opened; one without a screen is never told of.</summary>
    public static void AddModule(ModuleUnlockTableData module)
    {
        if (HasScreen((ModuleName)module.ID)) modules.Enqueue(module);
    }

    public static ModuleUnlockTableData TakeModule() => modules.Dequeue();

    public static void AddSkills(IEnumerable<LevelUpSkillTableData> unlocked) => skills.AddRange(unlocked);

    /// <returns>All at once, since one popup shows them together.</returns>
    public static LevelUpSkillTableData[] TakeSkills()
    {
        var taken = skills.ToArray();
        skills.Clear();
        return taken;
    }
}
