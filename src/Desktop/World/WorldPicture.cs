using System.Numerics;
using Raylib_cs;
using Zelk.Desktop.Drawing;
using Zelk.Graphics;

namespace Zelk.Desktop.World;

/// <summary>What cameras draw into, before its edges are smoothed on the way to the screen or to their texture.</summary>
internal sealed class WorldPicture
{
    private readonly RenderTexture texture = new("World", 1, 1);
    private readonly WorldShader edges = new("quad", "edges");
    private readonly ScreenQuad quad = new();
    private bool isEmpty = true;

    /// <summary>Has the next camera draw here.</summary>
    /// <returns>True for the first one since the picture was shown: what it finds is old.</returns>
    public bool Begin(Vector2 size)
    {
        var isFirst = isEmpty;
        isEmpty = false;
        if (texture.Width != (int)size.X || texture.Height != (int)size.Y) texture.Resize((int)size.X, (int)size.Y);
        Rlgl.EnableFramebuffer(RenderTargets.Of(texture).Framebuffer);
        Rlgl.Viewport(0, 0, texture.Width, texture.Height);
        return isFirst;
    }

    /// <param name="target">None is the window.</param>
    /// <param name="darkCorners">Draws the eye to the middle.</param>
    public void Show(RenderTexture? target, bool darkCorners)
    {
        if (isEmpty) return;
        isEmpty = true;
        if (target != null) Rlgl.EnableFramebuffer(RenderTargets.Of(target).Framebuffer);
        else Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, texture.Width, texture.Height);
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        quad.Draw(edges, RenderTargets.Of(texture).Texture, new(1f / texture.Width, 1f / texture.Height, darkCorners ? 0.3f : 0, 0));
        Rlgl.EnableColorBlend();
        Rlgl.DisableShader();
    }
}
