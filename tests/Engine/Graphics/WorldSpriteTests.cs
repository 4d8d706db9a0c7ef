/*
 * Draws one sprite with ShinesThrough set and compares the two copies in the draw list: same place
 * on the screen, the second nearer to the camera and fainter.
 */
using System.Numerics;
using Zelk.Graphics;
using Zelk.Graphics.Flats;
using Zelk.Objects;

namespace Zelk.Tests.Graphics;

public class WorldSpriteTests : EngineTest
{
    [Fact]
    public void What_shines_through_is_seen_a_second_time_faintly_and_before_what_hides_it()
    {
        var camera = new SceneObject("camera").AddComponent<Camera>();
        var mark = new SceneObject("mark").AddComponent<WorldSprite>();
        (mark.Sprite, mark.Mode, mark.DrawSize) = (new Sprite("mark", Texture.White, new(0, 0, 1, 1)), SpriteMode.Sliced, new(3));
        // Off the middle of the view, so that a copy moved in any direction but towards the camera
        // would land elsewhere on the screen.
        mark.Transform.Position = new(1, -2, 10);
        mark.ShinesThrough = 2;
        var list = new DrawList();

        mark.Draw(list, camera);

        // The copies lie one after the other with equally many vertices, so the start of the
        // second half is the same corner as vertex 0.
        var (first, second) = (list.Vertices[0], list.Vertices[list.Vertices.Length / 2]);
        var (there, before) = (camera.WorldToViewport(first.Position), camera.WorldToViewport(second.Position));
        Assert.Equal(0, Vector2.Distance(new(there.X, there.Y), new(before.X, before.Y)), 0.001f);
        Assert.InRange(there.Z - before.Z, 1.5f, 2.5f);
        // The top byte of the colour is its opacity.
        Assert.True(second.Color >> 24 < first.Color >> 24);
    }
}
