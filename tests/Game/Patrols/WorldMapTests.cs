/*
 * Covers the world map: the turn of the globe for a stage, and the flight to a newly unlocked one.
 * The flight starts when the map is opened with ShouldPlayUnlockAnimation set, and
 * FullScreenBlockUI holds back touches until it lands or the player leaves.
 */
using GameFramework;
using Zelk.Objects;

namespace Zelk.Game.Tests.Patrols;

public sealed class WorldMapTests : PlayTest
{
    /// <summary>
    /// Stage 7 is place 6 on map 0 and stage 8 is place 0 on map 1. Stage 57 gives the same as
    /// stage 1.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0, -11)]
    [InlineData(7, 0, 6, 12)]
    [InlineData(8, 1, 0, 34)]
    [InlineData(57, 0, 0, -11)]
    public void The_globe_turns_to_each_stage(int stage, int map, int place, float angle) => Assert.Equal((map, place, angle), MapCourse.GetRotation(stage));

    [Fact]
    public void A_new_stage_is_flown_to_once_and_the_screen_hears_touches_again()
    {
        PlayAsGuest();
        Until("the boxes", static () => PatrolBoxModel.PatrolBoxGameDatas.Count > 0);
        for (var i = 0; i < 5; i++)
            Earn("chapter openNextChapter 1");
        Until("the first boxes", static () => PatrolBoxModel.GetPatrolBoxGameData(1)!.All(static box => box.IsActive));
        // The server tells the way that was won at the next login.
        Start();
        Press<AnnouncementUI>("closeButton");
        Press<LoginUI>("startGameButton");
        Until("the lobby", static () => IsInLobby && MainStageModel.UnlockedStageID == 2);

        WorldMapUI.ShouldPlayUnlockAnimation = true;
        UISystem.Get<MainUI>()!.ToWorldUI();
        Assert.True(FullScreenBlockUI.IsShown);
        Until("the balloon", static () => Is("balloon"));
        // Who is called away on the way there isn't kept waiting.
        UISystem.Get<MainUI>()!.ToHomeUI();
        Assert.False(FullScreenBlockUI.IsShown);
        // The flag was used up by the flight that was cut short, so this visit shows the battle
        // tip at once.
        UISystem.Get<MainUI>()!.ToWorldUI();
        Assert.False(FullScreenBlockUI.IsShown);
        Assert.True(Is("battleTip"));

        WorldMapUI.ShouldPlayUnlockAnimation = true;
        // The map is still open from before, so it is left first and the new flag is met on
        // entering.
        UISystem.Get<MainUI>()!.ToHomeUI();
        UISystem.Get<MainUI>()!.ToWorldUI();
        Until("the landing", static () => !FullScreenBlockUI.IsShown);
        Assert.Equal((true, false), (Is("battleTip"), Is("balloon")));

        // A box without a key says so.
        Press<WorldMapUI>("openButton");
        Press<WorldMapUI>("boxButton");
        Assert.True(All<PatrolInfoPanel>.First is { SceneObject.IsActiveInTree: true });
        Assert.DoesNotContain(Log, static line => line.StartsWith('E'));
    }

    /// <summary>
    /// Asks for activity in the whole tree, so a part under a hidden parent counts as hidden.
    /// </summary>
    private static bool Is(string part) => TransformUtil.RecursiveFindChild(UISystem.Get<WorldMapUI>()!.Transform, part)!.SceneObject.IsActiveInTree;
}
