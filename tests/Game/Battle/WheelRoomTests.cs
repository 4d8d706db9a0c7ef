/*
 * Spins the free wheel in a battle and checks that the diamond bar is visible when the next spin
 * is offered.
 */
using GameFramework;
using Zelk.Assets;

namespace Zelk.Game.Tests.Battle;

public sealed class WheelRoomTests : BattleScreenTest
{
    [Fact]
    public void The_wheel_of_prizes_shows_the_diamonds_that_they_fly_to()
    {
        Table("BattleRollSkillTableData", AssetSystem.Load<TextAsset>("BattleRollSkillTableData")!.Text);
        // Starts with gold only, so the diamond bar has to be brought up by the wheel.
        var bars = UISystem.Show<PlayerInfoPropsUI>()!.ShowOnlyGold().SceneObject;
        UISystem.Show<BattleRollUI>();
        Engine.StepFrames(30);
        Tap("freeRollButton");
        for (var i = 0; i < 600 && !IsShown("adRollButton"); i++)
            Engine.StepFrames(1);
        Assert.True(IsShown("adRollButton") && bars.FindInTree("diamondBar")!.IsActive);
    }
}
