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
}
