/*
 * Fixes the sorting order of panels by their names. Each entry of the table pairs one order with a
 * string of names, and Register splits these and hands every name to UISystem.
 * GameLauncher.InitializeScreens calls it before UISystem.Initialize, and features add the orders
 * of further panels later.
 */
namespace GameFramework;

/// <summary>Which panel lies above which.</summary>
internal static class PanelOrders
{
    // The canvas of health bars lies at 1001, that of toasts and flying icons at 5000.
    private static readonly (int Order, string Panels)[] Orders =
    [
        (1000, "LoginUI ShopUI HomeUI CallUI EquipUI WorldMapUI StrengthenUI SecretUI BattleUI DungeonBattleUI MowGameView"),
        (1001, "MowComingUI"),
        (1100, "AnnouncementUI CreateRoleUI MainUI BattleRebornUI BattlePauseUI BattleSettlementUI MowPauseView MowSkillExpUpgradeView " +
               "DungeonReliveUI DungeonSettlementUI"),
        (1101, "MowBoxWheelSkillView"),
        (1102, "MowRebornUI"),
        (1103, "MowGameOverView"),
        (1110, "SevenDayActivityUI TaskUI SeasonPassUI"),
        (1200, "SmelterUI StoveUI RunesBoxUI MagicRingBoxUI EquipBoxUI HeroBoxUI MallUI ChapterGiftPackUI StageDetailUI MagicRingBookUI " +
               "BattleChooseSkillUI EventAngelUI EventDemonUI BattleRollUI"),
        (1300, "ModuleUnlockUI PlayerLevelUpUI UnlockSkillUI DifficultyUnlockUI RingUpgradeUI RingUpStarUI HeroUI"),
        (1400, "HeroGrowUI RunesUI"),
        (2000, "SelectModeUI MonsterBookUI VevozTreasuryUI"),
        (2010, "WelfareUI"),
        (2100, "HeroDetailUI MowWeaponSelectUI GoldTouchUI MowChapterView MowTalentUI FunctionCollectionUI StoneListPanel HaloPanel " +
               "FirstRechargeUI FundUI WeekAndMonthGiftUI RunesWeaponUpgradeUI StageChooseUI ChatUI RankUI PatrolBoxUI MagicRingTips ServerChooseUI"),
        (2101, "MowTalentConfirmUI"),
        (2102, "MovieUI"),
        (2110, "PrivilegeUI"),
        (2200, "BuyActionPointUI RankDetailUI FriendUI DungeonUI"),
        (2201, "FunctionTipsUI"),
        (2300, "ChampionRewardUI GiftBoxUI"),
        (2400, "CoinUI"),
        (2410, "PlayerInfoHeadUI PlayerInfoPropsUI"),
        (2420, "BagUI MailUI UserInfoUI"),
        (2430, "RedeemCodeUI SettingsUI"),
        (3400, "CoinUITips"),
        (3500, "GetItemTipsUI"),
        (3999, "ReconnectUI"),
        (4000, "ConfirmBuyPropsUI ConfirmAdUI"),
        (4100, "VideoBreakUI"),
        (5100, "StoryUI"),
        (7000, "GMUI"),
        (8100, "ConfirmUI"),
        (8200, "GuideUI"),
        (8300, "GuideStoryUI"),
        (8400, "LoadingUI"),
        (9000, "NetworkRequestingUI"),
        (9998, "QuitGameUI"),
    ];

    /// <summary>
    /// Names are parted by exactly one space: a second one, or one at the end, would yield an empty
    /// name. Where a string goes on in a new line, its first half must therefore end in a space, or
    /// MowSkillExpUpgradeView and DungeonReliveUI would become one name.
    /// </summary>
    public static void Register()
    {
        // The entry for 1110, for example, makes three calls, for SevenDayActivityUI, TaskUI and
        // SeasonPassUI, each with 1110. Panels of one entry get the same number, so nothing here
        // ranks them among themselves.
        foreach (var (order, panels) in Orders)
            foreach (var panel in panels.Split(' '))
                UISystem.SpecifyUISortingOrder(panel, order);
    }
}
