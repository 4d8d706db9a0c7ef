/*
 * Turns the corners of figures into points of the shadow map and lists their triangles under the
 * strips of the map that they touch. Begin has to come first, as it makes room for the corners and
 * readies the lists. Then each job takes one heap: Place writes a figure's corners, and Sort reads
 * them back to choose and list its triangles. Jobs share the places, but a figure writes from its
 * FirstCorner on, and triangles are added under the job's own heap.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using Zelk.Desktop.World;
using Zelk.Graphics.Models;
using static Zelk.Desktop.Painting.Eights;

namespace Zelk.Desktop.Painting;

/// <summary>Places the corners of all that throws shadows on the shadow map, and sorts the triangles between them by the strips they touch.</summary>
internal sealed unsafe class ShadowFigures(View view, FigureList figures, Store<Vector4> rows) : IStage
{
    private readonly Store<Vector4> places = new();

    public int Jobs => figures.Heaps;

    public TriangleLists Triangles { get; } = new();

    /// <summary>X and y in points of the map, and the height over its lowest place: 0 to 1.</summary>
    public Vector4* Places => places.Start;

    public void Begin()
    {
        places.Fit(figures.Corners);
        Triangles.Begin(figures.Heaps, SunMap.Strips);
    }

    public void Do(int worker, int job)
    {
        foreach (ref readonly var figure in figures.Of(job))
        {
            // Half gone, a model throws no shadow any more.
            if (rows.Start[figure.Row].W < 0.5f) continue;
            Place(figure);
            Sort(job, figure);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Place(in Figure figure)
    {
        var mesh = figure.Mesh;
        var head = rows.Start + figure.Row;
        // The map's depth grows downwards.
        var toMap = view.ToShadows * Matrix4x4.CreateScale(ShadowSpace.Width, ShadowSpace.Height, -1) * Matrix4x4.CreateTranslation(0, 0, 1);
        foreach (var (number, first, end) in mesh.Parts)
        {
            var part = head + Model.HeadSize + number * Model.PartSize;
            var (x, y, z) = (part[0], part[1], part[2]);
            // A part's three rows hold the shift in W, while Matrix4x4 wants it in its fourth row,
            // so they are put in as columns.
            var own = new Matrix4x4(x.X, y.X, z.X, 0, x.Y, y.Y, z.Y, 0, x.Z, y.Z, z.Z, 0, x.W, y.W, z.W, 1) * toMap;
            // Goes on in whole eights: a part from 0 to 10 fills the places 0 to 15, so there must
            // be room for them.
            for (var i = first; i < end; i += 8)
            {
                var at = mesh.PlaceOf(i);
                // No division by w follows, so ToShadows must not be a perspective.
                var height = Share(Mad(All(own.M13), at.X, Mad(All(own.M23), at.Y, Mad(All(own.M33), at.Z, All(own.M43)))));
                var across = Mad(All(own.M11), at.X, Mad(All(own.M21), at.Y, Mad(All(own.M31), at.Z, All(own.M41))));
                var along = Mad(All(own.M12), at.X, Mad(All(own.M22), at.Y, Mad(All(own.M32), at.Z, All(own.M42))));
                var to = places.Start + figure.FirstCorner + i;
                for (var k = 0; k < 8; k++)
                    to[k] = new(across[k], along[k], height[k], 0);
            }
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Sort(int heap, in Figure figure)
    {
        var corners = places.Start + figure.FirstCorner;
        var indices = figure.Mesh.Indices;
        for (var i = 0; i + 2 < indices.Length; i += 3)
        {
            Vector2 a = corners[indices[i]].AsVector2(), b = corners[indices[i + 1]].AsVector2(), c = corners[indices[i + 2]].AsVector2();
            if (!Triangle.IsSeen(a, b, c)) continue;
            var bounds = SunMap.BoundsOf(a, b, c, 0, ShadowSpace.Height);
            if (bounds.IsEmpty) continue;
            // A triangle is listed in each strip it touches: if strips had 32 rows, one from row
            // 30 to 70 would stand in 0, 1 and 2.
            for (var strip = bounds.FirstY / SunMap.Rows; strip <= bounds.LastY / SunMap.Rows; strip++)
                Triangles.Add(heap, strip, new(figure.FirstCorner + indices[i], figure.FirstCorner + indices[i + 1], figure.FirstCorner + indices[i + 2], default));
        }
    }
}
