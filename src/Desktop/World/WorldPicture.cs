using Raylib_cs;
using Zelk.Desktop.Drawing;
using Zelk.Graphics;

namespace Zelk.Desktop.World;

/// <summary>What cameras draw into, before its edges are smoothed on the way to the screen or to their texture.</summary>
internal sealed class WorldPicture
{
    // How dark the corners of the screen are.
    private const float Frame = 0.3f;

    private readonly RenderTexture texture = new("World", 1, 1);
    private readonly WorldShader edges = new("flat", "edges");
    private readonly ScreenQuad quad = new();

    public bool IsEmpty { get; private set; } = true;

    public void Begin(int width, int height)
    {
        IsEmpty = false;
        if (texture.Width != width || texture.Height != height) texture.Resize(width, height);
        Rlgl.EnableFramebuffer(RenderTargets.Of(texture).Framebuffer);
        Rlgl.Viewport(0, 0, width, height);
    }

    /// <summary>Brings the picture into a texture, or to the screen.</summary>
    public void Show(RenderTexture? target = null)
    {
        if (IsEmpty) return;
        IsEmpty = true;
        if (target != null) Rlgl.EnableFramebuffer(RenderTargets.Of(target).Framebuffer);
        else Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, texture.Width, texture.Height);
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        quad.Draw(edges, RenderTargets.Of(texture).Texture, new(1f / texture.Width, 1f / texture.Height, target == null ? Frame : 0, 0), target != null);
        Rlgl.EnableColorBlend();
        Rlgl.DisableShader();
        if (target == null) return;
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }
}
