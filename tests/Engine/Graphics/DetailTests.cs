/*
 * Compares the meshes that one shape has at several levels of detail, and checks which level the
 * model list picks for a given distance. Coarser meshes may lose corners, but their reach to all
 * six sides has to stay near that of the fine one.
 */
using System.Numerics;
using Zelk.Graphics;
using Zelk.Graphics.Models;
using Zelk.Objects;

namespace Zelk.Tests.Graphics;

public class DetailTests : EngineTest
{
    [Theory]
    [InlineData("ball 0.7,0.6,0.66 #FFFFFF")]
    [InlineData("ball 0.08 #FFFFFF at 0.1,0,0 mirror")]
    [InlineData("ball 0.5 #FFFFFF; ball 0.3 #FFFFFF soft 0.1 at 0,0.3,0")]
    [InlineData("box 1,0.5,0.3 #FFFFFF")]
    [InlineData("box 0.5,0.4,0.3 #FFFFFF round 0.02")]
    [InlineData("drum 0.4,0.2,0.5 #FFFFFF")]
    [InlineData("leaf 0.2,0.5,0.04 #FFFFFF")]
    [InlineData("ring 0.6,0.1 #FFFFFF")]
    [InlineData("tube 0.1,0.04:0,0,0|0,0.2,0.1|0.1,0.4,0.1 #FFFFFF")]
    [InlineData("lathe 0,0|0.3,0|0.25,0.25|0.2,0.5|0,0.5 #FFFFFF")]
    public void A_shape_seen_from_afar_has_fewer_corners_and_the_same_outline(string shape)
    {
        var part = new SceneObject("part").AddComponent<Part>();
        part.Shape = shape;
        var fine = part.Form[Detail.Fine];

        // The coarser the level, the larger the permitted error. Each is held against the fine
        // mesh, so errors do not add up from level to level.
        foreach (var (detail, error) in new[] { (Detail.Plain, 0.012f), (Detail.Small, 0.024f), (Detail.Shadow, 0.07f) })
        {
            var mesh = part.Form[detail];
            Assert.True(mesh.Vertices.Length < fine.Vertices.Length, $"{detail}: {mesh.Vertices.Length} of {fine.Vertices.Length} corners");
            foreach (var side in new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ })
                Assert.Equal(Reach(fine, side), Reach(mesh, side), error);
        }

        // The furthest corner in a direction gives the outline there without matching corners
        // between the meshes.
        static float Reach(Mesh mesh, Vector3 side) => mesh.Vertices.Max(corner => Vector3.Dot(corner.Position, side));
    }

    [Fact]
    public void Whoever_comes_near_is_drawn_more_finely()
    {
        var camera = new SceneObject("camera").AddComponent<Camera>();
        camera.Transform.Position = new(0, 0, -20);
        var orb = new SceneObject("orb");
        orb.AddComponent<Part>().Shape = "ball 1 #FFFFFF";
        var seen = new ModelList();

        seen.Collect(camera);
        // The camera stands at -20, so the orb is 20 away here, then 15 and finally 3.
        Assert.Equal(Detail.Small, seen.Groups[0].Detail);
        orb.Transform.Position = new(0, 0, -5);
        // The same list is used again: each Collect must replace the earlier groups, or the first
        // one would still be Small.
        seen.Collect(camera);
        Assert.Equal(Detail.Plain, seen.Groups[0].Detail);
        orb.Transform.Position = new(0, 0, -17);
        seen.Collect(camera);
        Assert.Equal(Detail.Fine, seen.Groups[0].Detail);
    }
}
