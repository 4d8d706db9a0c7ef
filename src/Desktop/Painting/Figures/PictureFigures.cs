/*
 * Turns the listed figures into lit corners in pixels and into triangles kept by strip, as a stage
 * with one job for each heap of the list. Begin makes room before the jobs run; each job then
 * takes the figures of its heap in turn, Place writing their corners and Sort reading them back.
 * Jobs need no lock for the corners, since each figure has its own range from FirstCorner on, and
 * they hand over their triangles under the number of their heap.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using Zelk.Graphics.Models;
using static Zelk.Desktop.Painting.Eight3;
using static Zelk.Desktop.Painting.Eights;
using Eight = System.Runtime.Intrinsics.Vector256<float>;

namespace Zelk.Desktop.Painting;

/// <summary>Places the corners of all figures in the picture and lights them; then sorts the triangles between them by the strips they touch.</summary>
internal sealed unsafe class PictureFigures(View view, FigureList figures, Store<Vector4> rows) : IStage
{
    /// <summary>How many numbers a corner has: its nearness, its colour in the shadow, what the sun adds, and one that is not used.</summary>
    public const int CornerSize = 8;

    /// <summary>How many numbers tell how a corner shines: its normal, the share of the sun's light, the strength, and its paint.</summary>
    public const int ShineSize = 8;

    // A triangle whose corners all lie farther from the light's spot has nothing of it.
    private const float LeastCloseness = 0.8f;

    // What shines less has wide and soft spots, which look the same if they are only worked out at the corners.
    private const float LeastGloss = 0.2f;

    /// <summary>
    /// A corner's entry in spots tells how close its normal is to the direction halfway between eye
    /// and sun, or 0 if it is dull. Place writes it for shiny meshes only, so Sort must ask IsShiny
    /// before reading it.
    /// </summary>
    private readonly Store<float> corners = new(), shines = new(), spots = new();
    private readonly Store<Vector2> places = new();

    public int Jobs => figures.Heaps;

    public TriangleLists Triangles { get; } = new();

    /// <summary>In pixels, a corner each.</summary>
    public Vector2* Places => places.Start;

    public float* Corners => corners.Start;

    public float* Shines => shines.Start;

    /// <summary>
    /// The list must be complete and the view set by now: all sizes come from them.
    /// </summary>
    public void Begin()
    {
        corners.Fit(figures.Corners * CornerSize);
        shines.Fit(figures.Corners * ShineSize);
        spots.Fit(figures.Corners);
        places.Fit(figures.Corners);
        Triangles.Begin(figures.Heaps, Strip.CountOf(view.Height));
    }

    public void Do(int worker, int job)
    {
        foreach (ref readonly var figure in figures.Of(job))
        {
            // Sort needs the places, nearness and spots that Place has just written for the same
            // figure.
            Place(figure);
            Sort(job, figure);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Place(in Figure figure)
    {
        var mesh = figure.Mesh;
        var head = rows.Start + figure.Row;
        var (toX, toY, toDistance) = view.ToPicture;
        var eye = All(view.Eye);
        foreach (var (number, first, end) in mesh.Parts)
        {
            // A part's first three rows take its own places into the world, and the fourth is its
            // tint.
            var part = head + Model.HeadSize + number * Model.PartSize;
            var (x, y, z) = (part[0], part[1], part[2]);
            var (normalX, normalY, normalZ) = NormalsOf(x.AsVector3(), y.AsVector3(), z.AsVector3());
            var light = new FigureLight(view, head, part[3]);
            // Each round stores eight corners, even if fewer are left before the end.
            for (var i = first; i < end; i += 8)
            {
                var own = mesh.PlaceOf(i);
                var at = new Eight3(Along(x, own), Along(y, own), Along(z, own));
                // Negative behind the eye. Such corners are stored all the same, and NearCut knows
                // them by the sign.
                var nearness = Eight.One / Along(toDistance, at);
                var facing = mesh.NormalOf(i);
                var normal = Normalize(new(Dot(All(normalX), facing), Dot(All(normalY), facing), Dot(All(normalZ), facing)));
                var corner = figure.FirstCorner + i;
                StorePairs((float*)(places.Start + corner), Along(toX, at) * nearness, Along(toY, at) * nearness);

                var direct = light.DirectOn(normal);
                var paint = light.PaintOf(mesh, i);
                var (shaded, sunlit) = light.On(mesh, i, paint, normal, direct, eye - at);
                if (mesh.IsShiny)
                {
                    var strength = mesh.ShineOf(i);
                    // On has mixed in the flash by itself; the shine is kept apart from that light
                    // and has to be dimmed here.
                    direct = light.Unflashed(direct);
                    StoreTurned(shines.Start + corner * ShineSize, normal.X, normal.Y, normal.Z, direct, strength, paint.X, paint.Y, paint.Z);
                    var closeness = Dot(normal, Normalize(Normalize(eye - at) + All(view.ToSun)));
                    var isDull = Vector256.LessThan(strength, All(LeastGloss));
                    // Each corner goes one of two ways. With strength 0.1 it gets 0 here and its
                    // spot is added to its colours below; with 0.5 it keeps its closeness for
                    // IsNearSpot and nothing is added.
                    Select(isDull, Eight.Zero, closeness).Store(spots.Start + corner);
                    var spot = Select(isDull, GlossPainter.SpotOf(closeness, strength) * direct, Eight.Zero);
                    // The spot is split like the sun's light: with a shadow of 0.4, 0.6 of it
                    // stays in the shade and 0.4 comes with the sun.
                    shaded += All(new Vector3(1 - view.Shadow)) * spot;
                    sunlit += All(new Vector3(view.Shadow)) * spot;
                }
                // Turns eight corners of one number each into eight numbers for each corner.
                // Nearness must come first, where Sort and NearCut read it.
                StoreTurned(corners.Start + corner * CornerSize, nearness, shaded.X, shaded.Y, shaded.Z, sunlit.X, sunlit.Y, sunlit.Z, default);
            }
        }
    }

    /// <returns>The rows that turn normals, right for stretched parts too: those of the inverse, without its size.</returns>
    private static (Vector3 X, Vector3 Y, Vector3 Z) NormalsOf(Vector3 x, Vector3 y, Vector3 z)
    {
        // Cross products give the inverse's rows times the determinant. For a part stretched to 2
        // along x they scale normals by 1, 2 and 2, which is the right direction as 1/2, 1 and 1
        // would be; Place normalizes the length. A mirrored part has a negative determinant, which
        // would turn its normals inward, so the signs are flipped.
        var (ofX, ofY, ofZ) = (Vector3.Cross(y, z), Vector3.Cross(z, x), Vector3.Cross(x, y));
        return Vector3.Dot(x, ofX) < 0 ? (-ofX, -ofY, -ofZ) : (ofX, ofY, ofZ);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Eight Along(Vector4 row, in Eight3 at) => Mad(All(row.X), at.X, Mad(All(row.Y), at.Y, Mad(All(row.Z), at.Z, All(row.W))));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Eight All(float value) => Eights.All(value);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Eight3 All(Vector3 value) => Eight3.All(value);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void StorePairs(float* to, Eight x, Eight y)
    {
        // Unpacking works within each half of a register: low holds pairs 0, 1, 4 and 5, high
        // holds 2, 3, 6 and 7. The permutes bring them back into order, 0 to 3 and then 4 to 7.
        Eight low = Avx.UnpackLow(x, y), high = Avx.UnpackHigh(x, y);
        Avx.Store(to, Avx.Permute2x128(low, high, 0x20));
        Avx.Store(to + 8, Avx.Permute2x128(low, high, 0x31));
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Sort(int heap, in Figure figure)
    {
        var head = rows.Start + figure.Row;
        var opacity = head[0].W;
        // Opacity is rounded to whole steps of AllSeen, and a figure that comes to 0 adds no
        // triangles.
        var seen = (byte)Math.Clamp((int)(opacity * Surface.AllSeen + 0.5f), 0, Surface.AllSeen);
        if (seen == 0) return;
        // Fading models have no line.
        const float LeastOpacity = 0.99f;
        // The line's width at distance 1; times a corner's nearness it is the width there, so 20
        // becomes 2 at distance 10. 0 means no line.
        var outline = view.LineReach == 0 || opacity < LeastOpacity ? 0 : head[3].X * view.PixelsAUnit;
        var shade = LineCode.OfShade(head[1].W);
        // One cut serves the whole figure, because it counts the new corners on from triangle to
        // triangle. Starting again for each triangle would overwrite corners that triangles
        // already added still use.
        var cut = figure.IsCut ? new NearCut(this, view.MostNearness, figure.FirstCorner + figure.Mesh.Count) : default;
        Span<int> left = stackalloc int[4];
        var indices = figure.Mesh.Indices;
        for (var i = 0; i + 2 < indices.Length; i += 3)
        {
            var (a, b, c) = (figure.FirstCorner + indices[i], figure.FirstCorner + indices[i + 1], figure.FirstCorner + indices[i + 2]);
            var line = outline == 0 ? 0 : shade | LineCode.OfWidth(outline * Corners[a * CornerSize]);
            // Chosen before cutting, since corners made by the cut have no entry in spots.
            // Rippling wins over shining.
            var gloss = figure.Mesh.Ripples ? Gloss.Water : figure.Mesh.IsShiny && IsNearSpot(a, b, c) ? Gloss.Spots : Gloss.None;
            var surface = new Surface((byte)line, seen, gloss);
            if (!figure.IsCut)
            {
                Add(heap, new(a, b, c, surface));
                continue;
            }
            var count = cut.Cut(a, b, c, left);
            // A fan around the first corner: three corners give one triangle, four give 0-1-2 and
            // 0-2-3, and none gives nothing.
            for (var k = 2; k < count; k++)
                Add(heap, new(left[0], left[k - 1], left[k], surface));
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private bool IsNearSpot(int a, int b, int c) => Math.Max(spots.Start[a], Math.Max(spots.Start[b], spots.Start[c])) > LeastCloseness;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private void Add(int heap, in Triangle triangle)
    {
        Vector2 a = places.Start[triangle.A], b = places.Start[triangle.B], c = places.Start[triangle.C];
        if (!Triangle.IsSeen(a, b, c)) return;
        var bounds = new PixelBounds(a, b, c, Vector2.Zero, view.LastPixel);
        if (bounds.IsEmpty) return;
        // Strips look a little beyond their own rows.
        var rim = Strip.RimOf(view);
        // The rim widens the range on both sides, and the picture's edges limit it. If strips had
        // 16 rows and the rim were 2, a triangle on rows 17 to 30 would go to strips 0 to 2, not
        // to strip 1 alone.
        var last = Math.Min(bounds.LastY + rim, view.Height - 1) / Strip.Rows;
        for (var strip = Math.Max(bounds.FirstY - rim, 0) / Strip.Rows; strip <= last; strip++)
            Triangles.Add(heap, strip, triangle);
    }
}
