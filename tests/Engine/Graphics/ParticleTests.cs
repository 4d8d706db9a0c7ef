/*
 * Checks when particles appear, where they are drawn, which clock moves them and how they are
 * sorted. Tests build an effect through Make, step the engine frame by frame and then read its
 * count, vertices or sorting values. The expected counts fit frames of 1/60 second.
 */
using Zelk.Canvases;
using Zelk.Frames;
using Zelk.Graphics;
using Zelk.Graphics.Particles;
using Zelk.Objects;

namespace Zelk.Tests.Graphics;

public class ParticleTests : EngineTest
{
    private static Particles Make(Action<Particles> set)
    {
        // The holder sleeps while the component is added and set, so the first activation already
        // sees the values from the callback.
        var holder = new SceneObject("effect");
        holder.SetActive(false);
        var made = holder.AddComponent<Particles>();
        set(made);
        holder.SetActive(true);
        return made;
    }

    [Fact]
    public void A_burst_comes_after_its_delay_and_is_gone_after_its_whole_time()
    {
        // The whole time is delay plus duration plus the longest life: 0.5 + 0.2 + 0.8 = 1.5.
        // After 28 frames (0.47 s) nothing is out, after 32 (0.53 s) the burst is, and after 92
        // (1.53 s) all is over.
        var puff = Make(puff => (puff.Delay, puff.Duration, puff.Life, puff.Bursts) = (0.5f, 0.2f, new(0.3f, 0.8f), [new(0, 10)]));
        Assert.Equal(1.5f, puff.TotalSeconds, 3);

        Engine.StepFrames(28);
        Assert.Equal(0, puff.Count);
        Engine.StepFrames(4);
        Assert.Equal(10, puff.Count);
        Engine.StepFrames(60);
        Assert.False(puff.IsPlaying);
    }

    [Fact]
    public void An_effect_starts_anew_where_it_is_put_after_its_activation()
    {
        var puff = Make(puff => (puff.Duration, puff.Bursts) = (0.1f, [new(0, 5)]));
        Engine.StepFrames(90);
        Assert.Equal(0, puff.Count);

        puff.SceneObject.SetActive(false);
        puff.SceneObject.SetActive(true);
        // Moved after activation but before the first step, so the burst must take its place from
        // the step and not from the activation.
        puff.Transform.Position = new(50, 0, 0);
        Engine.StepFrames(1);

        var seen = new DrawList();
        puff.Draw(seen, null);
        // Four vertices for each of the five particles.
        Assert.Equal(5 * 4, seen.Vertices.Length);
        foreach (var vertex in seen.Vertices)
            Assert.InRange(vertex.Position.X, 45, 55);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 30)]
    public void Only_effects_of_the_real_clock_go_on_in_a_paused_game(bool isUnscaled, int expected)
    {
        // A life of 9 seconds outlasts the test, so the count is simply what was emitted: 60 a
        // second for half a second gives 30.
        var rain = Make(rain => (rain.Rate, rain.Loops, rain.Life, rain.IsUnscaled) = (60, true, new(9), isUnscaled));
        Clock.TimeScale = 0;
        Engine.StepFrames(30);

        Assert.InRange(rain.Count, expected - 1, expected + 1);
    }

    [Fact]
    public void On_a_canvas_an_effect_is_ordered_from_the_canvas_until_it_is_told_otherwise()
    {
        var panel = SceneObject.CreateRect("panel");
        panel.AddComponent<Canvas>().SortingOrder = 1200;
        var glow = Make(glow => glow.Order = 3);
        glow.Transform.SetParent(panel.Transform);
        Assert.Equal((1203, SortingLayers.Index("UI")), (glow.SortingOrder, glow.SortingLayer));

        // An order set directly replaces the sum of canvas and own order, 1200 + 3.
        glow.SortingOrder = 7;
        Assert.Equal(7, glow.SortingOrder);
    }
}
