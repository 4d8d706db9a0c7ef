/*
 * Checks that FramePacer turns uneven real frame times into steady game time without drifting away
 * from the real clock.
 */
using Zelk.Frames;

namespace Zelk.Desktop.Tests;

public class FramePacerTests
{
    [Theory]
    [InlineData(60, 1)]
    [InlineData(30, 2)]
    public void Frames_that_tremble_stand_for_equal_times(int framesPerSecond, int beats)
    {
        var pacer = new FramePacer();
        var random = new Random(1);
        var late = 0.0;
        for (var i = 0; i < 1000; i++)
        {
            // Each frame ends up to 6 ms late and the next starts from there, so adding next and
            // taking off late leaves no lasting drift: the errors cancel out over the run.
            var next = random.NextDouble() * 0.006;
            Assert.Equal(beats * Clock.FixedDelta, pacer.ToGameTime(1.0 / framesPerSecond + next - late), 5);
            late = next;
        }
    }

    [Theory]
    [InlineData(0.0167)]
    [InlineData(0.0201)]
    [InlineData(0.0417)]
    public void Game_time_keeps_up_with_real_time(double frame)
    {
        var pacer = new FramePacer();
        var game = 0.0;
        for (var i = 1; i <= 1000; i++)
        {
            game += pacer.ToGameTime(frame);
            // Checked after each frame, so an error that grows slowly fails as soon as it passes
            // two fixed steps.
            Assert.InRange(game - i * frame, -2 * Clock.FixedDelta, 2 * Clock.FixedDelta);
        }
    }
}
