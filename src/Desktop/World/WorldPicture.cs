using Raylib_cs;
using Zelk.Desktop.Drawing;
using Zelk.Graphics;

namespace Zelk.Desktop.World;

/// <summary>What all cameras of the screen draw together, before its edges are smoothed and the canvases come on top.</summary>
internal sealed class WorldPicture
{
    private readonly RenderTexture texture = new("World", 1, 1);
    private readonly WorldShader edges = new("flat", "edges");
    private readonly ScreenQuad quad = new();

    public bool IsEmpty { get; private set; } = true;

    public void Begin()
    {
        IsEmpty = false;
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        if (texture.Width != width || texture.Height != height) texture.Resize(width, height);
        Rlgl.EnableFramebuffer(RenderTargets.Of(texture).Framebuffer);
        Rlgl.Viewport(0, 0, width, height);
    }

    /// <summary>Brings the picture to the screen.</summary>
    public void Show()
    {
        if (IsEmpty) return;
        IsEmpty = true;
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, texture.Width, texture.Height);
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        quad.Draw(edges, RenderTargets.Of(texture).Texture, new(1f / texture.Width, 1f / texture.Height, 0, 0));
        Rlgl.EnableColorBlend();
        Rlgl.DisableShader();
    }
}
