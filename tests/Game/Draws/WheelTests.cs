/*
 * Checks that a wheel with two pointers stops at the items asked for while the game is paused,
 * whether it runs out or is skipped. TestWheel supplies the layout and exposes the result and the
 * number of endings.
 */
using GameFramework;

namespace Zelk.Game.Tests.Draws;

public sealed class WheelTests : UITest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wheel_stops_where_it_should_also_in_a_pause(bool skips)
    {
        GameLogic.SetPause(true);
        for (var slice = 0; slice < 12; slice++)
        {
            var wheel = Widget<TestWheel>("wheel");
            // The second pointer is five slices on and wraps around: slice 9 goes with 2.
            wheel.StartRoll([slice, (slice + 5) % 12]);
            Engine.StepFrames(1);
            if (skips) wheel.SkipRoll();
            Engine.StepFrames(200);
            // Exactly one, so a skipped roll must not end again when its time is up.
            Assert.Equal(1, wheel.Ends);
            Assert.Equal([slice, (slice + 5) % 12], wheel.Shown);
        }
    }

    private sealed class TestWheel : BasicRollUI
    {
        public int Ends { get; private set; }

        public IEnumerable<int> Shown => pointToItemIndexSet;

        protected override void OnInit()
        {
            PointerList = [Rect("first", Transform), Rect("second", Transform)];
            (itemCount, pointerCount, fixedRoundCount, animationDuration, randomStartAngle) = (12, 2, 3, 2, true);
            // Comes after the fields above, from which it calculates.
            CalculateFieldValue();
        }

        protected override void OnRollAnimationUpdate() { }

        protected override void OnRollAnimationComplete() => Ends++;
    }
}
