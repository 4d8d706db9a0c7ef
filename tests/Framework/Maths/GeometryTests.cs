/*
 * Checks triangulation, random points within a polygon and a random draw with limited repeats,
 * comparing areas and bounds rather than exact triangles or draws.
 */
using System.Numerics;
using Common.Util;
using GameFramework;

namespace Zelk.Framework.Tests.Maths;

public sealed class GeometryTests : GameTest
{
    private static readonly Vector2[] corner = [new(0, 0), new(4, 0), new(4, 1), new(1, 1), new(1, 4), new(0, 4)];
    private static readonly Vector2[] square = [new(0, 0), new(4, 0), new(4, 4), new(0, 4)];
    private static readonly Vector2[] hole = [new(1, 1), new(3, 1), new(3, 3), new(1, 3)];

    [Fact]
    public void Triangles_cover_the_inside_alone()
    {
        // The L shape measures 4 × 1 + 1 × 3 = 7. The sum of the triangles' areas exceeds that if
        // they overlap or spill into the notch.
        Assert.Equal(7, AreaOf(Triangulation.Triangulate(corner)), 3);
        var holed = Triangulation.Triangulate(square, [hole]);
        Assert.Equal(12, AreaOf(holed), 3);
        // 16 - 4 = 12 is the area left, and the four corners of the square and of the hole appear
        // once each, although triangles share them.
        Assert.Equal(8, Triangulation.ToGround(holed).Vertices.Count);

        static float AreaOf(Vector2[][] triangles) => triangles.Sum(t => MathF.Abs((t[1].X - t[0].X) * (t[2].Y - t[0].Y) - (t[2].X - t[0].X) * (t[1].Y - t[0].Y)) / 2);
    }

    [Fact]
    public void Random_points_lie_inside()
    {
        var area = new PolygonArea(corner);

        for (var i = 0; i < 200; i++)
            Assert.True(area.GetRandomPoint() is { X: >= 0 and <= 4, Y: >= 0 and <= 4 } point && (point.X <= 1.001f || point.Y <= 1.001f));
    }

    [Theory]
    [InlineData(1, 3)]
    [InlineData(2, 2)]
    public void No_draw_comes_back_too_often(int most, int ids)
    {
        var draw = new WeightRandomRetryLimit(most, ids);
        var (last, times) = (-1, 0);

        for (var i = 0; i < 200; i++)
        {
            var id = draw.GetRandom();
            // Length of the current run: draws of 0, 0, 1 give 1, 2, 1, which a limit of 2 allows
            // and a limit of 1 doesn't.
            times = id == last ? times + 1 : 1;
            last = id;
            Assert.True(times <= most);
        }
    }
}
