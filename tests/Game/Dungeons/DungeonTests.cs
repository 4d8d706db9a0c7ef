/*
 * Plays dungeons through the real screens against a test server: winning, losing, reviving,
 * resuming after a break, and keeping a victory that couldn't be reported at once. Most tests open
 * the chapters by command, restart, and call Enter, which waits for the first wave. Decide fights
 * until the battle is decided, and Win goes on to the result screen; the time between the two is
 * tested on its own. The counts are read from the static DungeonModel through Forge.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Platform;
using BattleMode = GameFramework.BattleMode;

namespace Zelk.Game.Tests.Dungeons;

public sealed class DungeonTests : PlayTest
{
    /// <summary>
    /// Looked up at each use, so it also holds after a restart has filled the model anew.
    /// </summary>
    private static DungeonModel.ItemData Forge => DungeonModel.DungeonItems[0];

    [Fact]
    public void A_dungeon_is_won_lost_left_and_resumed_and_each_way_in_is_counted()
    {
        PlayAsGuest();
        Order("chapter openAllChapter");
        Order("item gain 2 1000");
        // The commands act on the server, and a new start fetches what they changed.
        StartAgain();
        // The three numbers are free entries, entries for a video, and the highest difficulty won.
        Assert.Equal((2, 1, 0), (Forge.LeftFreeCount, Forge.LeftAdCount, Forge.MaxDifficulty));

        Enter();
        Win();
        Until("the reward", static () => Find<DungeonSettlementUI>("itemButton")() != null);
        Press<DungeonSettlementUI>("button");
        Until("the dungeons", static () => UISystem.IsOpen<DungeonUI>());
        // The victory used a free entry, from 2 to 1, and raised the difficulty from 0 to 1.
        Assert.Equal((1, 1, 1), (Forge.LeftFreeCount, Forge.LeftAdCount, Forge.MaxDifficulty));
        Assert.False(GameLogic.Paused);

        // A revival for a video; the second death is the last.
        Enter();
        Die();
        Press<DungeonReliveUI>("reliveButton");
        Until("the revival", static () => BattleManager.HeroEntity is { } hero && !hero.ShouldDie());
        Die();
        Until("the defeat", static () => UISystem.IsOpen<DungeonSettlementUI>());
        Press<DungeonSettlementUI>("button");
        // A lost battle uses up its entry as well, but leaves the difficulty alone.
        Assert.Equal((0, 1, 1), (Forge.LeftFreeCount, Forge.LeftAdCount, Forge.MaxDifficulty));

        // Interrupted, it goes on with what was bought in it.
        Enter();
        UISystem.Get<DungeonBattleUI>()!.WatchBuff(1);
        // The purchase shows in the log once it is answered; restarting earlier could lose it.
        Until("the strength", () => Log.Exists(static line => line.Contains("CmdDungeonsWatchSkillResp", StringComparison.Ordinal)));
        StartAgain();
        Until("the question", static () => UISystem.IsOpen<ConfirmUI>());
        // The question must survive a lost connection and still work when it is confirmed
        // afterwards.
        BreakLine();
        Press<ConfirmUI>("confirmButton");
        Until("the battle again", static () => UISystem.IsOpen<DungeonBattleUI>() && EntityManager.MonsterList.Count > 0);
        Assert.False(UISystem.IsOpen<ConfirmUI>());
        Assert.Equal([1], DungeonBattleModel.WatchBuffs);
        BattleManager.BattleHandler!.OnConfirmBackToHome();
        Until("the dungeons", static () => UISystem.IsOpen<DungeonUI>());

        // Then an entry has its price.
        Assert.Equal((0, 0), (Forge.LeftFreeCount, Forge.LeftAdCount));
        var diamonds = UserInfoModel.Diamond;
        Enter();
        Assert.Equal(diamonds - 50, UserInfoModel.Diamond);
    }

    [Fact]
    public void Whoever_begins_another_battle_at_once_isnt_asked_about_an_interrupted_dungeon()
    {
        PlayAsGuest();
        Order("chapter openAllChapter");
        StartAgain();
        Enter();
        // Leaves the dungeon unfinished, which would normally bring up the question in the lobby.
        StartAgain();
        // Entered at once, before the lobby has had time to ask.
        MainStageModel.EnterSelectedSubStage();
        Until("the battle", static () => UISystem.IsOpen<BattleUI>());
        // The game asks a second after the lobby has opened.
        Pass(2);
        Assert.False(UISystem.IsOpen<ConfirmUI>());
        Assert.False(DungeonBattleModel.HasUncompleteBattleGameData);
    }

    [Fact]
    public void Whoever_is_signed_out_in_a_survival_run_isnt_asked_about_an_interrupted_dungeon()
    {
        PlayAsGuest();
        Order("chapter openAllChapter");
        StartAgain();
        Enter();
        StartAgain();
        MowInGameModel.OnMowBattleBeginReq();
        Until("the run", static () => UISystem.IsOpen<MowGameView>());
        // Signing out ends the run from outside, and the wait gives a question the time to appear.
        LoginModel.AskToSignIn();
        Pass(2);
        Assert.False(UISystem.IsOpen<ConfirmUI>());
    }

    [Theory]
    [InlineData(false)]
    // There is room again when the window is closed.
    [InlineData(true)]
    public void A_victory_that_a_full_disk_could_not_keep_is_counted_before_the_next_dungeon(bool isClosed)
    {
        PlayAsGuest();
        Order("chapter openAllChapter");
        StartAgain();
        Enter();
        // Set before the victory, since the report goes out as soon as the battle is decided.
        Server.Switches.RefuseNext(GameProtocolNumber.CmdDungeonsBattleEndReq, (ErrorCode)NetworkSystem.DiskIsFull);
        Win();
        Until("the refusal", static () => !NetworkSystem.IsWaiting);
        Press<DungeonSettlementUI>("button");
        Until("the dungeons", static () => UISystem.IsOpen<DungeonUI>());
        // The result was shown, but the server hasn't counted it yet.
        Assert.Equal(0, Forge.MaxDifficulty);
        // Either way the refused report has to be sent again: on closing, or before the next
        // entry.
        if (isClosed) ApplicationEvent.Close();
        else Enter();
        Until("the victory", static () => Forge.MaxDifficulty == 1);
    }

    [Fact]
    public void A_dungeon_that_is_won_can_neither_be_paused_nor_left()
    {
        PlayAsGuest();
        Order("chapter openAllChapter");
        StartAgain();
        Enter();
        // Stops at the decision, so what follows happens before the result screen is up.
        Decide();
        // Goes away and comes back, since either change could pause the battle.
        foreach (var isAway in (bool[])[true, false])
        {
            Application.IsMinimised = isAway;
            Pass(0.2f);
        }
        Press<DungeonBattleUI>("pauseButton");
        Assert.False(GameLauncher.BackKey());
        Assert.False(UISystem.IsOpen<BattlePauseUI>() || UISystem.IsOpen<DungeonSettlementUI>());
        // None of the attempts may hold up the result or its count.
        Until("the result", static () => UISystem.IsOpen<DungeonSettlementUI>());
        Until("its count", static () => Forge.MaxDifficulty == 1);
    }

    [Fact]
    public void A_dungeon_is_won_also_for_who_closes_the_game_before_its_result()
    {
        PlayAsGuest();
        Order("chapter openAllChapter");
        StartAgain();
        Enter();
        Decide();
        ApplicationEvent.Close();
        // The report is still under way after closing, and a restart before its answer would test
        // something else.
        Until("the last answer", static () => !NetworkSystem.IsAwaitingReply);
        StartAgain();
        Pass(2);
        // The victory counts, and the dungeon isn't offered again as an interrupted one.
        Assert.Equal((1, false), (Forge.MaxDifficulty, UISystem.IsOpen<ConfirmUI>()));
    }

    [Fact]
    public void A_dungeon_waits_for_whoever_looks_at_the_month_card_instead_of_a_video()
    {
        PlayAsGuest();
        Order("chapter openAllChapter");
        Order("item gain 4 60000");
        StartAgain();
        HearNews();
        Enter();
        UISystem.Get<DungeonBattleUI>()!.WatchBuff(1);
        Look();
        // The card takes the place of the video, so the battle must stand still until it is
        // closed.
        Assert.True(GameLogic.Paused);
        Press<PrivilegeUI>("closeButton");
        Assert.False(GameLogic.Paused);

        Die();
        Press<DungeonReliveUI>("reliveButton");
        Look();
        // The offer of a revival has to outlast the 15 seconds, and only closing the card turns it
        // down.
        Assert.True(UISystem.IsOpen<DungeonReliveUI>());
        Press<PrivilegeUI>("closeButton");
        Until("the defeat", static () => UISystem.IsOpen<DungeonSettlementUI>());

        void Look()
        {
            Press<ConfirmAdUI>("gotoBtn");
            Pass(15);
        }
    }

    private void Win()
    {
        Decide();
        Until("the result", static () => UISystem.IsOpen<DungeonSettlementUI>());
    }

    /// <summary>
    /// Until repeats the whole condition, so each try strikes once and then looks for a decision.
    /// </summary>
    private void Decide() => Until("the victory", static () =>
    {
        Fight();
        return BattleManager.IsDecided;
    });

    /// <summary>
    /// Waits for monsters as well as the screen, so a caller can fight or die at once.
    /// </summary>
    private void Enter()
    {
        UISystem.Show<DungeonUI>();
        UISystem.Get<DungeonUI>()!.SceneObject.GetComponentInTree<DungeonDetailUI>(true)!.Show(Forge);
        Press<DungeonUI>("enterButton");
        Until("the dungeon", static () => UISystem.IsOpen<DungeonBattleUI>() && BattleManager.Mode == BattleMode.Dungeon);
        Until("the first wave", static () => EntityManager.MonsterList.Count > 0);
    }

    /// <summary>
    /// Only a success ends the wait, so a refused command fails here under its own name and not
    /// later in the test.
    /// </summary>
    private void Order(string command)
    {
        var isDone = false;
        NetworkSystem.Send(new GMCommandReq { Command = command }, reply => isDone = reply.isSucceed);
        Until(command, () => isDone);
    }

    // A question that is open meanwhile comes back, and is not asked a second time.
    private void BreakLine()
    {
        Server.CutConnections();
        // The pause is the sign that the client has noticed; confirming before that could press
        // the wrong question.
        Until("the end of the line", static () => GameLogic.Paused);
        Press<ConfirmUI>("confirmButton");
        Until("the way back", static () => NetworkSystem.IsOpen && !UISystem.IsOpen<ReconnectUI>());
        // The game asks a second after the lobby has opened.
        Pass(1.5f);
    }

    /// <summary>
    /// Ten times the full health, so the blow kills whatever health is left.
    /// </summary>
    private static void Die()
    {
        var hero = BattleManager.HeroEntity!;
        hero.ChangeHP(null, -hero.entityData.MaxHP * 10);
    }

    private static void Fight()
    {
        // Comes before the check for a pause, as an open choice of skills could otherwise block
        // the fight for good.
        if (Find<BattleChooseSkillUI>("itemButton")() is { IsInteractable: true } skill) skill.OnClick.Invoke();
        if (GameLogic.Paused) return;
        // Goes through a copy, because monsters may leave the list as they die.
        foreach (var monster in EntityManager.MonsterList.ToArray())
            if (!monster.ShouldDie()) monster.ChangeHP(BattleManager.HeroEntity, -monster.entityData.MaxHP);
    }
}
