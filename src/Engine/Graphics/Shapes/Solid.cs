using System.Numerics;
using Zelk.Graphics.Models;

namespace Zelk.Graphics.Shapes;

/// <summary>A simple body around its own origin: how far points are from it, and triangles on its surface.</summary>
internal abstract class Solid
{
    private readonly Surface?[] surfaces = new Surface?[4];

    /// <summary>Of all its points.</summary>
    public Vector3 Middle => this[Detail.Fine].Middle;

    /// <summary>How far its points are from the middle at most.</summary>
    public float Radius => this[Detail.Fine].Radius;

    /// <summary>Built once, however often the solid is shown.</summary>
    public Surface this[Detail detail] => surfaces[(int)detail] ??= BuildSurface(detail);

    /// <returns>Below 0 inside, roughly the distance outside.</returns>
    public abstract float Distance(Vector3 point);

    protected abstract void Build(Surface into, Detail detail);

    private Surface BuildSurface(Detail detail)
    {
        var built = new Surface();
        Build(built, detail);
        built.Finish();
        return built;
    }

    /// <summary>How far the triangles may lie below something as round as this. Thin things would lose their look sooner.</summary>
    protected static float Tolerance(float radius, Detail detail) => detail switch
    {
        Detail.Fine => 0,
        Detail.Plain => Math.Min(0.008f, radius * 0.13f),
        Detail.Small => Math.Min(0.016f, radius * 0.2f),
        _ => Math.Min(0.05f, radius * 0.29f),
    };

    /// <summary>Enough steps around something of that size for a smooth outline.</summary>
    protected static int StepsAround(float diameter, Detail detail)
    {
        if (detail == Detail.Fine) return Math.Clamp((int)(7.5f + diameter * 19), 7, 26);
        var radius = Math.Max(diameter / 2, 1e-4f);
        var steps = MathF.PI / MathF.Acos(1 - Tolerance(radius, detail) / radius);
        return Math.Clamp((int)MathF.Round(steps), 4, detail == Detail.Shadow ? 8 : 22);
    }
}
