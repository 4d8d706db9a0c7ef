/*
 * Feeds QualityKeeper with invented frame times and checks how it moves the static Quality.Level
 * between full and least. Play stands in for the game loop: it hands over one time per frame and
 * counts the changes of level. No real time passes, so an hour of play is only a loop. Each test
 * has a keeper and a data folder of its own, and Dispose puts the static quality and refresh rate
 * back.
 */
using Zelk.Graphics;
using Zelk.Platform;

namespace Zelk.Desktop.Tests;

public sealed class QualityKeeperTests : IDisposable
{
    private const int FramesPerSecond = 30;

    private readonly string folder = Directory.CreateTempSubdirectory("zelk").FullName;
    private readonly QualityKeeper keeper = new();

    /// <summary>
    /// Field initialisers run before this body, so the keeper is already made when the path and the
    /// level are set.
    /// </summary>
    public QualityKeeperTests() => (DataFolder.Path, Quality.Level) = (folder, Quality.Full);

    public void Dispose()
    {
        (Quality.Level, Application.RefreshRate) = (Quality.Full, 60);
        Engine.Reset();
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData(60)]
    // Busy again as soon as everything is back.
    [InlineData(28)]
    public void A_computer_that_was_busy_for_a_moment_gets_its_lines_and_shadows_back_each_time(int restSeconds)
    {
        for (var time = 0; time < 3; time++)
        {
            // Frames of 0.04 s are longer than the 0.033 s that 30 frames a second allow. Ten
            // seconds of them must be enough to reach the lowest level, in each round.
            Play(seconds: 10, static _ => 0.04);
            Assert.Equal(Quality.Least, Quality.Level);
            Play(restSeconds, static _ => 0.01);
            Assert.Equal(Quality.Full, Quality.Level);
        }
    }

    [Fact]
    public void Other_programs_that_take_their_share_keep_no_quality_back()
    {
        Quality.Level = Quality.Least;
        // Three frames of five take 0.03 s and two take 0.01 s, a mean of 0.022 s. The many long
        // frames alone must not hold the quality down.
        Play(seconds: 60, static frame => frame % 5 < 3 ? 0.03 : 0.01);
        Assert.Equal(Quality.Full, Quality.Level);
    }

    /// <summary>The worst case: easy at one level, too slow at the next.</summary>
    [Fact]
    public void The_picture_hardly_ever_changes_to_and_fro() =>
        Assert.InRange(Play(seconds: 3600, static _ => Quality.Level == Quality.Full ? 0.04 : 0.017), 1, 10);

    [Theory]
    [InlineData(24)]
    [InlineData(50)]
    public void A_slow_screen_is_no_slow_computer(int refreshRate)
    {
        Application.RefreshRate = refreshRate;
        Quality.Level = Quality.Least;
        // At 24 Hz a frame lasts 0.042 s, longer than the 0.04 s that lowers the quality in
        // another test. It must not count as slow here, because the screen allows nothing faster.
        Play(seconds: 60, _ => 1.0 / refreshRate);
        Assert.Equal(Quality.Full, Quality.Level);
    }

    /// <param name="seconds">Of fighting.</param>
    /// <returns>How often the picture has changed.</returns>
    private int Play(int seconds, Func<int, double> frameSeconds)
    {
        var changes = 0;
        for (var frame = 0; frame < seconds * FramesPerSecond; frame++)
        {
            var level = Quality.Level;
            // The time is asked for before the keeper acts, so a callback that looks at
            // Quality.Level sees the level this frame was drawn with.
            keeper.Add(frameSeconds(frame), corners: 1000);
            if (Quality.Level != level) changes++;
        }
        return changes;
    }
}
