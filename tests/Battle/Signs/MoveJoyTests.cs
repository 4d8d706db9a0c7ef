/*
 * Feeds touches and keys into InputState and checks how the hero moves, rolls and stops. The
 * constructor switches the stick on and subscribes to its events, so log holds what the stick
 * announced, in order. Each test sends its touches through Touch, which also runs a frame, and
 * then lets Run advance the battle before it looks at the hero or the log.
 */
using System.Numerics;
using GameFramework;
using Zelk.Platform;

namespace Zelk.Battle.Tests;

public class MoveJoyTests : BattleTest
{
    private const int Finger = 1;

    private readonly List<string> log = [];

    public MoveJoyTests()
    {
        BattleManager.EnableJoy(true);
        MoveJoy.OnTouchEnd += _ => log.Add("end");
        MoveJoy.OnQuickSwipe += direction => log.Add($"roll {MathF.Round(direction.X)} {MathF.Round(direction.Z)}");
    }

    /// <summary>
    /// Only way 200 after 0.1 s rolls: 30 is too short a way, and 0.5 s is too long a hold. The end
    /// of the touch is heard in all three cases, and before the roll.
    /// </summary>
    [Theory]
    [InlineData(200, 0.1f, "end, roll 1 0")]
    [InlineData(30, 0.1f, "end")]
    [InlineData(200, 0.5f, "end")]
    public void Only_a_short_and_long_flick_rolls(float way, float seconds, string heard)
    {
        Touch(Finger, 300);
        Touch(Finger, 300 + way);
        Run(seconds);
        Touch(Finger, 300 + way, isDown: false);

        Assert.Equal(heard, string.Join(", ", log));
    }

    [Fact]
    public void The_hero_runs_while_one_finger_steers_and_no_other_matters()
    {
        var start = Hero.Position;
        Touch(Finger, 300);
        Touch(Finger, 400);
        Touch(2, 500);
        // Were the second finger obeyed, going from 500 to 100 would pull the hero to the left and
        // way.X would not pass 1.
        Touch(2, 100);
        Touch(2, 100, isDown: false);
        Run(0.5f);
        var way = Hero.Position - start;

        Touch(Finger, 400, isDown: false);
        var end = Hero.Position;
        Run(0.5f);

        Assert.True(way.X > 1 && MathF.Abs(way.Z) < 0.01f, $"It went {way}");
        Assert.Equal(end.X, Hero.Position.X, 0.1f);
    }

    [Fact]
    public void A_stick_that_is_switched_off_while_held_still_lets_go()
    {
        Touch(Finger, 300);
        Touch(Finger, 400);
        BattleManager.EnableJoy(false);
        Touch(Finger, 500);
        Touch(Finger, 500, isDown: false);
        BattleManager.EnableJoy(true);
        Run(0.3f);

        Assert.False(Hero.moveCtrl.IsMoving);
        Assert.Equal("end", log[0]);
    }

    [Fact]
    public void A_stick_that_is_held_through_a_stun_steers_again()
    {
        Touch(Finger, 300);
        Touch(Finger, 400);
        Hero.entityData.AddDizzy();
        Run(0.2f);
        Assert.False(Hero.moveCtrl.IsMoving);
        Hero.entityData.RemoveDizzy();
        Run(0.1f);

        Assert.True(Hero.moveCtrl.IsMoving);
    }

    [Fact]
    public void Keys_steer_and_letting_them_go_does_not_end_the_roll()
    {
        var start = Hero.Position;
        InputState.Press(Key.D);
        Run(0.3f);
        Assert.True(Hero.Position.X > start.X + 0.5f);

        InputState.Press(Key.Space);
        Run(1 / 60f);
        // The press of Space has had its frame by now, so the release arrives in a later one.
        InputState.BeginFrame();
        InputState.Release(Key.D);
        InputState.Release(Key.Space);
        Run(0.1f);
        Assert.Equal(EntityLogicState.Roll, Hero.logicState);

        Run(1.5f);
        Assert.Equal(EntityLogicState.Idle, Hero.logicState);
    }

    /// <summary>
    /// Reports one touch at height 300 and runs a single frame, so two calls in a row are never
    /// merged into one frame.
    /// </summary>
    private static void Touch(int finger, float x, bool isDown = true)
    {
        InputState.BeginFrame();
        InputState.Report(new(finger, new Vector2(x, 300), isDown));
        Run(1 / 60f);
        InputState.BeginFrame();
    }
}
