/*
 * Plays a guest account until its features are open, then takes each jump in two lists and waits
 * for the expected screen to lie on top. Conditions start from the task panel and go through
 * GotoByCondition, modules start from the lobby and go through GotoByFunction. Go returns to the
 * lobby before each jump, so no case rests on the one before. At the end the conditions in the
 * task tables are held against CanGoto, which catches a task that leads nowhere even if the list
 * here lacks it.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Canvases;
using Zelk.Tables;

namespace Zelk.Game.Tests;

/// <summary>Every "go there" of the game leads there.</summary>
public sealed class JumpTests : PlayTest
{
    /// <summary>
    /// For ItemConsumeCount1013 the number is an item id and decides the screen: 3 leads to
    /// StageDetailUI, 1 to MallUI.
    /// </summary>
    private const int ActionPoints = 3;
    /// <summary>
    /// OpenEquipBox1009 must reach EquipBoxUI both with this id and with 0, which names no chest.
    /// </summary>
    private const int StoneChest = 2000;
    private const int Gold = 1;
    private const int WeaponScroll = 1001;
    private const int ScrollBundle = 4005;

    // A condition, its number, and the screen that lies on top afterwards.
    private static readonly (ConditionType Condition, int Number, string Screen)[] conditions =
    [
        (ConditionType.WatchVideos1002, 0, "MovieUI"), (ConditionType.OpenNormalChapter1003, 0, "StageDetailUI"), (ConditionType.HeroLvUp1005, 0, "HeroUI"),
        (ConditionType.EquipLvUp1006, 0, "StoveUI"), (ConditionType.GiftPack1007, 0, "WelfareUI"), (ConditionType.EnergyGet1008, 0, "BuyActionPointUI"),
        (ConditionType.OpenEquipBox1009, 0, "EquipBoxUI"), (ConditionType.OpenEquipBox1009, StoneChest, "EquipBoxUI"), (ConditionType.PatrolAward1010, 0, "WorldMapUI"),
        (ConditionType.ItemConsumeCount1013, ActionPoints, "StageDetailUI"), (ConditionType.ItemConsumeCount1013, 1, "MallUI"),
        (ConditionType.PassNormalChapter1021, 0, "StageDetailUI"), (ConditionType.MobChapter1023, 0, "HomeUI"), (ConditionType.ChargeCount1028, 0, "FirstRechargeUI"),
        (ConditionType.EquipCombine1029, 0, "SmelterUI"), (ConditionType.EquipWarn1032, 0, "EquipUI"), (ConditionType.OpenRingBox1035, 0, "MagicRingBoxUI"),
        (ConditionType.OpenTalentBox1036, 0, "RunesBoxUI"), (ConditionType.EquipLvTotalNum1037, 0, "StoveUI"), (ConditionType.FriendNum1038, 0, "FriendUI"),
        (ConditionType.WeaponSlotLvUpCount1039, 0, "RunesUI"), (ConditionType.WeaponSlotTotalLv1040, 0, "RunesUI"), (ConditionType.TalentLvUp1041, 0, "RunesUI"),
        (ConditionType.TalentTotalLv1042, 0, "RunesUI"),
        (ConditionType.BattleFieldTalentLvUp1043, 0, "MowTalentUI"), (ConditionType.BattleFieldTalentLvUpCount1044, 0, "MowTalentUI"),
        (ConditionType.BattleFieldTalentTimesActive1045, 0, "MowTalentUI"), (ConditionType.GainRingCount1046, 0, "MagicRingBookUI"),
        (ConditionType.RingLevelUpNum1047, 0, "MagicRingBookUI"), (ConditionType.NormalChapterKillNum1048, 0, "StageDetailUI"), (ConditionType.MowKillNum1049, 0, "HomeUI"),
        (ConditionType.MowAwakenSkillNum1059, 0, "HomeUI"), (ConditionType.BattleSweepNum1062, 0, "StageDetailUI"), (ConditionType.ChapterAwardReceiveCount1063, 0, "WelfareUI"),
        (ConditionType.SignAwardReceiveCount1064, 0, "WelfareUI"), (ConditionType.GemSetCount1065, 0, "StoveUI"), (ConditionType.GemCombineCount1066, 0, "SmelterUI"),
        (ConditionType.HeroBreakCount1067, 0, "HeroUI"), (ConditionType.EquipForgeCount1068, 0, "StoveUI"), (ConditionType.EquipWashCount1069, 0, "StoveUI"),
        (ConditionType.OpenHeroBox1070, 0, "HeroBoxUI"), (ConditionType.GemSetTotalLevel1071, 0, "StoveUI"), (ConditionType.RingTotalLevel1072, 0, "MagicRingBookUI"),
        (ConditionType.HeroStarUpCount1073, 0, "HeroGrowUI"),
    ];

    /// <summary>
    /// RingUpgrade leads to its screen here, while the same jump leaves a new player in HomeUI; the
    /// list holds only once the modules are unlocked.
    /// </summary>
    private static readonly (ModuleName Module, string Screen)[] modules =
    [
        (ModuleName.DailyMovie, "MovieUI"), (ModuleName.WeekMovie, "MovieUI"), (ModuleName.GoldBox, "EquipBoxUI"), (ModuleName.ObsidianBox, "EquipBoxUI"),
        (ModuleName.VIP, "PrivilegeUI"), (ModuleName.MonthCard, "PrivilegeUI"), (ModuleName.SuperMonthCard, "PrivilegeUI"), (ModuleName.BuyActionPoint, "BuyActionPointUI"),
        (ModuleName.VevozFeed, "WelfareUI"), (ModuleName.RunesBox, "RunesBoxUI"), (ModuleName.RingBox, "MagicRingBoxUI"), (ModuleName.RingUpgrade, "RingUpgradeUI"),
        (ModuleName.RingUpStar, "RingUpStarUI"),
    ];

    /// <summary>
    /// Screens that must show both the gold and the diamond bar on arrival, although the task panel
    /// they are reached from hides them.
    /// </summary>
    private static readonly string[] growth = ["EquipUI", "StoveUI", "SmelterUI", "HeroUI", "HeroGrowUI", "RunesUI", "MagicRingBookUI"];

    [Fact]
    public void Each_way_from_a_task_or_an_offer_leads_to_its_screen()
    {
        PlayAsGuest();
        // A new player is told what is closed, and stays where they are.
        Go(() => GotoTargetFunction.GotoByFunction(ModuleName.RingUpgrade), "HomeUI");

        // Who has no scrolls, but a bundle of them, has to open it first.
        Earn($"item gain {ScrollBundle} 1");
        // The jump chooses by what the bag holds, so it must not start before the bundle is there.
        // With the bundle alone EquipLvUp1006 leads to EquipUI; with scrolls in the bag, as in the
        // list above, it leads to StoveUI.
        Until("the bundle", static () => BagModel.GetPropsByID(ScrollBundle) != null);
        Go(static () => GotoTargetFunction.GotoByCondition(ConditionType.EquipLvUp1006, 0), "EquipUI", "unopened scrolls");

        // These gains bring about the state that the lists take for granted, such as scrolls in
        // the bag and open chapters.
        Earn("chapter openAllChapter");
        Earn("item gain 4 900000");
        Earn($"item gain {WeaponScroll} 100");
        Earn($"item gain {Gold} 1000");
        Until("something to strengthen", static () => RedDotManager.IsValid(RedDotDefine.StoveUIUpgradeEquip1));
        // A jump to a locked module stays in the lobby, as the first one did, so the loop waits
        // until these late features are open.
        Until("all features", static () => ModuleUnlockSystem.IsModuleUnlocked(ModuleName.EquipWash) && ModuleUnlockSystem.IsModuleUnlocked(ModuleName.RingUpStar));
        foreach (var (condition, number, screen) in conditions)
        {
            Go(() => GoFromTask(condition, number), screen, $"{condition} {number}");
            // The screen is part of both tuples only so that a failure names it.
            if (growth.Contains(screen)) Assert.Equal((screen, true, true), (screen, IsShown("goldBar"), IsShown("diamondBar")));
            // Coming back to the lobby from the tasks must also make the portrait usable again.
            if (screen == "HomeUI") Assert.True(UISystem.Get<PlayerInfoHeadUI>()!.SceneObject.FindInTree("contentCG")!.GetComponent<CanvasGroup>()!.Interactable);
        }
        foreach (var (module, screen) in modules)
            Go(() => GotoTargetFunction.GotoByFunction(module), screen, module.ToString());
        Assert.DoesNotContain(Log, static line => line.StartsWith('E'));

        // What the tables ask for is among them.
        var asked = TableDataSystem.GetAllDaliyTaskTableData().Select(static row => row.Condition)
            .Concat(TableDataSystem.GetAllMainTaskTableData().Select(static row => row.Type)).Concat(TableDataSystem.GetAllObject_Task().Select(static row => row.Type))
            .Concat(TableDataSystem.GetAllBattlePassQuestTableData().Select(static row => row.Condition));
        // Logging in and reaching a level have no screen to go to and are left out. The tables
        // hold plain numbers, so one that the enum does not know is cast and checked as well.
        Assert.All(asked.Where(static type => type is not ((int)ConditionType.LoginGame1001 or (int)ConditionType.PlayerLv1004)),
            static type => Assert.True(GotoTargetFunction.CanGoto((ConditionType)type), $"Nothing leads to {(ConditionType)type}."));
    }

    private void Go(Action jump, string screen, string name = "")
    {
        // Without this way back the previous screen could still be on top, and the wait below
        // would succeed at once wherever neighbours in the list share a screen, as the four for
        // RunesUI do.
        UISystem.BackwardTo<MainUI>();
        UISystem.Get<MainUI>()!.ToHomeUI();
        UISystem.Show<HomeUI>();
        jump();
        Until($"{screen} for {name}", () => TopScreen == screen);
    }

    // The tasks hide all amounts.
    private static void GoFromTask(ConditionType condition, int number)
    {
        // The tasks stay open when the jump begins, so the target has to come out above them and
        // bring back the bars it needs.
        UISystem.Show<TaskUI>();
        GotoTargetFunction.GotoByCondition(condition, number);
    }

    /// <summary>
    /// Both checks are needed: the whole content can be switched off through its canvas group while
    /// the single bars stay active.
    /// </summary>
    private static bool IsShown(string bar)
    {
        var bars = UISystem.Get<PlayerInfoPropsUI>()!.SceneObject;
        return bars.FindInTree("contentCG")!.GetComponent<CanvasGroup>()!.Interactable && bars.FindInTree(bar)!.IsActiveInTree;
    }

    // The bars belong to every screen, and a panel inside another has no name of its own.
    private static string? TopScreen => Zelk.Objects.All<BaseUI>.Running
        .Where(static panel => panel.Name != "" && panel is not (PlayerInfoHeadUI or PlayerInfoPropsUI or MainUI or NetworkRequestingUI))
        .MaxBy(static panel => panel.UICanvas.SortingOrder)?.Name;
}
