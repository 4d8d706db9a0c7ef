using Currency = Zelk.Tables.Currency;

namespace GameFramework;

/// <summary>The account's level and VIP level. Experience counts from the start of the level.</summary>
public static partial class UserInfoModel
{
    public static event Action? Event_LevelChanged;

    public static event Action? Event_LevelExpChanged;

    public static event Action? Event_VIPLevelChanged;

    public static event Action? Event_VIPExpChanged;

    public static int Level { get; private set; }

    public static int LevelExp { get; private set; }

    public static int VIPLevel { get; private set; }

    public static int VIPExp { get; private set; }

    /// <summary>What completes the level.</summary>
    public static int LevelUpExp => RequirementOf(Level);

    /// <summary>From 0 to 1.</summary>
    public static float LevelUpProgress => (float)LevelExp / LevelUpExp;

    /// <param name="newValue">All experience since the start of the level, which may complete several.</param>
    /// <returns>How many levels that brought.</returns>
    public static int ChangeExp(int newValue)
    {
        if (newValue == LevelExp) return 0;
        var old = Level;
        (Level, LevelExp) = Advance(Level, newValue);
        Event_LevelExpChanged.Raise();
        if (Level != old) Event_LevelChanged.Raise();
        Event_CurrencyChanged.Raise(Currency.PlayerExp);
        return Level - old;
    }

    /// <returns>Where more experience would lead.</returns>
    public static (int Level, int Exp) SimulateAddExp(int addValue) => addValue == 0 ? (Level, LevelExp) : Advance(Level, (long)LevelExp + addValue);

    public static void SetLevelAndExp(int level, int exp)
    {
        if (level != Level)
        {
            Level = level;
            Event_LevelChanged.Raise();
        }
        if (exp == LevelExp) return;
        LevelExp = exp;
        Event_LevelExpChanged.Raise();
    }

    public static void SetVIPLevelAndExp(int level, int exp)
    {
        if (level != VIPLevel)
        {
            VIPLevel = level;
            Event_VIPLevelChanged.Raise();
        }
        if (exp == VIPExp) return;
        VIPExp = exp;
        Event_VIPExpChanged.Raise();
    }

    private static (int Level, int Exp) Advance(int level, long exp)
    {
        for (var need = RequirementOf(level); exp >= need && !TableDataSystem.IsFullLevel(level); need = RequirementOf(level))
        {
            exp -= need;
            level++;
        }
        // At the highest level the bar fills up and stays full.
        return (level, (int)Math.Min(exp, Math.Max(TableDataSystem.GetCharacterLevelExp(level), 0)));
    }

    private static int RequirementOf(int level) => Math.Max(TableDataSystem.GetCharacterLevelExp(level), 1);
}
