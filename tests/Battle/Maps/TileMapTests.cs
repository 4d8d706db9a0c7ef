/*
 * Checks how a TileMap turns cells into places and back, and what happens to an object put into a
 * cell. The first test compares one cell with worked numbers for each layout and then sends 36
 * cells to world positions and back. The second one follows a single wall through a refused and
 * two accepted cells.
 */
using System.Numerics;
using GameFramework;
using Zelk.Objects;

namespace Zelk.Battle.Tests.Maps;

public sealed class TileMapTests : GameTest
{
    /// <summary>
    /// With pointed hexagons an odd row is shifted by half a cell: 0.866025 * 2.5 = 2.165064 across
    /// and 3 * 0.75 = 2.25 up. With flat sides up it is 2 * 0.75 = 1.5 and 3 * 0.866025 = 2.598076.
    /// </summary>
    [Theory]
    [InlineData(Layout.CartesianCoordinate, 2, 3, 2, 3)]
    [InlineData(Layout.IsometricDiamond, 2, 3, -1.5, 3.75)]
    [InlineData(Layout.IsometricDiamondFreestyle, 2, 3, 1.299038, 5.25)]
    [InlineData(Layout.IsometricStaggered, 2, 3, 7.5, 2.25)]
    [InlineData(Layout.Hexagonal, 2, 3, 2.165064, 2.25)]
    [InlineData(Layout.Hexagonal, 2, 3, 1.5, 2.598076, HexOrientation.FlatSideUp)]
    public void Every_layout_finds_the_cell_that_a_place_lies_in(Layout layout, int x, int y, double a, double b, HexOrientation hexagons = HexOrientation.PointySideUp)
    {
        var map = new SceneObject("Grid").AddComponent<TileMap>();
        map.ChangeLayout(layout);
        map.ResizeHexOrientation(hexagons);
        // Lays the map out along X and Z; without this call, as in the other test, cells run along
        // X and Y.
        map.ChangeMode(false);
        // Moving the map off the origin shows that local positions ignore its place while world
        // positions allow for it.
        map.Transform.Position = new(10, 0, -4);

        var origin = map.Coordinate2LocalPosition(x, y, false);
        Assert.True(Vector3.Distance(new((float)a, 0, (float)b), origin) < 1e-4f, origin.ToString());
        for (x = 0; x < 6; x++)
            for (y = 0; y < 6; y++)
                Assert.Equal(new Point(x, y), map.WorldPosition2Coordinate(map.Coordinate2WorldPosition(x, y, true)));
    }

    [Fact]
    public void Objects_take_their_cells_place_and_order()
    {
        var grid = new SceneObject("Grid");
        var map = grid.AddComponent<TileMap>();
        grid.AddComponent<TileMapSorting>();
        map.ChangeLayout(Layout.CartesianCoordinate);
        var wall = new SceneObject("Wall_7_b");
        var sprite = wall.AddComponent<Zelk.Graphics.Flats.WorldSprite>();
        sprite.Order = 5;

        Assert.False(map.SetSceneObjectAt(25, 0, wall));
        Assert.True(map.SetSceneObjectAt(2, 3, wall));
        // The name is made from the cell and the number in the old name. The cell takes 500 off
        // the sprite's own order of 5, which gives -495.
        Assert.Equal(("[2,3]_7", new Vector3(2, 3, 0), -495), (wall.Name, wall.Transform.Position, sprite.SortingOrder));
        map.SetSceneObjectAt(0, 0, wall);
        // The order is worked out from 5 again and not from -495, so moving a wall about does not
        // add up.
        Assert.Equal(5, sprite.SortingOrder);
        Assert.True(map.IsEdge(2, 3));
    }
}
