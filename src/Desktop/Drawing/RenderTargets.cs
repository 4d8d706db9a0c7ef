using Raylib_cs;
using Zelk.Desktop.Devices;
using Zelk.Graphics;
using Color = Zelk.Maths.Color;

namespace Zelk.Desktop.Drawing;

/// <summary>What a camera draws into when it does not draw to the screen.</summary>
internal sealed unsafe class RenderTargets : DeviceResource
{
    private readonly int version;

    private RenderTargets(RenderTexture texture)
    {
        version = texture.Version;
        var (width, height) = (Math.Max(1, texture.Width), Math.Max(1, texture.Height));
        Texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        var made = new Texture2D { Id = Texture, Mipmaps = 1 };
        Raylib.SetTextureFilter(made, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(made, TextureWrap.Clamp);
        Framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(Framebuffer);
        Rlgl.FramebufferAttach(Framebuffer, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(Framebuffer, Rlgl.LoadTextureDepth(width, height, true), FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        Rlgl.DisableFramebuffer();
    }

    public uint Framebuffer { get; }

    /// <summary>The texture that shows what was drawn.</summary>
    public uint Texture { get; }

    /// <summary>Made anew when the texture's size changed.</summary>
    public static RenderTargets Of(RenderTexture texture)
    {
        if (texture.Handle is RenderTargets known && known.version == texture.Version) return known;
        texture.Handle?.Dispose();
        var made = new RenderTargets(texture);
        texture.Handle = made;
        return made;
    }

    /// <summary>Has everything drawn into the texture from now on, or into the window if there is none.</summary>
    public static void Bind(RenderTexture? target)
    {
        if (target == null)
        {
            Rlgl.DisableFramebuffer();
            Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
            return;
        }
        Rlgl.EnableFramebuffer(Of(target).Framebuffer);
        Rlgl.Viewport(0, 0, target.Width, target.Height);
    }

    /// <summary>Fills what is bound, and forgets how far anything in it was.</summary>
    public static void Clear(Color color)
    {
        var packed = color.Packed;
        Rlgl.ClearColor((byte)packed, (byte)(packed >> 8), (byte)(packed >> 16), (byte)(packed >> 24));
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>Leaves the picture so far, but nothing in it hides what is drawn next.</summary>
    public static void ForgetDepth()
    {
        Rlgl.ColorMask(false, false, false, false);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }

    // The depth goes with the framebuffer.
    protected override void Free()
    {
        Rlgl.UnloadFramebuffer(Framebuffer);
        Rlgl.UnloadTexture(Texture);
    }
}
