/*
 * Checks tweens and sequences: their steps, ends, repeats, pauses and the loss of their target.
 * Move makes a linear tween on the field value, Run steps the engine by whole frames at 60 to the
 * second, and callbacks write to log, so a test can compare both the value and the order of
 * events. Nothing advances between calls of Run, apart from what Complete does at once.
 */
using Zelk.Frames;
using Zelk.Objects;
using Zelk.Platform;
using Zelk.Tweens;

namespace Zelk.Tests.Tweens;

public sealed class TweenTests : EngineTest
{
    private readonly List<string> log = [];
    private float value;

    /// <summary>
    /// Linear easing makes the halfway value predictable: half the time towards 10 gives 5.
    /// </summary>
    private Tween Move(float goal, float seconds) => Tweening.To(() => value, x => value = x, goal, seconds).Ease(Ease.Linear);

    /// <summary>
    /// Rounding matters because a product such as 0.1 * 60 may fall just short of a whole number,
    /// and the cast alone would then drop a frame.
    /// </summary>
    private static void Run(float seconds) => Engine.StepFrames((int)MathF.Round(seconds * 60));

    [Fact]
    public void A_tween_sets_its_goal_in_the_last_step_and_ends_once()
    {
        Move(10, 0.5f).OnStep(() => log.Add("step")).OnEnd(() => log.Add("end"));
        Assert.Equal(0, value);
        Run(0.25f);
        Assert.Equal(5, value, 0.01f);
        Run(0.5f);
        Assert.Equal(10, value);
        // The step that sets the goal has to be reported before the end, so that an end action
        // already finds the final value.
        Assert.Equal(["step", "end"], log[^2..]);
        Assert.Single(log, "end");
    }

    [Fact]
    public void Killing_stops_where_it_is_and_completing_jumps_to_the_end()
    {
        var killed = Move(10, 1).OnEnd(() => log.Add("killed"));
        Run(0.5f);
        killed.Kill();
        // A killed tween must ignore this: the value stays at 5 and its end action doesn't run.
        killed.Complete();
        Run(1);
        Assert.Equal(5, value, 0.01f);
        Assert.Empty(log);

        var completed = Move(20, 1).OnEnd(() => log.Add("completed"));
        completed.Complete();
        completed.Complete();
        Assert.Equal(20, value);
        Assert.Equal(["completed"], log);
    }

    [Fact]
    public void A_sequence_begins_each_step_where_the_one_before_it_ended()
    {
        var other = 0f;
        // A round lasts one second: 0.5 for the move, 0.25 of waiting and 0.25 for the last tween.
        // The joined tween needs 0.35 and fits beside the first. The last one is made only when
        // its turn comes, so it reads 10 and goes to 20. Each run of 1.05 seconds thus passes the
        // end of one round.
        Tweening.Sequence()
            .Append(Move(10, 0.5f)).Join(Tweening.To(() => other, x => other = x, 1, 0.25f).Delay(0.1f))
            .Append(() => log.Add($"at {value}, {other}"))
            .Wait(0.25f)
            .Append(() => Move(value * 2, 0.25f))
            .Repeat(2).OnLoop(() => log.Add($"round at {value}")).OnEnd(() => log.Add("end"));
        Run(1.05f);
        Assert.Equal(["at 10, 1", "round at 20"], log);
        Run(1.05f);
        Assert.Equal(["at 10, 1", "round at 20", "at 10, 1", "round at 20", "end"], log);
    }

    [Fact]
    public void Skipping_a_sequence_runs_what_is_left_of_it()
    {
        var sequence = Tweening.Sequence().Append(Move(1, 1)).Append(() => log.Add("middle")).Wait(5).Append(Move(3, 1)).OnEnd(() => log.Add("end"));
        Run(0.5f);
        // The rest happens within this call: the first goal, the action, the wait of five seconds
        // without waiting, and the last goal.
        sequence.Complete();
        Assert.Equal(3, value);
        Assert.Equal(["middle", "end"], log);
    }

    [Fact]
    public void Pause_and_clock_decide_what_runs()
    {
        var real = 0f;
        Tweening.Value(0, 1, 0.5f, x => real = x).Unscaled();
        var held = Move(10, 0.5f);
        // A time scale of 0 stops only tweens on the scaled clock, while a minimised window stops
        // both kinds. The two are lifted one after the other to tell them apart.
        Clock.TimeScale = 0;
        Application.IsMinimised = true;
        Run(1);
        Assert.Equal((0, 0), (value, real));
        Application.IsMinimised = false;
        Run(1);
        Assert.Equal((0, 1), (value, real));
        Clock.TimeScale = 1;
        held.Pause();
        Run(1);
        Assert.Equal(0, value);
        held.Play();
        Run(0.6f);
        Assert.Equal(10, value);
    }

    [Fact]
    public void Going_back_and_forth_ends_where_it_began_and_a_lost_target_ends_it_silently()
    {
        var thing = new SceneObject("thing");
        // Two rounds of 0.1 seconds lead to 3 and back to 1, so the end action comes once, after
        // 0.2 seconds.
        thing.Transform.ScaleTo(3, 0.1f).Repeat(2, yoyo: true).OnEnd(() => log.Add("back"));
        Run(0.3f);
        Assert.Equal(1, thing.Transform.LocalScale.X, 0.001f);

        thing.Transform.ScaleTo(3, 1).OnEnd(() => log.Add("never"));
        Assert.True(Tweening.IsTweening(thing.Transform));
        Run(0.1f);
        // The tween loses its target after a tenth of its way and has to vanish without calling
        // its end action.
        thing.Destroy();
        Run(2);
        Assert.Equal(["back"], log);
    }

    [Fact]
    public void An_end_action_may_start_and_kill_tweens()
    {
        Tween? next = null;
        var first = Move(1, 0.1f);
        first.OnEnd(() =>
        {
            // The tween kills itself while it is ending and starts another in the same callback.
            // The new one has to survive that and run to its own end.
            first.Kill();
            next = Move(5, 0.1f).OnEnd(() => log.Add("next"));
        });
        Run(0.4f);
        Assert.Equal(["next"], log);
        Assert.False(next!.IsActive);
    }
}
