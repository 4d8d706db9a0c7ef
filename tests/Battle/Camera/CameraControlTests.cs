/*
 * Checks on several screen shapes that the battle camera keeps the hero visible without showing
 * too much beyond the room. Each test clones the CameraRig asset, moves Hero, runs the battle for
 * a moment so that the rig can follow, and then reads the result from viewport coordinates, where
 * 0 to 1 is the visible width, or from the followed transform.
 */
using System.Numerics;
using GameFramework;
using Zelk.Platform;
using Zelk.Templates;

namespace Zelk.Battle.Tests;

public class CameraControlTests : BattleTest
{
    [Theory]
    [InlineData(720, 1280)]
    [InlineData(1080, 2400)]
    [InlineData(1600, 2560)]
    [InlineData(1920, 1080)]
    public void The_hero_stays_in_the_picture_and_the_camera_near_the_room(int width, int height)
    {
        // Set before the rig is loaded, so that the camera starts out with this screen shape.
        Display.PixelSize = new(width, height);
        var rig = AssetSystem.Load<CameraControl>("CameraRig")!.Clone();
        var halfRoom = BattleManager.RoomGenerate.CurrentRoom!.Width / 2f;

        foreach (var place in (Vector3[])[new(-8.1f, 0, -6.6f), new(8.1f, 0, -6.6f), new(0, 0, 0), new(-8.1f, 0, 6.6f), new(8.1f, 0, 6.6f)])
        {
            Hero.SetPosition(place);
            Run(0.1f);

            var (left, right) = (rig.mapCamera.WorldToViewport(Hero.Position - Vector3.UnitX / 2).X, rig.mapCamera.WorldToViewport(Hero.Position + Vector3.UnitX / 2).X);
            Assert.True(left > 0 && right < 1, $"{place} lies at {left} to {right}");
            var wall = rig.mapCamera.WorldToViewport(Hero.Position with { X = halfRoom + 2 }).X;
            var words = VFXSystem.PlayHeroLevelUpEffect(Hero.mountNode)!.FindInTree("words")!.Transform;
            // Moves the words if needed, so that 2 units to either side of them fit in. The slack
            // of 0.001 allows for rounding at the very edge.
            rig.KeepInSight(words, halfWidth: 2);
            Assert.InRange(rig.mapCamera.WorldToViewport(words.Position - 2 * Vector3.UnitX).X, -0.001f, 1);
            Assert.InRange(rig.mapCamera.WorldToViewport(words.Position + 2 * Vector3.UnitX).X, 0, 1.001f);
            // A point 2 units behind the right wall must be out of the picture, unless the camera
            // stands in the middle, as it may when the screen is wide enough to show the whole
            // room.
            Assert.True(wall > 1 || Math.Abs(rig.mapCamera.Transform.Position.X) < 0.01f, "too much is seen of what lies behind the wall");
        }
    }

    [Theory]
    [InlineData(1, -15)]
    [InlineData(-6, -16)]
    [InlineData(6, -14)]
    public void The_camera_follows_the_hero_but_not_out_of_the_room(float z, float depth)
    {
        var rig = AssetSystem.Load<CameraControl>("CameraRig")!.Clone();

        Hero.SetPosition(new(0.25f, 0, z));
        Run(0.1f);

        // The three rows fit a depth of Z - 16 with Z held between 0 and 2: 1 gives -15, -6 counts
        // as 0 and gives -16, 6 counts as 2 and gives -14. X is followed in full.
        var followed = rig.SceneObject.FindInTree("mapCameraTransform")!.Transform.Position;
        Assert.Equal((0.25f, depth), (followed.X, followed.Z));
    }
}
