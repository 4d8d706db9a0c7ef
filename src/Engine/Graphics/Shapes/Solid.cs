using System.Numerics;

namespace Zelk.Graphics.Shapes;

/// <summary>A simple body around its own origin: how far points are from it, and triangles on its surface.</summary>
internal abstract class Solid
{
    private Surface? surface;

    /// <returns>Below 0 inside, roughly the distance outside.</returns>
    public abstract float Distance(Vector3 point);

    /// <summary>Built once, however often the solid is shown.</summary>
    public Surface Surface => surface ??= BuildSurface();

    protected abstract void Build(Surface into);

    private Surface BuildSurface()
    {
        var built = new Surface();
        Build(built);
        built.Measure();
        return built;
    }

    /// <summary>Enough steps around something of that size for a smooth outline from the battle camera.</summary>
    protected static int StepsAround(float diameter) => Math.Clamp((int)(7.5f + diameter * 19), 7, 26);
}
