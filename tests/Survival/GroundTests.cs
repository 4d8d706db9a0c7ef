/*
 * Checks how the endless ground picks its cells: the order around the hero, the cell a coordinate
 * falls into, and which cells exist as the view widens or the hero moves. The first two tests call
 * plain functions. The others step the engine and then look at the keys of Chunks.
 */
using Zelk.Platform;

namespace Zelk.Survival.Tests;

public sealed class GroundTests : RunTest
{
    [Fact]
    public void Cells_are_visited_from_the_hero_outwards()
    {
        (int, int)[] inner = [(0, 0), (-1, 0), (-1, 1), (0, 1), (1, 1), (1, 0), (1, -1), (0, -1), (-1, -1)];
        (int, int)[] outer =
        [
            (-2, -1), (-2, 0), (-2, 1), (-2, 2), (-1, 2), (0, 2), (1, 2), (2, 2),
            (2, 1), (2, 0), (2, -1), (2, -2), (1, -2), (0, -2), (-1, -2), (-2, -2),
        ];
        // Order matters here. Each ring starts next to where the last one ended, as (-1, -1) is
        // followed by (-2, -1).
        Assert.Equal(inner, ChunkUtils.TraverseSpiral(3, 3));
        Assert.Equal([.. inner, .. outer], ChunkUtils.TraverseSpiral(5, 5));
    }

    [Theory]
    [InlineData(4.9f, 0)]
    [InlineData(5, 1)]
    [InlineData(14.9f, 1)]
    [InlineData(15, 2)]
    [InlineData(-5, -1)]
    public void A_place_belongs_to_the_cell_around_it(float place, int cell) => Assert.Equal(cell, SimpleInfiniteWorld.GetIdxOneDir(place, 10));

    [Fact]
    public void Ground_reaches_the_corners_of_a_wide_window_that_has_zoomed_out()
    {
        Display.PixelSize = new(2560, 1080);
        Begin();
        MowManager.MowCamera!.HalfHeight = MowManager.CameraOrthographicSizeEnd;
        // At 9.9 the hero is still in cell 0, which ends at 10. The view's corner lies near (39.9,
        // 22.9), and cell (2, 1) begins at (30, 10).
        Hero.Transform.Position = new(9.9f, 9.9f, 0);
        Run(1);
        // Cells of 20 units; the view reaches 30 to each side and 13 up.
        Assert.Contains((2, 1), All<SimpleInfiniteWorld>.Running[0].Chunks.Keys);
    }

    [Fact]
    public void Ground_follows_the_hero_and_stays_within_a_corridor()
    {
        var hero = new SceneObject("hero");
        var world = new SceneObject("world").AddComponent<SimpleInfiniteWorld>();
        (world.singleMapChunk, world.ChunkSize, world.IsAxisX) = (new SceneObject("ground"), new(10, 10), true);
        // The hero and the fields above have to be set before OnInit. IsAxisX keeps X at 0, so
        // this corridor runs along Y.
        world.SetPlayer(hero.Transform);
        world.OnInit();
        Engine.StepFrames(2);
        Assert.All(world.Chunks.Keys, cell => Assert.Equal(0, cell.X));
        Assert.Contains((0, 1), world.Chunks.Keys);

        hero.Transform.Position = new(0, 100, 0);
        Engine.StepFrames(20);
        Assert.Contains((0, 10), world.Chunks.Keys);
        Assert.DoesNotContain((0, 0), world.Chunks.Keys);
    }
}
