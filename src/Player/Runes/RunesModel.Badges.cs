/*
 * Decides when the badges of the weapon's runes, the general runes and the free rune draws are
 * lit. Each refresh first asks whether its feature is unlocked and otherwise leaves the badge
 * untouched. Then it compares the levels and counts held in the model with the player's gold,
 * level and items. Connect ties the refreshes to the events that can change an answer, and the
 * methods that take over server data call some of them directly.
 */
namespace GameFramework;

/// <summary>The badges of runes that can grow, and of free draws.</summary>
public static partial class RunesModel
{
    private const int GeneralRuneItem = 10;

    /// <summary>
    /// Badge keys by position, formatted once and reused, since the refresh runs at every change of
    /// gold.
    /// </summary>
    private static readonly List<string> generalKeys = [];

    public static void RedDotRefresh()
    {
        if (ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Rune)) RedDotManager.SetValid(RedDotDefine.RunesUILUBtn, CanUpgradeWeapon(), false);
    }

    public static void RefreshGeneralRedDot()
    {
        // Their page opens later than that of the weapon's runes.
        if (!ModuleUnlockSystem.IsModuleUnlocked(ModuleName.UniversalRune)) return;
        var index = 0;
        foreach (var rune in generalRuneGameData.Values)
        {
            // The number in the key is the rune's place in the dictionary, not its group. The list
            // grows by one when a place is met for the first time.
            if (index == generalKeys.Count) generalKeys.Add(string.Format(RedDotDefine.GeneralRunesBuffStrengthBtn, index));
            RedDotManager.SetValid(generalKeys[index++], CanUpgrade(rune), false);
        }
    }

    public static void RefreshBoxFreeRedDot()
    {
        if (ModuleUnlockSystem.IsModuleUnlocked(ModuleName.RunesBox))
            RedDotManager.SetValid(RedDotDefine.RunesBoxFreeBtn, FreeCountReceiveBox < FreeCountRunesBox, false);
    }

    /// <summary>Whether the player can pay for the next level of the weapon's runes.</summary>
    public static bool CanUpgradeWeapon()
    {
        if (!weaponRuneGameDatas.TryGetValue(FightingGroup, out var group) || group.MaxLevel) return false;
        // Costs are listed under the level they lead to: at total level 4 the row with Upgrade 5
        // counts. Without such a row the answer is no.
        foreach (var cost in TalentUpgradeCostList)
            if (cost.Upgrade == group.TotalLevel + 1)
                return UserInfoModel.Level >= cost.NeedLevel && UserInfoModel.Gold >= cost.CostCoin;
        return false;
    }

    private static void Connect()
    {
        ModuleUnlockSystem.ModuleUnlockedEvent += OnModuleUnlockedEvent;
        RedDotManager.Event_Refresh += RedDotRefresh;
        RedDotManager.Event_Refresh += RefreshGeneralRedDot;
        UserInfoModel.Event_GoldChanged += static () =>
        {
            RedDotRefresh();
            RefreshGeneralRedDot();
        };
        BagModel.Event_OnPropsCountChanged += static (_, tableID, _) =>
        {
            if (tableID == GeneralRuneItem) RefreshGeneralRedDot();
        };
    }

    private static void OnModuleUnlockedEvent(ModuleName module)
    {
        if (module == ModuleName.RunesBox) RefreshBoxFreeRedDot();
        if (module == ModuleName.Rune) RedDotRefresh();
        if (module == ModuleName.UniversalRune) RefreshGeneralRedDot();
    }

    /// <summary>
    /// The maximum is tested first because GetNextLevelData falls back to the current row at the
    /// end, which would pass for another upgrade. At level 0 the row of level 1 is checked.
    /// </summary>
    private static bool CanUpgrade(GeneralRuneGameData rune) =>
        !rune.IsMaxLevel && rune.GetNextLevelData() is { } next && UserInfoModel.Gold >= next.CostCoin
        && BagModel.GetPropsCountByID(next.PropID.id) >= next.PropID.count;
}
