/*
 * Checks when a battle stops and goes on again as the player leaves the window, presses the back
 * key or opens something over it. The tests set the flags of Application or call
 * GameLauncher.BackKey, step some frames, and then look at the open windows, GameLogic.Paused and
 * Clock.Time. BackKey answers true when it has opened or closed something and false when the
 * window on top must be left alone. Several reasons can hold a battle at once, and it runs on only
 * when the last one is gone.
 */
using GameFramework;
using Zelk.Frames;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Game.Tests.Battle;

/// <summary>A battle that the player has put aside.</summary>
public sealed class AbsenceTests : BattleScreenTest
{
    /// <summary>
    /// xUnit makes a new instance for each test, so the component is there before any test body
    /// runs.
    /// </summary>
    public AbsenceTests() => new SceneObject("Application").AddComponent<ApplicationEvent>();

    [Fact]
    public void A_battle_whose_window_is_minimised_waits_at_its_pause_menu()
    {
        Application.IsMinimised = true;
        Engine.StepFrames(2);
        // The time is read after two frames, when the pause has taken hold. It must still be the
        // same after the return, as only the resume button lets the battle go on.
        var time = Clock.Time;
        Engine.StepFrames(60);
        Application.IsMinimised = false;
        Engine.StepFrames(2);
        Assert.True(UISystem.IsOpen<BattlePauseUI>() && GameLogic.Paused);
        Assert.Equal(time, Clock.Time);

        Tap("resumeButton");
        Engine.StepFrames(2);
        Assert.True(Clock.Time > time);
    }

    [Fact]
    public void Who_is_back_before_a_battle_has_loaded_finds_no_menu_over_its_first_words()
    {
        UISystem.Show<LoadingUI>();
        foreach (var isAway in (bool[])[true, false])
        {
            Application.IsMinimised = isAway;
            Engine.StepFrames(2);
        }
        // The absence was over before loading ended, so nothing may be left of it that would open
        // the menu later.
        Assert.False(UISystem.IsOpen<BattlePauseUI>());
    }

    [Fact]
    public void A_battle_that_has_begun_in_a_minimised_window_waits_for_the_player()
    {
        Application.IsMinimised = true;
        // The menu came when there was nothing to pause.
        Engine.StepFrames(2);
        UISystem.Hide<BattlePauseUI>();
        Application.IsMinimised = false;
        Engine.StepFrames(2);
        Assert.True(UISystem.IsOpen<BattlePauseUI>());
    }

    [Fact]
    public void A_battle_behind_another_window_waits_as_soon_as_it_has_loaded()
    {
        UISystem.Show<LoadingUI>();
        Application.IsBehind = true;
        Engine.StepFrames(2);
        // While the battle loads, the absence is only remembered. The flag stays set, so the pause
        // follows once LoadingUI is gone.
        Assert.False(GameLogic.Paused);
        UISystem.Hide<LoadingUI>();
        Engine.StepFrames(2);
        Assert.True(UISystem.IsOpen<BattlePauseUI>() && GameLogic.Paused);
    }

    [Fact]
    public void Escape_closes_one_window_after_the_other_and_the_battle_rests_until_the_last()
    {
        // The first press opens the pause menu. Later ones close the topmost thing each time: the
        // settings, then the tip, then the menu itself, and only then does the battle run.
        Assert.True(GameLauncher.BackKey());
        Engine.StepFrames(20);
        Tap("settingsButton");
        Assert.True(UISystem.IsOpen<SettingsUI>());
        Assert.True(GameLauncher.BackKey());
        Assert.False(UISystem.IsOpen<SettingsUI>());
        SmallTips.SetInfoByText("A skill", "What it does", (RectTransform)UISystem.Get<BattlePauseUI>()!.Transform);
        Assert.Single(All<SmallTips>.Running);
        Assert.True(GameLauncher.BackKey());
        Assert.True(UISystem.IsOpen<BattlePauseUI>());
        Assert.Empty(All<SmallTips>.Running);
        // What lies over everything is no window of the battle.
        foreach (var name in (string[])[nameof(ConfirmUI), nameof(LoadingUI), nameof(ReconnectUI), nameof(NetworkRequestingUI)])
        {
            UISystem.Show(name);
            // The name goes along as the message, so that a failure tells which window let the key
            // through.
            Assert.False(GameLauncher.BackKey(), name);
            Assert.True(UISystem.IsOpen<BattlePauseUI>(), name);
            UISystem.Hide(UISystem.Get(name)!);
        }
        Assert.True(UISystem.IsOpen<BattlePauseUI>() && GameLogic.Paused);
        Assert.True(GameLauncher.BackKey());
        Assert.False(UISystem.IsOpen<BattlePauseUI>() || GameLogic.Paused);
    }

    [Fact]
    public void Escape_makes_no_choice_that_came_in_the_same_step_as_the_pause_menu()
    {
        Assert.True(GameLauncher.BackKey());
        UISystem.Show<BattleChooseSkillUI>()!.SetChooseSkillType(ChooseSkillType.DuringBattle);
        // The choice of a skill lies over the pause menu, and the key may neither make it nor
        // reach the menu behind it. Once the skill is chosen, the next press closes the menu.
        Assert.False(GameLauncher.BackKey());
        Engine.StepFrames(20);
        Tap("skill1");
        Engine.StepFrames(60);
        Assert.False(UISystem.IsOpen<BattleChooseSkillUI>());
        Assert.True(GameLauncher.BackKey());
        Assert.False(GameLogic.Paused);
    }

    [Fact]
    public void A_battle_rests_behind_the_question_whether_to_quit_when_the_skill_is_chosen_meanwhile()
    {
        UISystem.Show<BattleChooseSkillUI>()!.SetChooseSkillType(ChooseSkillType.DuringBattle);
        Engine.StepFrames(20);
        Tap("skill1");
        Assert.False(GameLauncher.BackKey());
        UISystem.Show<QuitGameUI>();
        // The choice closes during these frames and gives up its own hold on the battle. The
        // question still holds it, so Paused must stay true until QuitGameUI is hidden.
        Engine.StepFrames(60);
        Assert.False(UISystem.IsOpen<BattleChooseSkillUI>());
        Assert.True(GameLogic.Paused);
        UISystem.Hide<QuitGameUI>();
        Assert.False(GameLogic.Paused);
    }

    [Fact]
    public void A_fallen_hero_can_be_revived_for_as_long_as_before()
    {
        UISystem.Show<BattleRebornUI>();
        Engine.StepFrames(90);
        var left = TextOf("BattleRebornUI", "countDownTimeText");
        // Each kind of absence lasts 600 frames, far longer than the whole countdown of six
        // seconds, so a countdown that ran on would be over. The text is compared before another
        // frame passes. After the last one the countdown must still run out, which brings the
        // settlement.
        foreach (var change in (Action<bool>[])
        [
            static isAway => Application.IsMinimised = isAway,
            static isAway => Application.IsBehind = isAway,
            static isAway => GameLogic.SetAbsent(Absence.LineLost, isAway),
            // Escape asks whether to leave, and the player stays.
            static isAway => _ = isAway ? UISystem.Show<QuitGameUI>() : UISystem.Hide<QuitGameUI>(),
        ])
        {
            change(true);
            Engine.StepFrames(600);
            change(false);
            Assert.Equal(left, TextOf("BattleRebornUI", "countDownTimeText"));
        }
        Await<BattleSettlementUI>();
    }
}
