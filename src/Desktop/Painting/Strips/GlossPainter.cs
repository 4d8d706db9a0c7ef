using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using Zelk.Desktop.World;
using static Zelk.Desktop.Painting.Eight3;
using static Zelk.Desktop.Painting.Eights;
using Eight = System.Runtime.Intrinsics.Vector256<float>;

namespace Zelk.Desktop.Painting;

/// <summary>Adds what differs from pixel to pixel: the sun's spots on what shines, and foam on water. What model.frag does for a pixel this does for eight.</summary>
internal sealed unsafe class GlossPainter(View view)
{
    // There is nothing left of a spot long before.
    private const float LeastCloseness = 0.1f;

    /// <param name="at">Where the pixels' numbers stand in the strip.</param>
    /// <param name="x">Of the first pixel.</param>
    /// <param name="y">Of the row.</param>
    /// <param name="inside">The pixels that the triangle was painted on.</param>
    /// <param name="start">The numbers of a shining corner, at the first pixel.</param>
    /// <param name="slope">How they change along the row.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Add(Strip strip, int at, int x, int y, Gloss gloss, Eight inside, Eight nearness, Eight start, Eight slope)
    {
        var normal = Normalize(new(At(start, slope, 0), At(start, slope, 1), At(start, slope, 2)));
        var direct = At(start, slope, 3);
        var strength = At(start, slope, 4);
        var paint = new Eight3(At(start, slope, 5), At(start, slope, 6), At(start, slope, 7));

        var (sightStart, sightX, sightY) = view.Sight;
        var sight = Mad3(Eight3.All(sightX), Steps + Eights.All(x + 0.5f), Eight3.All(sightStart + sightY * (y + 0.5f)));
        var (shaded, sunlit) = (default(Eight3), default(Eight3));
        if (gloss == Gloss.Water)
        {
            var foam = (Eight3.All(WorldLook.FoamColor) - paint) * (FoamAt(sight, nearness) * Eights.All(WorldLook.FoamCover));
            foam = Select3(Vector256.GreaterThan(strength, Eights.All(1.5f)), foam, default);
            paint += foam;
            sunlit = foam * Eight3.All(view.Sun) * direct;
            shaded = foam * Eights.All(WorldLook.FoamLight);
        }
        var halfway = Normalize(Eight3.All(view.ToSun) - Normalize(sight));
        var spot = SpotOf(Dot(normal, halfway), strength) * direct;
        var isMetal = Vector256.GreaterThanOrEqual(strength, Eights.All(WorldLook.LeastMetal));
        sunlit += Select3(isMetal, paint + paint, Eight3.All(Vector3.One)) * spot;
        // Shadows take only their share.
        shaded += sunlit * Eights.All(1 - view.Shadow);
        sunlit *= Eights.All(view.Shadow);
        Add(strip.Red + at, inside, shaded.X, sunlit.X);
        Add(strip.Green + at, inside, shaded.Y, sunlit.Y);
        Add(strip.Blue + at, inside, shaded.Z, sunlit.Z);
    }

    /// <summary>How brightly the sun is mirrored.</summary>
    /// <param name="closeness">1 where the surface faces the middle between the ways to the eye and to the sun, less beside it.</param>
    /// <param name="strength">How much the surface shines.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight SpotOf(Eight closeness, Eight strength)
    {
        var power = Mad(strength, Eights.All(WorldLook.PolishedSpot - WorldLook.DullSpot), Eights.All(WorldLook.DullSpot));
        return PowerOfTwo(Logarithm(Max(closeness, Eights.All(LeastCloseness))) * power) * Min(strength, Eight.One) * Eights.All(WorldLook.SpotLight);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Eight At(in Eight start, in Eight slope, int number) => Mad(Steps, Eights.All(slope[number]), Eights.All(start[number]));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void Add(float* plane, Eight inside, Eight shaded, Eight sunlit)
    {
        var old = Vector256.Load(plane);
        Select(inside, Join(Upper(old) + shaded, Lower(old) + sunlit), old).Store(plane);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private Eight FoamAt(in Eight3 sight, Eight nearness)
    {
        var distance = Eight.One / nearness;
        Eight x = Mad(sight.X, distance, Eights.All(view.Eye.X)), z = Mad(sight.Z, distance, Eights.All(view.Eye.Z));
        var (waves, speeds) = (WorldLook.Waves, WorldLook.WaveSpeeds * view.Time);
        var second = Mad(z, Eights.All(waves.Y), Eights.All(speeds.Y));
        var fourth = Mad(x, Eights.All(waves.W), Eights.All(speeds.W));
        var height = Vector256.Sin(Mad(x, Eights.All(waves.X), Eights.All(speeds.X)) + Vector256.Sin(second))
            + Vector256.Sin(Mad(z, Eights.All(waves.Z), Eights.All(speeds.Z)) + Vector256.Sin(fourth));
        return SmoothStep(WorldLook.LeastFoam, WorldLook.MostFoam, height);
    }
}
