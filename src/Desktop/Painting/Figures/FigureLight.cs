using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics.X86;
using Zelk.Desktop.World;
using static Zelk.Desktop.Painting.Eight3;
using static Zelk.Desktop.Painting.Eights;
using Eight = System.Runtime.Intrinsics.Vector256<float>;

namespace Zelk.Desktop.Painting;

/// <summary>The light on one part of a figure. What model.vert does for a corner this does for eight.</summary>
internal readonly ref struct FigureLight
{
    private readonly Eight3 toSun, sun, sky, ground, tint, rim, flash;
    private readonly Eight shadow, rimShare, flashShare;

    /// <param name="head">The model's rows: tint, flash, rim and line.</param>
    /// <param name="partTint">Multiplies the paint, too.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public unsafe FigureLight(View view, Vector4* head, Vector4 partTint)
    {
        (toSun, sun, sky, ground, shadow) = (All(view.ToSun), All(view.Sun), All(view.Sky), All(view.Ground), Eights.All(view.Shadow));
        tint = All(head[0].AsVector3() * partTint.AsVector3());
        (flash, flashShare) = (All(head[1].AsVector3() * head[1].AsVector3()), Eights.All(head[1].W));
        (rim, rimShare) = (All(head[2].AsVector3()), Eights.All(head[2].W));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Eight DirectOn(in Eight3 normal) => Share(Mad(Dot(normal, toSun), Eights.All(1 - WorldLook.SunCreep), Eights.All(WorldLook.SunCreep)));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Eight3 PaintOf(EightMesh mesh, int corner) => mesh.PaintOf(corner) * tint;

    /// <returns>The part of the light that is left while the model flashes.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Eight Unflashed(Eight light) => light * (Eight.One - flashShare);

    /// <returns>What the surface looks like in the shadow, and what the sun adds.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public (Eight3 Shaded, Eight3 Sunlit) On(EightMesh mesh, int corner, in Eight3 paint, in Eight3 normal, Eight direct, in Eight3 toEye)
    {
        var open = mesh.OpennessOf(corner);
        var glow = mesh.GlowOf(corner);
        var hemisphere = Mix(ground, sky, Mad(normal.Y, Eights.All(0.5f), Eights.All(0.5f)));
        var around = Mad3(paint, (Eight.One - open) * Eights.All(WorldLook.CornerColor), hemisphere * (Mad(open, Eights.All(1 - WorldLook.CornerLight), Eights.All(WorldLook.CornerLight)) * open));
        // What looks straight into the eye may come out a little above 1, and less than 0 has no root.
        var edge = Eight.One - Share(Dot(toEye, normal) / Avx.Sqrt(Dot(toEye, toEye)));
        var fromAbove = Mad(Max(normal.Y, Eight.Zero), Eights.All(1 - WorldLook.EdgeLightAside), Eights.All(WorldLook.EdgeLightAside));
        var extra = Mad3(rim, rimShare * edge * Avx.Sqrt(edge), hemisphere * (edge * edge * edge * open * fromAbove * Eights.All(WorldLook.EdgeLight)));
        var sunlit = paint * sun * (direct * (Eight.One - glow));
        var shaded = Mix(paint * around + extra, paint * Eights.All(WorldLook.GlowLight), glow) + sunlit * (Eight.One - shadow);
        return (Mix(shaded, flash, flashShare), sunlit * Unflashed(shadow));
    }
}
