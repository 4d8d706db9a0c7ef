using Zelk.Canvases;
using Zelk.Platform;

namespace GameFramework;

/// <summary>Covers its rectangle with a repeating texture, pixel by pixel, instead of stretching it.</summary>
public sealed class FixedRawImage : RawImage
{
    protected override void BuildMesh(GraphicMesh mesh)
    {
        if (Texture is not { } texture) return;
        mesh.Use(texture);
        mesh.AddQuad(Rect.Rect, new(Vector2.Zero, Rect.Size * Display.Scale / new Vector2(texture.Width, texture.Height)), Color.Packed);
    }
}
