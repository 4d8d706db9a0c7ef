using System.Numerics;
using Zelk.Maths;

namespace Zelk.Graphics;

/// <summary>A part of a texture with a size of its own.</summary>
/// <param name="Area">The part in pixels, counted from the top left.</param>
/// <param name="Density">Pixels per design unit.</param>
/// <param name="Border">Left, top, right and bottom edges, in pixels, that keep their size when the sprite is stretched.</param>
public sealed record Sprite(string Name, Texture Texture, Rect Area, float Density = 1, Vector4 Border = default)
{
    /// <summary>The point the sprite is placed by in the world, as a fraction of its size from the lower left.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    /// <summary>In design units.</summary>
    public Vector2 Size => Area.Size / Density;

    /// <summary>Texture coordinates, top left to lower right.</summary>
    public Rect TexCoords { get; } = new(
        Area.Min.X / Texture.Width, Area.Min.Y / Texture.Height, Area.Width / Texture.Width, Area.Height / Texture.Height);

    public bool HasBorder => Border != default;
}
