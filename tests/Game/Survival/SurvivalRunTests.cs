/*
 * Plays survival runs from the lobby to their end and checks the windows, the pause and the talent
 * points that result. OpenSurvival leads to the entry screen, and Begin also presses start and
 * waits for MowGameView; a start that is to be refused uses PressStart alone. Coins, experience
 * and revivals are written straight into MowManager.Data instead of being earned.
 * MowPlayer.Default being null is taken as the sign that no run is left.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Controls;
using Zelk.Inputs;
using Zelk.Objects;
using Zelk.Platform;
using Zelk.Tables;
using Zelk.Texts;

namespace Zelk.Game.Tests.Survival;

public sealed class SurvivalRunTests : PlayTest
{
    [Fact]
    public void Runs_from_the_lobby_and_back_leave_what_the_server_counted()
    {
        PlayAsGuest();
        // The three rounds end differently: by a fall, by leaving through the pause menu and by
        // closing the window. Each brings 4 coins, so the points must read 4, 8 and 12.
        for (var run = 1; run <= 3; run++)
        {
            var energy = UserInfoModel.ActionPoint;
            Begin();
            Assert.Equal(energy - 5, UserInfoModel.ActionPoint);
            Assert.False(UISystem.IsOpen<HomeUI>());

            // A skill for each level, also when two come at once; the run waits for the choices.
            MowManager.Data.HeroExp.Value += TableDataSystem.GetAllMatch_HeroExp().Take(2).Sum(static level => level.Exp);
            // The experience of the first two levels was added at once, so two choices are due,
            // and the pause must hold until the second is made.
            for (var level = 0; level < 2; level++)
            {
                Assert.True(MowInGameModel.IsGamePause);
                Press<MowSkillExpUpgradeView>("card1");
            }
            Assert.False(MowInGameModel.IsGamePause);
            var skills = MowPlayer.Default!.SkillManager!;
            // One skill level is there from the beginning and each choice adds one, be it a new
            // skill or a higher level: 1 + 2 = 3.
            Assert.Equal(3, skills.MainSkillList.Concat(skills.PassiveSkillList).Sum(static skill => skill.SkillLevel));

            Until("some seconds", static () => MowManager.Data.GameTime.Value > 3);
            MowManager.Data.MowCoinCount.Value = 4;
            if (run == 1)
            {
                MowPlayer.Default.OnDamaged(1_000_000, 0);
                Until("the fall", static () => UISystem.IsOpen<MowRebornUI>());
                Press<MowRebornUI>("giveUpButton");
            }
            else if (run == 2)
            {
                // Who leaves keeps what was gathered, also by closing the window.
                Press<MowGameView>("pauseBtn");
                Press<MowPauseView>("exitBtn");
                Press<ConfirmUI>("confirmButton");
            }
            else
            {
                ApplicationEvent.Close();
            }
            // What comes late changes nothing any more.
            MowInGameModel.OnMowBattleEndReq(true);
            Until("the result", static () => UISystem.IsOpen<MowGameOverView>());
            // The late call passed true, so a win here would mean that it had replaced the real
            // ending.
            Assert.False(MowInGameModel.IsMowWin);
            Press<MowGameOverView>("OKBtn");
            Until("the lobby again", static () => IsInLobby);
            Assert.Null(MowPlayer.Default);
            Assert.False(MowInGameModel.IsGamePause);
            Until("the points", () => UserInfoModel.MowTalentPoint == 4 * run);
        }
        Assert.DoesNotContain(Log, static line => line.StartsWith('E'));
    }

    /// <summary>
    /// A wheel, a level and another wheel are asked for without a step between them. They must
    /// appear in that order, and the run must stay paused from the first to the last.
    /// </summary>
    [Fact]
    public void Levels_and_wheels_of_one_step_each_have_their_turn()
    {
        PlayAsGuest();
        Begin();
        RunScreens.Offer<MowBoxWheelSkillView>();
        MowManager.Data.HeroExp.Value += MowManager.Data.MaxExp.Value;
        RunScreens.Offer<MowBoxWheelSkillView>();
        TurnWheel();
        Press<MowSkillExpUpgradeView>("card1");
        TurnWheel();
        Assert.False(MowInGameModel.IsGamePause);

        void TurnWheel()
        {
            Assert.True(MowInGameModel.IsGamePause);
            Press<MowBoxWheelSkillView>("rollButton");
            Press<MowBoxWheelSkillView>("skipButton");
            Press<MowBoxWheelSkillView>("confirmAwardButton");
        }
    }

    [Fact]
    public void Escape_closes_the_settings_before_the_pause_and_the_run_rests_until_then()
    {
        PlayAsGuest();
        Begin();
        // The first press opens the pause menu, the second closes the settings above it, and the
        // third closes the menu and lets the run go on.
        Assert.True(GameLauncher.BackKey());
        Press<MowPauseView>("settingsBtn");
        Assert.True(GameLauncher.BackKey());
        Assert.True(UISystem.IsOpen<MowPauseView>() && MowInGameModel.IsGamePause);
        Assert.True(GameLauncher.BackKey());
        Assert.False(UISystem.IsOpen<MowPauseView>() || MowInGameModel.IsGamePause);
    }

    /// <summary>
    /// With a revival left the fallen hero is offered MowRebornUI, with none the run goes to
    /// MowGameOverView. Escape must leave either one open.
    /// </summary>
    [Theory]
    [InlineData(1, nameof(MowRebornUI))]
    [InlineData(0, nameof(MowGameOverView))]
    public void Escape_closes_nothing_that_a_fallen_hero_needs(int revivals, string offer)
    {
        PlayAsGuest();
        Begin();
        MowManager.Data.EveryGameRebornCount.Value = revivals;
        MowPlayer.Default!.OnDamaged(1_000_000, 0);
        // Time passes only in steps that open the pause menu, so the hero falls in one of them.
        Until("the fall", () =>
        {
            PressEscape();
            return UISystem.IsOpen(offer);
        });
        for (var i = 0; i < 4; i++)
            PressEscape();
        Assert.True(UISystem.IsOpen(offer));
        Assert.False(UISystem.IsOpen<MowPauseView>());

        void PressEscape()
        {
            InputState.Press(Key.Escape);
            Step();
            // Releasing the key and beginning a new input frame makes the next call a fresh press
            // and not a key held down.
            InputState.Release(Key.Escape);
            InputState.BeginFrame();
        }
    }

    [Fact]
    public void A_run_that_is_refused_says_why()
    {
        PlayAsGuest();
        OpenSurvival();
        // Writing the selection directly gets past the chapter list, so the refusal has to come
        // from starting the run.
        MowManager.Data.MowChapterIdSelect.Value = 3003;
        PressStart();
        Until("the reason", static () => All<Label>.Running.Any(static label => label.Text == "This night is still locked."));
        Assert.Null(MowPlayer.Default);
    }

    [Fact]
    public void The_chosen_chapter_stays_chosen_after_its_run_and_after_a_restart()
    {
        PlayAsGuest();
        Earn("mow openAllChapter");
        OpenSurvival();
        // With all chapters open the screen picks 3003 by itself. Choosing 1001 therefore shows
        // that a later 1001 was remembered and is not the default.
        Assert.Equal(3003, MowManager.Data.MowChapterIdSelect.Value);
        MowManager.Data.MowChapterIdSelect.Value = 1001;
        UISystem.Show<MowChapterView>();
        Until("the chapters", static () => !NetworkSystem.IsAwaitingReply);
        Press<MowChapterView>("closeBtn");
        Begin();
        MowInGameModel.OnMowBattleEndReq(false);
        Press<MowGameOverView>("OKBtn");
        OpenSurvival();
        Assert.Equal(1001, MowManager.Data.MowChapterIdSelect.Value);
        // Up to here the choice could have survived in memory; after a restart it has to come from
        // what was stored.
        StartAgain();
        OpenSurvival();
        Assert.Equal(1001, MowManager.Data.MowChapterIdSelect.Value);
    }

    [Fact]
    public void Numbers_and_the_stick_can_be_switched_off_in_a_run()
    {
        PlayAsGuest();
        Begin();
        var stick = UISystem.Get<MowGameView>()!.SceneObject.FindChild("NotchScreenAdaptor/MoveJoy/Joy/panel/bg")!;
        // Off comes before on, because a number shown while they are on could still be running
        // when none is expected.
        foreach (var isOn in (bool[])[false, true])
        {
            Press<MowGameView>("pauseBtn");
            Press<MowPauseView>("settingsBtn");
            // Each setting has two toggles, and the wanted one is switched on: for false these are
            // "damageToggleOff" and "joyToggleOff".
            foreach (var name in (string[])["damageToggle", "joyToggle"])
                UISystem.Get<SettingsUI>()!.SceneObject.FindInTree(name + (isOn ? "On" : "Off"))!.GetComponent<ToggleButton>()!.IsOn = true;
            Press<SettingsUI>("closeButton");
            Press<MowPauseView>("backBtn");
            Until("the stick", () => !MowInGameModel.IsGamePause && stick.IsActive == isOn);
            MowManager.Data.CreateDamageText(7, default, false);
            Assert.Equal(isOn, All<UIDamageText>.Running.Count > 0);
        }
    }

    [Fact]
    public void The_first_lesson_lays_a_ring_of_light_around_the_hero()
    {
        PlayAsGuest();
        GuideSystem.SkipAllGuide();
        // A new stage, set after all guides were skipped, lets the lesson run again. The step must
        // be EnterMow before the run begins, so that its start moves the guide to MowMove.
        GuideSystem.Stage = new GuideStage();
        GuideSystem.UnlockGuide(GuideSection.Mow, true);
        GuideSystem.Check();
        GuideSystem.SetStep(GuideStep.EnterMow);
        Begin();
        Assert.Equal(GuideStep.MowMove, GuideSystem.CurrentStep);
        // Distances are measured from the origin, where the hero stands at the start. The ring has
        // radius 2, with 0.1 of room for rounding.
        Assert.Equal(10, All<MowExp>.Running.Count(static orb => orb.Transform.Position.Length() is > 1.9f and < 2.1f));
    }

    [Fact]
    public void A_sign_in_that_is_needed_again_ends_the_run_and_the_next_one_begins()
    {
        PlayAsGuest();
        Begin();
        // The connections are cut inside the callback, so that the sign-in which follows is the
        // one that meets the refusal.
        RefuseUntilAsked(() =>
        {
            Server.CutConnections();
            Press<ConfirmUI>("confirmButton");
        });
        // Somebody else wants to play.
        Press<ConfirmUI>("cancelButton");
        PlayAsGuest();
        Assert.Null(MowPlayer.Default);
        Begin();
    }

    /// <summary>
    /// The game is started again without the run having been ended in the usual way. In the second
    /// case it is closed while the server is stopped, so the end cannot be reported at that time.
    /// </summary>
    [Theory]
    [InlineData(false)]
    // The window is closed while the line is down.
    [InlineData(true)]
    public void A_run_whose_game_was_killed_pays_at_the_next_start_and_never_again(bool isClosed)
    {
        PlayAsGuest();
        Begin();
        MowManager.Data.MowCoinCount.Value = 4;
        if (isClosed)
        {
            StopServer();
            ApplicationEvent.Close();
            StartServerAgain();
        }
        else
        {
            Until("some seconds", static () => MowManager.Data.GameTime.Value > 6);
        }
        // The first start must pay the 4 coins. The second must still find 4; a run paid twice
        // would give 8, and the wait would fail.
        for (var start = 0; start < 2; start++)
        {
            StartAgain();
            Until("the points", static () => UserInfoModel.MowTalentPoint == 4);
            MowChapterModel.OnMowChapterRequest();
            Until("the chapter", static () => MowChapterModel.GetChapterData(1000) is { TalentCoin: 4 });
        }
    }

    [Fact]
    public void A_killed_run_waits_while_the_player_is_on_another_server()
    {
        PlayAsGuest();
        Begin();
        MowManager.Data.MowCoinCount.Value = 4;
        Until("some seconds", static () => MowManager.Data.GameTime.Value > 6);
        // The first round sets the server's folder aside as "first" and, as no "second" exists
        // yet, starts with empty data. The next round stores that as "second" and puts "first"
        // back, so the player returns to the server of the run.
        foreach (var (aside, next) in ((string, string)[])[("first", "second"), ("second", "first")])
        {
            // The server has to stop before its folder is moved, and it finds the exchanged data
            // when it starts again.
            StopServer();
            Directory.Move(DataFolder.File("server"), DataFolder.File(aside));
            if (Directory.Exists(DataFolder.File(next))) Directory.Move(DataFolder.File(next), DataFolder.File("server"));
            StartServerAgain();
            Start();
            Press<LoginUI>("startGameButton");
            Until("the lobby", static () => IsInLobby);
            Pass(1);
        }
        Assert.Equal(4, UserInfoModel.MowTalentPoint);
    }

    [Fact]
    public void A_run_that_a_full_disk_could_not_keep_is_counted_before_the_next_one()
    {
        PlayAsGuest();
        Begin();
        MowManager.Data.MowCoinCount.Value = 4;
        // Makes the server answer the end of the run with the code for a full disk, so the result
        // is not counted now.
        Server.Switches.RefuseNext(GameProtocolNumber.CmdMowBattleEndReq, (ErrorCode)NetworkSystem.DiskIsFull);
        MowInGameModel.OnMowBattleEndReq(false);
        Press<ConfirmUI>("cancelButton");
        Until("the lobby", static () => IsInLobby);
        Assert.Equal(0, UserInfoModel.MowTalentPoint);
        Begin();
        // Checked without waiting: the earlier run must already be counted by the time the new one
        // has opened.
        Assert.Equal(4, UserInfoModel.MowTalentPoint);
    }

    private void OpenSurvival()
    {
        Until("the lobby", static () => IsInLobby);
        UISystem.Get<HomeUI>()!.OnMowBtnClick();
        // Waiting also for open replies keeps a late answer from changing the chapter selection
        // after a test has set it.
        Until("the way in", static () => MowChapterModel.IsChapterUnlocked(1000) && All<MowMainView>.First != null && !NetworkSystem.IsAwaitingReply);
    }

    private void Begin()
    {
        OpenSurvival();
        PressStart();
        Until("the run", static () => UISystem.IsOpen<MowGameView>());
    }

    /// <summary>
    /// Needs OpenSurvival first, as it relies on a running MowMainView. It invokes the button's
    /// click directly and does not wait for the outcome, which may be a refusal.
    /// </summary>
    private static void PressStart() =>
        TransformUtil.RecursiveFindChild(All<MowMainView>.First!.Transform, "startBtn")!.GetComponent<Button>()!.OnClick.Invoke();
}
