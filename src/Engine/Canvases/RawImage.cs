using Zelk.Graphics;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Canvases;

/// <summary>Shows a texture, or what a camera draws into one.</summary>
public sealed class RawImage : Graphic
{
    [Authored] public Texture? Texture { get; set { field = value; MarkStale(); } }

    /// <summary>The part that is shown; beyond 0 to 1 a repeating texture goes on.</summary>
    [Authored] public Rect TextureArea { get; set { field = value; MarkStale(); } } = new(0, 0, 1, 1);

    public void SetNativeSize()
    {
        if (Texture is not { } texture) return;
        Rect.AnchorMax = Rect.AnchorMin;
        Rect.SizeOffset = new(texture.Width, texture.Height);
    }

    protected override void BuildMesh(GraphicMesh mesh)
    {
        if (Texture is not { } texture) return;
        mesh.Use(texture);
        mesh.AddQuad(Rect.Rect, TextureArea, Color.Packed);
    }
}
