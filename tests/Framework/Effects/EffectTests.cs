/*
 * Checks pooled visual effects: how long they stay active, how instances are used again, and how
 * lifetimes are computed from particle systems. The constructor replaces the timer's clock with a
 * field, so time moves only when a test calls Wait, which also runs the timers that have fallen
 * due. The tests then compare the state of the scene objects with what the elapsed time demands.
 * Figure stands in for a game unit that effects can be attached to.
 */
using System.Numerics;
using GameFramework;
using Zelk.Graphics.Particles;
using Zelk.Objects;

namespace Zelk.Framework.Tests.Effects;

/// <summary>The game's own effects, on a clock that stands still.</summary>
public sealed class EffectTests : GameTest
{
    /// <summary>
    /// Milliseconds on the timer's clock. The lambda given to TimerSystem reads this field at each
    /// call, so raising it is enough to move the time.
    /// </summary>
    private long passed;

    public EffectTests()
    {
        AssetSystem.Initialize();
        TimerSystem.MonotonicMilliseconds = () => passed;
        TimerSystem.ResetSeverTimestamp(1_800_000_000_000, 0);
    }

    [Fact]
    public void An_effect_lasts_as_long_as_its_particles_and_is_used_again()
    {
        var first = VFXSystem.PlayUnitDeadEffect(Vector3.One)!;
        Assert.Equal((Vector3.One, true), (first.Transform.Position, first.IsActiveInTree));

        // Stops 10 ms before the end; the next wait of 20 ms then lands 10 ms after it.
        Wait(VFXUtil.GetLifeTime(first) - 0.01f);
        Assert.True(first.IsActive);
        Wait(0.02f);
        Assert.False(first.IsActive);

        // Returned early it may be in use again when its first time would have been over.
        Assert.Same(first, VFXSystem.PlayUnitDeadEffect(Vector3.Zero));
        Wait(0.1f);
        VFXSystem.RecycleVFXInstance(first);
        Wait(0.1f);
        Assert.Same(first, VFXSystem.PlayUnitDeadEffect(Vector3.Zero));
        // The third use is 0.15 s short of its end, but 0.1 + 0.1 + lifetime - 0.15 puts the
        // second use 0.05 s past its own. A timer left over from the second use would have
        // switched the instance off by now.
        Wait(VFXUtil.GetLifeTime(first) - 0.15f);
        Assert.True(first.IsActive);
    }

    [Fact]
    public void An_effect_that_was_changed_for_one_place_looks_as_always_elsewhere()
    {
        var plain = VFXSystem.GetVFXInstance("UnitDie", true)!.GetComponentInTree<Particles>()!;
        var (order, duration) = (plain.SortingOrder, plain.Duration);
        // The second round would show order + 14 if the change of the first had stayed on a
        // recycled instance.
        for (var i = 0; i < 2; i++)
        {
            var changed = VFXSystem.GetVFXInstance("UnitDie", true, "UI", 7, 3)!;
            var system = changed.GetComponentInTree<Particles>()!;
            Assert.Equal((Graphics.SortingLayers.Index("UI"), order + 7, 3f), (system.SortingLayer, system.SortingOrder, system.Duration));
            VFXSystem.RecycleVFXInstance(changed);
        }
        VFXSystem.RecycleVFXInstance(plain.SceneObject);
        var again = VFXSystem.GetVFXInstance("UnitDie", true)!.GetComponentInTree<Particles>()!;
        Assert.Equal((order, duration), (again.SortingOrder, again.Duration));
    }

    [Fact]
    public void Only_effects_that_end_by_themselves_are_cleared_away()
    {
        var opening = VFXSystem.PlayDoorOpen(Vector3.Zero, 1)!;
        var open = VFXSystem.PlayDoorOpened(Vector3.Zero, 1)!;

        VFXSystem.ClearAllAutoRecycleVFX();
        Assert.Equal((false, true), (opening.IsActive, open.IsActive));

        VFXSystem.RecycleDoorOpened();
        Assert.False(open.IsActive);
    }

    [Fact]
    public void A_figure_is_dizzy_once_and_takes_its_effects_along()
    {
        var figure = new Figure();
        VFXSystem.PlayDizzyEffect(figure);
        VFXSystem.PlayDizzyEffect(figure);
        VFXSystem.PlayEntityHittedEffect(figure);
        Assert.Equal((1, 1), (figure.headTop.ChildCount, figure.bodyCenter.ChildCount));

        // The mount points are children of this object, so the attached effects are destroyed with
        // it. The ten seconds that follow let timers of those effects run out, and the new figure
        // must still get living instances.
        figure.entityObject.SceneObject.Destroy();
        Engine.Step(1 / 60f);
        Wait(10);
        figure = new Figure();
        VFXSystem.PlayDizzyEffect(figure);
        VFXSystem.PlayEntityHittedEffect(figure);
        Assert.True(figure.headTop.Children[0].SceneObject.IsActiveInTree && figure.bodyCenter.Children[0].SceneObject.IsActiveInTree);

        VFXSystem.RecycleDizzyEffect(figure);
        Assert.Equal(0, figure.headTop.ChildCount);
    }

    [Fact]
    public void Systems_below_others_lengthen_an_effect()
    {
        var effect = new SceneObject("effect");
        Add(effect, delay: 0.5f, duration: 1, life: 0.8f);
        // 0.5 + 1 + 0.8: the upper bound of the random life counts, not the 0.1.
        Assert.Equal(2.3f, VFXUtil.GetLifeTime(effect), 3);

        var below = new SceneObject("below");
        below.Transform.SetParent(effect.Transform);
        Add(below, delay: 0, duration: 2, life: 0.5f);
        // The child alone would last 0 + 2 + 0.5 = 2.5, yet 3.3 is expected, which equals 0.5 + 2
        // + 0.8 with values taken from both systems.
        Assert.Equal(3.3f, VFXUtil.GetLifeTime(effect), 3);

        static void Add(SceneObject to, float delay, float duration, float life)
        {
            var system = to.AddComponent<Particles>();
            (system.Delay, system.Duration, system.Life) = (delay, duration, new Vector2(0.1f, life));
        }
    }

    private void Wait(float seconds)
    {
        // The cast cuts off fractions of a millisecond, so checks near an end need a margin of
        // more than 1 ms.
        passed += (long)(seconds * 1000);
        TimerSystem.Update();
    }

    private sealed class Figure : IMountPoints
    {
        public Figure()
        {
            bodyCenter.SetParent(entityObject);
            headTop.SetParent(entityObject);
        }

        public Transform entityObject { get; } = new SceneObject("figure").Transform;

        public Transform bodyCenter { get; } = new SceneObject("body").Transform;

        public Transform headTop { get; } = new SceneObject("head").Transform;
    }
}
