/*
 * Checks which blows make the phone vibrate, and for how long. Phone stands in for the host and
 * records the calls to Vibrate, while the test hits the hero twice, once lightly and once fatally.
 */
using System.Reflection;
using GameFramework;
using Zelk.Canvases;

namespace Zelk.Game.Tests.Battle;

public sealed class VibrationTests : BattleScreenTest
{
    /// <summary>
    /// With the setting on, the wound gives 100 and the fall 400; with it off, only the 400
    /// remains.
    /// </summary>
    [Theory]
    [InlineData(true, new[] { 100, 400 })]
    [InlineData(false, new[] { 400 })]
    public void The_phone_shakes_when_the_hero_is_hurt_if_the_player_wants_and_always_when_it_falls(bool isWanted, int[] expected)
    {
        SettingModel.SetVibrateEnabled(isWanted);
        // The proxy implements IHost and derives from Phone, which is why it can be cast back
        // below.
        var host = DispatchProxy.Create<IHost, Phone>();
        HostCallNative.Host = host;
        Engine.StepFrames(60);
        GameLogic.SendHit_Skill(Hero, -1);
        Engine.StepFrames(60);
        GameLogic.SendHit_Skill(Hero, -1_000_000_000);
        Assert.True(Hero.ShouldDie());
        Assert.Equal(expected, ((Phone)host).Shakes);
        // Only blows that are survived colour the screen.
        Assert.False(UISystem.Get<BattleUI>()!.SceneObject.FindChild("damageTip")!.GetComponent<Image>()!.Enabled);
    }

    /// <summary>Feels how long it is shaken each time.</summary>
    public class Phone : DispatchProxy
    {
        public List<int> Shakes { get; } = [];

        protected override object? Invoke(MethodInfo? method, object?[]? values)
        {
            if (method!.Name == nameof(IHost.Vibrate)) Shakes.Add((int)values![0]!);
            return null;
        }
    }
}
