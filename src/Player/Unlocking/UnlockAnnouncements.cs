using System.Text.Json;
using Com.Zelk.Protocol;
using Zelk.Platform;

namespace GameFramework;

/// <summary>
/// What has opened and waits to be shown to the player, until the lobby has a quiet moment. It outlives the game: whoever leaves right after
/// a victory hears of it at the next start.
/// </summary>
public static class UnlockAnnouncements
{
    private static readonly Queue<ModuleUnlockTableData> modules = new();
    private static readonly List<LevelUpSkillTableData> skills = [];
    private static readonly Queue<(int Level, IReadOnlyList<ItemProtocol> Rewards)> levels = new();
    private static DifficultyLevel? difficulty;

    static UnlockAnnouncements() => Statics.Register(typeof(UnlockAnnouncements), Clear, isOfAccount: true);

    private sealed record Kept(int[] Modules, int[] Skills, KeptLevel[] Levels, DifficultyLevel? Difficulty = null);

    private sealed record KeptLevel(int Level, IReadOnlyList<ItemProtocol> Rewards);

    /// <summary>Whether a feature can be seen in this game.</summary>
    public static Func<ModuleName, bool> HasScreen { get; set; } = static _ => true;

    public static bool HasLevels => levels.Count > 0;

    public static bool HasModules => modules.Count > 0;

    public static bool HasSkills => skills.Count > 0;

    public static bool HasDifficulty => difficulty != null;

    public static bool HasAny => HasLevels || HasModules || HasSkills || HasDifficulty;

    private static string Key => UserInfoModel.GetPlayerKey("Unannounced");

    public static void AddLevel(int level, IReadOnlyList<ItemProtocol> rewards)
    {
        levels.Enqueue((level, rewards));
        Keep();
    }

    public static (int Level, IReadOnlyList<ItemProtocol> Rewards) TakeLevel() => levels.Dequeue();

    /// <summary>Takes a feature that has opened; one without a screen is never told of.</summary>
    public static void AddModule(ModuleUnlockTableData module)
    {
        if (!HasScreen((ModuleName)module.ID)) return;
        modules.Enqueue(module);
        Keep();
    }

    public static ModuleUnlockTableData TakeModule() => modules.Dequeue();

    public static void AddSkills(IEnumerable<LevelUpSkillTableData> unlocked)
    {
        skills.AddRange(unlocked);
        Keep();
    }

    /// <returns>All at once, since one popup shows them together.</returns>
    public static LevelUpSkillTableData[] TakeSkills()
    {
        var taken = skills.ToArray();
        skills.Clear();
        return taken;
    }

    /// <summary>The one before it was won to its end. Once the server knows of that, nothing but this note leads to the announcement.</summary>
    public static void AddDifficulty(DifficultyLevel next)
    {
        difficulty = next;
        Keep();
        Preferences.Save();
    }

    public static DifficultyLevel? TakeDifficulty()
    {
        var taken = difficulty;
        difficulty = null;
        return taken;
    }

    /// <summary>Takes up what the player hasn't seen in an earlier game.</summary>
    public static void Load()
    {
        if (Preferences.GetText(Key) is not { } text || Read(text) is not { } kept) return;
        Clear();
        foreach (var level in kept.Levels)
            levels.Enqueue((level.Level, level.Rewards));
        foreach (var module in TableDataSystem.GetAllModuleUnlockTableData().Where(row => kept.Modules.Contains(row.ID)))
            modules.Enqueue(module);
        skills.AddRange(TableDataSystem.GetAllLevelUpSkillTableData().Where(row => kept.Skills.Contains(row.ID)));
        difficulty = kept.Difficulty;
    }

    /// <summary>Notes what is still to be told: whatever was taken has been seen by now.</summary>
    public static void Keep()
    {
        if (HasAny)
            Preferences.Set(Key, JsonSerializer.Serialize(new Kept(
                [.. modules.Select(static row => row.ID)], [.. skills.Select(static row => row.ID)], [.. levels.Select(static entry => new KeptLevel(entry.Level, entry.Rewards))], difficulty)));
        else
            Preferences.Delete(Key);
    }

    private static Kept? Read(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<Kept>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static void Clear()
    {
        modules.Clear();
        skills.Clear();
        levels.Clear();
        difficulty = null;
    }
}
