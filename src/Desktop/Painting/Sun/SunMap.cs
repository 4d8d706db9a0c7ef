using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics.X86;
using Zelk.Desktop.World;
using static Zelk.Desktop.Painting.Eights;
using Eight = System.Runtime.Intrinsics.Vector256<float>;

namespace Zelk.Desktop.Painting;

/// <summary>How far the sun's light reaches, on the ground around what the camera sees.</summary>
internal sealed unsafe class SunMap(View view)
{
    /// <summary>Of the strips in which cores work on it.</summary>
    public const int Rows = 16;

    public const int Strips = ShadowSpace.Height / Rows;

    /// <summary>From a point to the one in the next row: eight may be written from any point on.</summary>
    public const int Stride = ShadowSpace.Width + 8;

    private readonly Store<float> store = new();
    private Vector3 eye, sight, sightX, sightY;

    /// <summary>The height of what stands at each point; then how far light gets down there, softened along the rows.</summary>
    public float* Points { get; private set; }

    /// <summary>How far light gets down, joined with the same of the next point in the row.</summary>
    public float* Pairs { get; private set; }

    public void Begin()
    {
        const int Size = Stride * ShadowSpace.Height;
        Points = store.Fit(2 * Size);
        Pairs = Points + Size;
        var toMap = view.ToShadows * Matrix4x4.CreateScale(ShadowSpace.Width, ShadowSpace.Height, 1);
        // Points have their numbers at their middles.
        eye = Vector3.Transform(view.Eye + Outwards() * WorldLook.ShadowLift, toMap) - new Vector3(0.5f, 0.5f, 0);
        sight = Vector3.TransformNormal(view.Sight.Start, toMap);
        (sightX, sightY) = (Vector3.TransformNormal(view.Sight.AlongX, toMap), Vector3.TransformNormal(view.Sight.AlongY, toMap));
    }

    /// <returns>Where most of what is seen faces: up in a battle, and in a portrait towards the eye.</returns>
    private Vector3 Outwards()
    {
        const float LeastSteep = 0.5f;
        var toEye = -Vector3.Normalize(view.Sight.Start + view.Sight.AlongX * (view.Width / 2f) + view.Sight.AlongY * (view.Height / 2f));
        return toEye.Y > LeastSteep ? Vector3.UnitY : toEye;
    }

    /// <returns>The pixels of the map that a triangle may cover; its rim stays free.</returns>
    public static PixelBounds BoundsOf(Vector2 a, Vector2 b, Vector2 c, int firstRow, int endRow) => new(a, b, c,
        new(ShadowSpace.Rim, Math.Max(firstRow, ShadowSpace.Rim)), new(ShadowSpace.Width - ShadowSpace.Rim - 1, Math.Min(endRow, ShadowSpace.Height - ShadowSpace.Rim) - 1));

    /// <summary>The share of the sun's light that gets to eight pixels side by side.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Eight LightAt(int x, int y, Eight nearness)
    {
        var distance = Eight.One / Max(nearness, All(1e-6f));
        var steps = Steps + All(x + 0.5f);
        var row = sight + sightY * (y + 0.5f);
        var mapX = Mad(distance, Mad(steps, All(sightX.X), All(row.X)), All(eye.X));
        var mapY = Mad(distance, Mad(steps, All(sightX.Y), All(row.Y)), All(eye.Y));
        var depth = Mad(distance, Mad(steps, All(sightX.Z), All(row.Z)), All(eye.Z));
        mapX = Min(Max(mapX, Eight.Zero), All(ShadowSpace.Width - 2));
        mapY = Min(Max(mapY, Eight.Zero), All(ShadowSpace.Height - 2));
        Eight wholeX = Avx.RoundToNegativeInfinity(mapX), wholeY = Avx.RoundToNegativeInfinity(mapY);
        var place = Avx.ConvertToVector256Int32(Mad(wholeY, All(Stride), wholeX));
        Eight below = LookUp(Pairs, place), above = LookUp(Pairs + Stride, place);
        Eight restX = mapX - wholeX, restY = mapY - wholeY;
        below = Mad(Lower(below) - Upper(below), restX, Upper(below));
        above = Mad(Lower(above) - Upper(above), restX, Upper(above));
        // What lies below the map lies in the same light as its ground.
        var power = Max((Eight.One - depth) * All(WorldLook.ShadowPower), Eight.Zero);
        return SmoothStep(WorldLook.LeastLight, 1, Mad(above - below, restY, below) * PowerOfTwo(power));
    }
}
