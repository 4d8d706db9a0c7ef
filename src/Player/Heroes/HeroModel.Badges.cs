/*
 * Works out whether a hero can be unlocked, levelled or starred, and shows one badge if that holds
 * for at least one hero in the list. RefreshRedDot runs after hero changes, through Tell, and on
 * the events hooked up in Connect, since the checks read gold, diamonds and items.
 */
namespace GameFramework;

/// <summary>The badge that tells the player that a hero can be won or grown.</summary>
public static partial class HeroModel
{
    public static void RefreshRedDot()
    {
        // While the module is locked, the badge is left as it was.
        if (ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Hero))
            RedDotManager.SetValid(RedDotDefine.HeroLevelUpBtn, heroGameDataList.Exists(GetHeroRedDot), false);
    }

    public static bool GetHeroRedDot(HeroGameData data) =>
        data.HadOwned ? GetGeroIsCanLevelUp(data) || GetHeroIsCanStarUp(data) : GetHeroIsCanUnlock(data);

    public static bool GetHeroIsCanUnlock(HeroGameData heroData) => heroData.HeroUnlockType switch
    {
        HeroUnlockType.eGold => UserInfoModel.Gold >= heroData.UnlockCost,
        HeroUnlockType.eDiamond => UserInfoModel.Diamond >= heroData.UnlockCost,
        HeroUnlockType.eCoin or HeroUnlockType.eHeroPiece => GameDataUtil.CheckPropsIsEnough(heroData.ItemCost, heroData.UnlockCost),
        HeroUnlockType.eChapter => MainStageModel.GetUnlockedStageGameData(DifficultyLevel.Normal)?.StageID >= heroData.UnlockCost,
        _ => false,
    };

    /// <summary>No hero outgrows the player.</summary>
    public static bool GetGeroIsCanLevelUp(HeroGameData data) =>
        data.Level < UserInfoModel.Level && !data.IsMaxLevel && data.GetGrowTableDataByLevel(data.Level) is { } row && UserInfoModel.Gold >= row.CostCoin
        && GameDataUtil.CheckPropsIsEnough(row.CostProp.id, row.CostProp.count);

    public static bool GetHeroIsCanStarUp(HeroGameData data)
    {
        // Beyond the last star the lookup returns the last row, so it is IsMaxStarLevel that stops
        // a fully starred hero; no row means a hero without stars.
        if (data.IsMaxStarLevel || data.GetUpgradeTableDataByStar(data.StarLevel + 1) is not { } row) return false;
        // With an UpTime of 5, counts 0 to 4 pay UpCost, and 5 pays StarCost for the star itself.
        var cost = data.UpStarCount == row.UpTime ? row.StarCost : row.UpCost;
        return GameDataUtil.CheckPropsIsEnough(cost.id, cost.count);
    }

    private static void Connect()
    {
        ModuleUnlockSystem.ModuleUnlockedEvent += static module =>
        {
            if (module == ModuleName.Hero) RefreshRedDot();
        };
        RedDotManager.Event_Refresh += RefreshRedDot;
        UserInfoModel.Event_GoldChanged += RefreshRedDot;
        UserInfoModel.Event_DiamondChanged += RefreshRedDot;
        BagModel.Event_OnPropsCountChanged += static (_, _, _) => RefreshRedDot();
    }
}
