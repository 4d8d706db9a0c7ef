/*
 * Checks how the player's level, main stage progress and feature unlocks move together. The
 * constructor gives the tests small tables of levels, stages, chapters and unlock conditions, and
 * then initializes the unlock system on top of them. Reach puts the stage progress where a test
 * needs it, the way a server message would, and the tests then drive the static models and compare
 * their state and events. Because that state is static, the order of setup, subscription and
 * action matters, and Statics.ClearAccount plays the part of a sign-out.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Frames;
using Zelk.Platform;

namespace Zelk.Player.Tests.Stages;

public sealed class ProgressTests : GameTest
{
    public ProgressTests()
    {
        // Level 1 costs 100 experience and level 2 costs 200. The 0 of level 3 marks the end of
        // the ladder.
        Table("Character_Level", """[{"ID":1,"Exp":100},{"ID":2,"Exp":200},{"ID":3,"Exp":0}]""");
        // Normal has 1-1, 1-2 and 2-1, Hard has 1-1 and 1-2, Abyss has 1-1. Tests about the last
        // sub stage depend on nothing following 2-1 in Normal and 1-1 in Abyss.
        Table("MainStageTableData", """
            [{"ID":1,"StageID":1,"SubStageID":1,"Mode":1,"DropItem":[{"id":7,"value":10},{"id":8,"value":20},{"id":9,"value":-1}]},{"ID":2,"StageID":1,"SubStageID":2,"Mode":1},
            {"ID":3,"StageID":2,"SubStageID":1,"Mode":1},{"ID":101,"StageID":1,"SubStageID":1,"Mode":2},{"ID":102,"StageID":1,"SubStageID":2,"Mode":2},{"ID":201,"StageID":1,"SubStageID":1,"Mode":3}]
            """, """ "DropItem":[] """);
        // Rows tie rooms to sub stages. ID and ChapterID are different numbers: row 15 is
        // ChapterID 5, the last room of Normal 2-1. IsChapterReached and UnlockChapter take the
        // ID, UpdateAchievedChapterID takes the ChapterID.
        Table("MainStageChapterTableData", """
            [{"ID":11,"StageID":1,"SubStageID":1,"ChapterID":1,"Mode":1},{"ID":12,"StageID":1,"SubStageID":1,"ChapterID":2,"Mode":1},{"ID":13,"StageID":1,"SubStageID":2,"ChapterID":3,"Mode":1},
            {"ID":14,"StageID":2,"SubStageID":1,"ChapterID":4,"Mode":1},{"ID":15,"StageID":2,"SubStageID":1,"ChapterID":5,"Mode":1},{"ID":1011,"StageID":1,"SubStageID":1,"ChapterID":1,"Mode":2},
            {"ID":1012,"StageID":1,"SubStageID":2,"ChapterID":2,"Mode":2},{"ID":2011,"StageID":1,"SubStageID":1,"ChapterID":1,"Mode":3}]
            """);
        // Hero (1016) needs level 2, MainStageHard (1001) needs chapter row 13 in 1-2, and Task
        // (1068) needs both level 3 and chapter row 14 in 2-1.
        Table("ModuleUnlockTableData", """
            [{"ID":1016,"UnlockType":1,"UnlockLevel":2,"UnlockChapter":0},{"ID":1001,"UnlockType":2,"UnlockLevel":0,"UnlockChapter":13},
            {"ID":1068,"UnlockType":2,"UnlockLevel":3,"UnlockChapter":14},{"ID":1070,"UnlockLevel":1},{"ID":1084,"UnlockType":2,"UnlockChapter":1011}]
            """);
        // Has to follow the tables, since the unlock conditions come from them.
        ModuleUnlockSystem.Initialize();
    }

    /// <summary>
    /// 310 pays 100 for level 1 and 200 for level 2. The remaining 10 are dropped at level 3, so 0
    /// is left.
    /// </summary>
    [Theory]
    [InlineData(99, 0, 1, 99)]
    [InlineData(100, 1, 2, 0)]
    // Nothing comes after the highest level.
    [InlineData(310, 2, 3, 0)]
    public void Experience_can_complete_several_levels(int exp, int gained, int level, int left)
    {
        // Done before the subscription, so that this reset can't be counted as a raise.
        UserInfoModel.SetLevelAndExp(1, 0);
        var raised = 0;
        UserInfoModel.Event_LevelChanged += () => raised++;

        // The simulation runs first and must leave the model alone. If it applied the 100 of the
        // second case, ChangeExp would start from level 2 and gain nothing.
        Assert.Equal((level, left), UserInfoModel.SimulateAddExp(exp));
        Assert.Equal(gained, UserInfoModel.ChangeExp(exp));
        // The event comes once per call and not once per level: 310 gains two levels but raises it
        // once.
        Assert.Equal((level, left, Math.Min(gained, 1)), (UserInfoModel.Level, UserInfoModel.LevelExp, raised));
    }

    [Fact]
    public void Winning_opens_the_next_sub_stage_and_features()
    {
        Reach(DifficultyLevel.Normal, 1, 1);
        // Level 3 is set before anyone listens, so Hero, which needs level 2, is missing from the
        // opened list. It also leaves the chapter as the one condition that Task still waits for.
        UserInfoModel.SetLevelAndExp(3, 0);
        var opened = new List<ModuleName>();
        var won = new List<(int, int)>();
        ModuleUnlockSystem.ModuleUnlockedEvent += opened.Add;
        // The event names the sub stage that is open after the victory, not the one that was won:
        // winning 1-1 reports 1-2.
        MainStageModel.Event_CompleteSubStage += (stage, subStage) => won.Add((stage, subStage));

        for (var battle = 0; battle < 3; battle++)
            MainStageModel.CompleteSubStage();

        // The last one has nothing behind it.
        Assert.Equal([(1, 2), (2, 1), (2, 1)], won);
        Assert.False(MainStageModel.UnlockNewSubStage);
        // Chapter 13 lies before chapter 14, hence this order.
        Assert.Equal([ModuleName.MainStageHard, ModuleName.Task], opened);
        // The table has no 1-9. Stage 1 lies behind the unlocked stage 2, and that alone makes it
        // completed.
        Assert.True(MainStageModel.IsSubStageCompleted(1, 9));
    }

    [Fact]
    public void The_very_last_sub_stage_is_completed_once_its_last_room_is_won()
    {
        // A ChapterID, that of row 15 in the chapter table.
        const int LastRoom = 5;
        Reach(DifficultyLevel.Normal, 2, 1);

        // Nothing can be unlocked behind 2-1, so the unlocked position can't tell whether it was
        // won. The result of its last room has to, and a lost one must not count.
        MainStageModel.UpdateAchievedChapterID(LastRoom, isWon: false);
        Assert.False(MainStageModel.IsSubStageCompleted(2, 1));

        MainStageModel.UpdateAchievedChapterID(LastRoom, isWon: true);
        MainStageModel.CompleteSubStage();
        Assert.True(MainStageModel.IsSubStageCompleted(2, 1));
        // It lies on the disk before the server hears of the victory.
        Assert.Contains("Unannounced", File.ReadAllText(DataFolder.File("preferences.json")));
        // Taking the announcement also removes it. The check at the end would otherwise find this
        // one and not a second one.
        Assert.Equal(DifficultyLevel.Hard, UnlockAnnouncements.TakeDifficulty());

        // The next difficulty is news once.
        MainStageModel.UpdateAchievedChapterID(LastRoom, isWon: true);
        MainStageModel.CompleteSubStage();
        Assert.False(UnlockAnnouncements.HasDifficulty);
    }

    /// <summary>
    /// Normal and Hard move on to their 1-2. Abyss has no second sub stage and stays at 1-1.
    /// </summary>
    [Theory]
    [InlineData(DifficultyLevel.Normal, "1-2 1-1 1-1")]
    [InlineData(DifficultyLevel.Hard, "1-1 1-2 1-1")]
    [InlineData(DifficultyLevel.Abyss, "1-1 1-1 1-1")]
    public void Each_difficulty_has_its_own_progress(DifficultyLevel played, string unlocked)
    {
        foreach (var difficulty in Enum.GetValues<DifficultyLevel>())
            Reach(difficulty, 1, 1);
        MainStageModel.SetDifficultyLevel(played);

        MainStageModel.CompleteSubStage();

        // Lists the unlocked sub stage by difficulty in the order Normal, Hard, Abyss, so a
        // victory that leaked into another difficulty would show.
        Assert.Equal(unlocked, string.Join(' ', Enum.GetValues<DifficultyLevel>()
            .Select(difficulty => MainStageModel.GetUnlockedSubStageGameData(difficulty)!).Select(subStage => $"{subStage.StageID}-{subStage.SubStageID}")));
    }

    [Fact]
    public void A_harder_difficulty_changes_nothing_that_was_reached()
    {
        Reach(DifficultyLevel.Normal, 2, 1);
        MainStageModel.SetDifficultyLevel(DifficultyLevel.Hard);

        // Row 13 belongs to Normal 1-2, which lies behind 2-1, and it stays reached while Hard is
        // selected. Row 1011 belongs to Hard, where no progress was taken.
        Assert.True(MainStageModel.IsChapterReached(13));
        Assert.False(MainStageModel.IsChapterReached(1011));
    }

    /// <summary>
    /// With Normal at 2-1, chapter 13 is reached and Hard is open. With Normal at 1-1 it isn't, and
    /// the remembered choice has to give way to Normal.
    /// </summary>
    [Theory]
    [InlineData(2, DifficultyLevel.Hard)]
    [InlineData(1, DifficultyLevel.Normal)]
    public void The_chosen_difficulty_is_chosen_again_after_a_restart_while_it_is_open(int stage, DifficultyLevel found)
    {
        Reach(DifficultyLevel.Normal, 2, 1);
        MainStageModel.SetDifficultyLevel(DifficultyLevel.Hard);
        // Empties the models as a restart would, so the choice has to come from what was saved.
        Statics.ClearAccount();
        Reach(DifficultyLevel.Normal, stage, 1);

        MainStageModel.ChooseLastDifficulty();

        Assert.Equal(found, MainStageModel.CurrentDifficulty);
    }

    [Fact]
    public void Limited_drops_run_out()
    {
        Reach(DifficultyLevel.Normal, 1, 1);
        var subStage = MainStageModel.SelectedSubStageGameData!;

        // Item 7 is limited to 10 and item 8 to 20, while the -1 of item 9 means no limit. Item 99
        // isn't among the drops of 1-1 and must not disturb the sum. The expected share is the
        // mean over the limited items: (5/10 + 5/20) / 2 = 0.375.
        subStage.SetRewardReceivedInfo([new ItemProtocol { ItemId = 7, ItemCount = 5 }, new ItemProtocol { ItemId = 8, ItemCount = 5 }, new ItemProtocol { ItemId = 99, ItemCount = 1 }]);
        Assert.Equal((0.375f, 3), MainStageModel.GetSelectedSubStageDropInfo());
        // 5 + 9 exceeds the limit of 10, and the rest stops at 0 instead of going negative. The
        // unlimited item answers int.MaxValue, the unknown one 0.
        subStage.AddDropItemInfo(7, 9);
        Assert.Equal((0, int.MaxValue, 0), (subStage.LeftDropItemCount(7), subStage.LeftDropItemCount(9), subStage.LeftDropItemCount(99)));
    }

    [Fact]
    public void What_the_server_kept_wins_over_the_first_guess()
    {
        // Module 5 has no row in the unlock table, and the load has to get past it.
        ModuleUnlockSystem.LoadServerData("""{"itemList":[{"moduleID":1016,"unlocked":true},{"moduleID":1070,"unlocked":false},{"moduleID":5,"unlocked":true}]}""");

        Assert.True(ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Hero));
        Assert.False(ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Bag));
        Assert.True(ModuleUnlockSystem.LoadServerDataTcs.Task.IsCompleted);
    }

    [Fact]
    public void What_opened_without_a_connection_stays_open()
    {
        ModuleUnlockSystem.LoadServerData("");
        // Level 2 meets the condition of module 1016, so Hero opens locally.
        UserInfoModel.SetLevelAndExp(2, 0);

        // The server hasn't heard of it and still says false. Such an answer must not close what
        // the player already opened.
        ModuleUnlockSystem.LoadServerData("""{"itemList":[{"moduleID":1016,"unlocked":false}]}""");

        Assert.True(ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Hero));
    }

    [Fact]
    public void What_was_reached_before_a_lost_save_opens_at_the_login_and_is_no_news()
    {
        Reach(DifficultyLevel.Normal, 2, 1);
        UserInfoModel.SetLevelAndExp(3, 0);
        // Marks the stage progress as loaded. The announcements that the setup caused are then
        // drained, so one found at the end could come from the load alone.
        MainStageModel.MainStageInitTcs.TrySetResult();
        while (UnlockAnnouncements.HasModules) UnlockAnnouncements.TakeModule();

        // The server denies three modules whose conditions are met: level 3 covers Hero, and
        // progress at 2-1 covers chapters 13 and 14.
        ModuleUnlockSystem.LoadServerData("""{"itemList":[{"moduleID":1016,"unlocked":false},{"moduleID":1001,"unlocked":false},{"moduleID":1068,"unlocked":false}]}""");

        Assert.True(ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Hero) && ModuleUnlockSystem.IsModuleUnlocked(ModuleName.MainStageHard)
            && ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Task));
        Assert.False(ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Rune) || UnlockAnnouncements.HasModules);
    }

    [Fact]
    public void Who_waits_for_the_player_before_the_sign_in_hears_of_them()
    {
        // The tasks are fetched before the sign-out. Clearing the account must not swap a source
        // that is still pending, or these waiters would hang for good.
        var waits = new[] { UserInfoModel.UserInfoModelInitTcs.Task, ModuleUnlockSystem.LoadServerDataTcs.Task };
        // Whoever was signed in before goes.
        Statics.ClearAccount();
        UserInfoModel.Initialize(new() { UserInfo = new() { Level = 1 } });
        ModuleUnlockSystem.LoadServerData("");

        Assert.All(waits, static wait => Assert.True(wait.IsCompletedSuccessfully));
        Statics.ClearAccount();
        // A completed source does have to be replaced, so that waiters for the next player don't
        // run too early.
        Assert.False(UserInfoModel.UserInfoModelInitTcs.Task.IsCompleted);
    }

    [Fact]
    public void A_login_says_nothing_new_and_the_next_player_starts_empty()
    {
        var events = 0;
        UserInfoModel.Event_LevelChanged += () => events++;
        UserInfoModel.Initialize(new()
        {
            UserInfo = new() { Name = "Ann", Level = 30, LevelExp = 5, RoleId = 1 },
            CurrencyInfo = { new CurrencyProtocol { CurrencyId = 1, Count = 50 }, new CurrencyProtocol { CurrencyId = 4, Count = 5 } },
            Energy = new() { Count = 3 },
        });
        // Level 30 is taken as it came, although the level table ends at 3, and no event is
        // raised. ActionPoint comes from Energy, so the 5 of currency 4 must not show up there.
        Assert.Equal((0, 30, 5, 50, 3), (events, UserInfoModel.Level, UserInfoModel.LevelExp, UserInfoModel.Gold, UserInfoModel.ActionPoint));

        Zelk.Frames.Statics.ClearAccount();
        Assert.Equal((0, 0, "", 0, 0), (UserInfoModel.Level, UserInfoModel.Gold, UserInfoModel.Name, UserInfoModel.BattlePower, MainStageModel.UnlockedStageID));
    }

    [Fact]
    public void A_level_that_came_while_the_line_was_broken_opens_its_features()
    {
        ModuleUnlockSystem.LoadServerData("");
        UserInfoModel.Initialize(new() { UserInfo = new() { Level = 1 } });
        Assert.True(ModuleUnlockSystem.IsModuleLocked(ModuleName.Hero));
        // A second Initialize without a sign-out is what a reconnection looks like to the model.
        // The higher level has to open features even though no experience was added here.
        UserInfoModel.Initialize(new() { UserInfo = new() { Level = 2 } });
        Assert.True(ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Hero));
    }

    // The lobby stays open meanwhile and goes on showing it.
    [Fact]
    public void The_chosen_stage_stays_chosen_through_a_reconnection()
    {
        Reach(DifficultyLevel.Normal, 2, 1);
        MainStageModel.SelectStage(1);
        // The same progress arrives again. Selecting stage 1 had chosen its last sub stage, 1-2,
        // and a jump to the unlocked 2-1 would change what the player looks at.
        Reach(DifficultyLevel.Normal, 2, 1);
        Assert.Equal((1, 2), (MainStageModel.SelectedStageID, MainStageModel.SelectedSubStageID));
    }

    /// <summary>
    /// Mode in messages and tables is one higher than the enum value: Normal is 1, Hard 2 and Abyss
    /// 3.
    /// </summary>
    private static void Reach(DifficultyLevel difficulty, int stage, int subStage) =>
        MainStageModel.TakeProgress(new() { Mode = (int)difficulty + 1, Stage = stage, SubStage = subStage });
}
