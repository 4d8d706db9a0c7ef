using System.Numerics;
using Zelk.Graphics;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Canvases;

/// <summary>Shows a texture, or what a camera draws into one.</summary>
public class RawImage : Graphic
{
    [Authored] public Texture? Texture { get; set => Set(ref field, value); }

    /// <summary>The part that is shown; beyond 0 to 1 a repeating texture goes on.</summary>
    [Authored] public Rect TextureArea { get; set => Set(ref field, value); } = new(0, 0, 1, 1);

    public override Vector2 NativeSize => Texture is { } texture ? new(texture.Width, texture.Height) : default;

    protected override void BuildMesh(GraphicMesh mesh)
    {
        if (Texture is not { } texture) return;
        mesh.Use(texture);
        mesh.AddQuad(Rect.Rect, TextureArea, Color.Packed);
    }
}
