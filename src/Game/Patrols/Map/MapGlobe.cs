using Zelk.Canvases;
using Zelk.Graphics;

namespace GameFramework;

/// <summary>The round sea of the world map in rings of colour, with a soft edge of air.</summary>
public sealed class MapGlobe : Graphic
{
    private const int Sides = 128;

    /// <summary>From the middle out, in design units.</summary>
    [Authored] private float[] radii = [];

    /// <summary>One for each radius.</summary>
    [Authored] private Color[] colors = [];

    protected override void BuildMesh(GraphicMesh mesh)
    {
        mesh.Use(Texture.White);
        for (var ring = 1; ring < Math.Min(radii.Length, colors.Length); ring++)
        {
            var (inner, outer) = ((radii[ring - 1], colors[ring - 1].Packed), (radii[ring], colors[ring].Packed));
            for (var side = 0; side < Sides; side++)
                mesh.AddQuad(Corner(side, inner), Corner(side, outer), Corner(side + 1, outer), Corner(side + 1, inner));
        }
    }

    private static Vertex Corner(int side, (float Radius, uint Color) rim)
    {
        var (sin, cos) = MathF.SinCos(side * MathF.Tau / Sides);
        return new(new(sin * rim.Radius, cos * rim.Radius, 0), new(0.5f, 0.5f), rim.Color);
    }
}
