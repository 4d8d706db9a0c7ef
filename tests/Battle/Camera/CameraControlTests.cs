using GameFramework;
using Zelk.Templates;

namespace Zelk.Battle.Tests;

public class CameraControlTests : BattleTest
{
    [Theory]
    [InlineData(2, 2, 2, -14)]
    [InlineData(-8, -6, -2.5f, -16)]
    public void The_camera_keeps_to_the_hero_but_stays_near_the_room(float x, float z, float aside, float depth)
    {
        var rig = AssetSystem.Load<CameraControl>("CameraRig")!.Clone();
        var followed = rig.SceneObject.FindInTree("mapCameraTransform")!.Transform;

        Hero.SetPosition(new(x, 0, z));
        Run(0.1f);

        Assert.Equal((aside, depth), (followed.Position.X, followed.Position.Z));
    }
}
