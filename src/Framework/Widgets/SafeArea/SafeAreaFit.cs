namespace GameFramework;

/// <summary>Computes how far a panel's frame keeps away from the edges of the canvas.</summary>
internal static class SafeAreaFit
{
    /// <summary>The widest and the narrowest shape that a frame takes; the latter is 720 to 1700.</summary>
    public const float MaxAspect = 0.75f;

    public const float MinAspect = 0.4235294f;

    // An inset below this is none.
    private const float Threshold = 0.1f;

    /// <param name="safe">In pixels, from the lower left.</param>
    /// <param name="screen">In pixels.</param>
    /// <param name="design">The canvas's least size.</param>
    /// <param name="patch">Added to the left, right, top and bottom where there is an inset.</param>
    /// <returns>Left, bottom, right and top, in design units.</returns>
    public static (float Left, float Bottom, float Right, float Top) Find(Rect safe, Vector2 screen, Vector2 design, Vector4 patch)
    {
        var aspect = screen.X / screen.Y;
        var isWide = aspect >= design.X / design.Y;
        var scale = isWide ? design.Y / screen.Y : design.X / screen.X;
        var canvas = screen * scale;
        var (at, size) = (safe.Min * scale, safe.Size * scale);

        // Extreme shapes end the frame early, and in the middle of what is safe.
        var (widest, highest) = (MaxAspect * design.Y, design.X / MinAspect);
        if (isWide && aspect >= MaxAspect && size.X >= widest)
        {
            at.X += (size.X - widest) / 2;
            size.X = widest;
            patch = Vector4.Zero;
        }
        else if (!isWide && aspect <= MinAspect && size.Y >= highest)
        {
            at.Y += (size.Y - highest) / 2;
            size.Y = highest;
            patch = Vector4.Zero;
        }
        var rest = canvas - at - size;
        return (at.X + Patch(at.X, patch.X), at.Y + Patch(at.Y, patch.W), rest.X + Patch(rest.X, patch.Y), rest.Y - (isWide ? 0 : Patch(rest.Y, patch.Z)));
    }

    private static float Patch(float inset, float patch) => inset > Threshold ? patch : 0;
}
