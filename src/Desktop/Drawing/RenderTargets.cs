using Raylib_cs;
using Zelk.Graphics;

namespace Zelk.Desktop.Drawing;

/// <summary>What a camera draws into when it does not draw to the screen.</summary>
internal sealed class RenderTargets
{
    private readonly int version;
    private readonly uint depth;

    private RenderTargets(RenderTexture texture)
    {
        version = texture.Version;
        Framebuffer = Rlgl.LoadFramebuffer();
        unsafe
        {
            Texture = Rlgl.LoadTexture(null, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        }
        var made = new Texture2D { Id = Texture, Width = texture.Width, Height = texture.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
        Raylib.SetTextureFilter(made, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(made, TextureWrap.Clamp);
        depth = Rlgl.LoadTextureDepth(texture.Width, texture.Height, true);
        Rlgl.EnableFramebuffer(Framebuffer);
        Rlgl.FramebufferAttach(Framebuffer, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(Framebuffer, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        Rlgl.DisableFramebuffer();
    }

    public uint Framebuffer { get; }

    public uint Texture { get; }

    /// <summary>Made anew when the texture's size changed.</summary>
    public static RenderTargets Of(RenderTexture texture)
    {
        if (texture.Handle is RenderTargets known && known.version == texture.Version) return known;
        if (texture.Handle is RenderTargets old)
        {
            Rlgl.UnloadFramebuffer(old.Framebuffer);
            Rlgl.UnloadTexture(old.Texture);
        }
        var made = new RenderTargets(texture);
        texture.Handle = made;
        return made;
    }
}
