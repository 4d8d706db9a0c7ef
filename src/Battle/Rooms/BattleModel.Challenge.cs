/*
 * Answers for challenge battles with fixed values: the methods that would act do nothing, and the
 * queries report no challenge, attacks allowed, bombs off and monsters in view.
 */
namespace GameFramework;

public enum BattleSource
{
    MainStage = 0,
    Activity = 1,
    Challenge = 2,
    Match = 3,
}

/// <summary>What a battle under special rules would answer; none is fought yet.</summary>
public static partial class BattleModel
{
    public static void Challenge_UpdateMode(int id) { }

    public static void Challenge_UpdateMode(int id, BattleSource source) { }

    public static void Challenge_MainUpdateMode(int id) { }

    /// <summary>Hits taken are counted.</summary>
    public static bool Challenge_ismainchallenge() => false;

    public static void Challenge_Start() { }

    public static void Challenge_SetUIParent(RectTransform parent) { }

    public static void Challenge_SendEvent(string eventname, object? body) { }

    /// <summary>
    /// Null for whatever name is asked, so a caller must be ready for no answer.
    /// </summary>
    public static object? Challenge_GetEvent(string eventname) => null;

    public static string Challenge_GetSuccessString() => "";

    /// <summary>
    /// A new empty list on each call; what a caller adds to it is not kept here.
    /// </summary>
    public static List<string> Challenge_GetConditions() => [];

    public static bool Challenge_AttackEnable() => true;

    public static bool Challenge_BombEnable() => false;

    public static float Challenge_BombTime() => 0.5f;

    public static bool Challenge_MonsterHide() => false;

    /// <summary>
    /// Sets no practical limit, in line with Challenge_MonsterHide answering false.
    /// </summary>
    public static float Challenge_MonsterHideRange() => float.MaxValue;

    public static void Challenge_GetRewards() { }

    public static void Challenge_DeInit() { }
}
