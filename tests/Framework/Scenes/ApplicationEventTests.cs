/*
 * Checks how ApplicationEvent notices that the game was put aside, once through the minimised
 * window and once through a clock that shows sleep. Both tests add the component to a scene object
 * and step the engine.
 */
using GameFramework;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Framework.Tests.Scenes;

public sealed class ApplicationEventTests : GameTest
{
    [Fact]
    public void The_game_knows_when_it_is_put_aside()
    {
        new SceneObject("Application").AddComponent<ApplicationEvent>();
        // Before the first minimising the pause flag is already true; it turns false only on the
        // first return, while the first-time flag stays false from the first minimising on.
        Assert.Equal((true, true), After(isMinimised: false));
        Assert.Equal((false, true), After(isMinimised: true));
        Assert.Equal((false, false), After(isMinimised: false));
        Assert.Equal((false, true), After(isMinimised: true));

        static (bool IsFirst, bool IsPaused) After(bool isMinimised)
        {
            Application.IsMinimised = isMinimised;
            Engine.Step(1 / 60f);
            return (ApplicationEvent.isFirstInGame, ApplicationEvent.isPause);
        }
    }

    [Fact]
    public void A_frame_that_takes_long_is_no_sleep()
    {
        var (time, count) = (new SleepingTime(), 0);
        ApplicationEvent.Time = time;
        ApplicationEvent.Event_PutAside += () => count++;
        new SceneObject("Application").AddComponent<ApplicationEvent>();
        // The tuple is evaluated from left to right: 60 s of pure work raise nothing, then 60 s of
        // work with 60 s of sleep raise the event once.
        Assert.Equal((0, 1), (After(slept: 0), After(slept: 60)));

        int After(int slept)
        {
            time.Pass(worked: 60, slept);
            Engine.StepFrames(2);
            return count;
        }
    }

    /// <summary>
    /// The date runs through sleep and the timestamp doesn't, so the difference between their
    /// advances is the time slept. A frequency of 1 makes a timestamp a whole second.
    /// </summary>
    private sealed class SleepingTime : TimeProvider
    {
        private DateTimeOffset date = DateTimeOffset.UnixEpoch;
        private long worked;

        public override long TimestampFrequency => 1;

        public override DateTimeOffset GetUtcNow() => date;

        public override long GetTimestamp() => worked;

        public void Pass(int worked, int slept)
        {
            this.worked += worked;
            date += TimeSpan.FromSeconds(worked + slept);
        }
    }
}
