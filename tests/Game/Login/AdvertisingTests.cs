/*
 * Plays video breaks as a guest and follows what they leave behind: the sound, the calls to the
 * host and the verdict for the caller. The host calls are counted by their names in the log.
 */
using GameFramework;
using Zelk.Platform;

namespace Zelk.Game.Tests.Login;

public sealed class AdvertisingTests : PlayTest
{
    [Theory]
    [InlineData("watched", true)]
    [InlineData("left", false)]
    [InlineData("closed with all other panels", false)]
    public void A_video_gives_the_sound_back_its_verdict_and_word_to_the_host_however_it_ends(string end, bool expected)
    {
        PlayAsGuest();
        List<bool> verdicts = [];
        MovieModel.StartMovieQuickPlay(verdicts.Add, "test");
        Assert.True(SoundSystem.Mute);
        Assert.Equal((1, 0), (Count("startWatchAD"), Count("stopWatchAD")));
        // "watched" takes neither branch, so that video runs to its own end and gives true.
        if (end == "left") Press<VideoBreakUI>("closeButton");
        if (end.StartsWith("closed")) UISystem.HideAll();

        Until("the end", () => !UISystem.IsOpen<VideoBreakUI>());
        Assert.False(SoundSystem.Mute);
        Assert.Equal((1, 1), (Count("startWatchAD"), Count("stopWatchAD")));
        // The fight, the countdown or the buttons of the screen that offered it wait for this.
        Until("the verdict", () => verdicts.Count > 0);
        Assert.Equal([expected], verdicts);

        // Counts log lines that contain the name, so a stop that was sent twice would show as (1,
        // 2).
        int Count(string call) => Log.Count(line => line.Contains(call));
    }

    [Fact]
    public void A_video_waits_while_nobody_sees_it()
    {
        PlayAsGuest();
        MovieModel.StartMovieQuickPlay(null, "test");
        Application.IsMinimised = true;
        // The panel must outlast 600 frames while minimised, and end once the window is back.
        Engine.StepFrames(600);
        Assert.True(UISystem.IsOpen<VideoBreakUI>());
        Application.IsMinimised = false;
        Until("the end", () => !UISystem.IsOpen<VideoBreakUI>());
    }
}
