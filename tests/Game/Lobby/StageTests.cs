/*
 * Taps through the lobby's choices of difficulty, stage and game mode and reads the outcome from
 * panel texts and static models. A test first begins a sample player, whose number settles how
 * much is open, and then shows the panel under test. Animated or delayed changes are given frames
 * to run before they are judged.
 */
using GameFramework;
using Zelk.Objects;
using Zelk.Texts;

namespace Zelk.Game.Tests.Lobby;

public sealed class StageTests : LobbyTest
{
    [Fact]
    public void The_difficulties_that_are_open_take_turns()
    {
        SamplePlayer.Begin(1);
        UISystem.Show<MainUI>();
        Tap("stageDiffButton");
        Assert.Equal("Normal", TextOf("HomeUI", "diffText"));

        UISystem.HideAll();
        SamplePlayer.Begin(30);
        UISystem.Show<MainUI>();
        var seen = new List<string>();
        // Three taps show the turn coming round: from Normal to Hard, back to Normal and on to
        // Hard.
        for (var i = 0; i < 3; i++)
        {
            Tap("stageDiffButton");
            seen.Add(TextOf("HomeUI", "diffText"));
        }
        Assert.Equal(["Hard", "Normal", "Hard"], seen);
    }

    [Fact]
    public void The_lobby_turns_to_a_new_difficulty_once_the_player_has_heard_of_it()
    {
        SamplePlayer.Begin(30);
        // The news has to be waiting before the lobby is shown; the difficulty then stays Normal
        // until the popup is closed.
        UnlockAnnouncements.AddDifficulty(DifficultyLevel.Hard);
        UISystem.Show<MainUI>();
        Engine.StepFrames(3);
        Assert.True(UISystem.IsOpen<DifficultyUnlockUI>());
        Assert.Equal(DifficultyLevel.Normal, MainStageModel.CurrentDifficulty);

        Tap("closeButton");
        Assert.Equal("Hard", TextOf("HomeUI", "diffText"));
        Assert.False(LobbyPopups.IsTelling);
    }

    // Left with a locked stage in the middle, the choice must not open again as if that one were chosen.
    [Fact]
    public void The_choice_of_stages_always_opens_on_the_chosen_stage()
    {
        SamplePlayer.Begin(12);
        UISystem.Show<MainUI>();
        // The first round ends with the list on the locked second stage, so the second one proves
        // that reopening goes back to stage 1.
        for (var i = 0; i < 2; i++)
        {
            var choice = UISystem.Show<StageChooseUI>()!;
            Assert.True(IsShown("chooseButton"));
            Assert.Equal("Mossgate Woods", TextOf("StageChooseUI", "stageNameText"));
            choice.SceneObject.GetComponentInTree<ListView>()!.MoveTargetToCenterAnimated(1);
            Engine.StepFrames(40);
            Assert.False(IsShown("chooseButton"));
            Assert.Equal("Amber Dunes", TextOf("StageChooseUI", "stageNameText"));
            UISystem.Hide(choice);
        }
        Assert.Equal(1, MainStageModel.SelectedStageID);
    }

    [Fact]
    public void A_game_mode_is_reported_only_to_those_who_asked_last()
    {
        SamplePlayer.Begin(1);
        var choice = UISystem.Show<SelectModeUI>()!;
        var chosen = new List<string>();
        choice.SelectModeEvent += id => chosen.Add("first " + id);
        Tap("closeButton");
        UISystem.Show<SelectModeUI>();
        Engine.StepFrames(1);
        // The handler goes onto the panel from the first Show, so this relies on the second Show
        // using that same panel.
        choice.SelectModeEvent += id => chosen.Add("second " + id);
        Tap("SelectModeItem_0");
        Assert.Equal(["second 101"], chosen);
        Assert.False(UISystem.IsOpen<SelectModeUI>());
    }

    [Fact]
    public void A_game_mode_whose_door_is_shut_says_so_to_a_tap()
    {
        SamplePlayer.Begin(1);
        UISystem.Show<SelectModeUI>();
        Tap("SelectModeItem_1");
        Engine.StepFrames(1);
        Assert.Contains(All<Label>.Running, static label => label.Text == "Not open yet");
    }
}
