using Raylib_cs;

namespace Zelk.Desktop.World;

/// <summary>What cameras draw into: the picture, beside it the lines that models want around them, and how far everything is.</summary>
internal sealed unsafe class WorldBuffers
{
    public WorldBuffers(int width, int height)
    {
        (Width, Height) = (width, height);
        (Picture, Lines) = (LoadColors(TextureFilter.Bilinear), LoadColors(TextureFilter.Point));
        Depth = Rlgl.LoadTextureDepth(width, height, false);
        (ForModels, ForFlats, ForLines) = (Join(Depth, Picture, Lines), Join(Depth, Picture), Join(0, Picture));
        Rlgl.DisableFramebuffer();
    }

    public int Width { get; }

    public int Height { get; }

    public uint Picture { get; }

    public uint Lines { get; }

    public uint Depth { get; }

    /// <summary>The framebuffer with all three.</summary>
    public uint ForModels { get; }

    /// <summary>The framebuffer for what stands among the models and has no lines.</summary>
    public uint ForFlats { get; }

    /// <summary>The framebuffer for who reads the lines and the depth.</summary>
    public uint ForLines { get; }

    // The depth goes with the framebuffers.
    public void Free()
    {
        foreach (var framebuffer in (ReadOnlySpan<uint>)[ForLines, ForFlats, ForModels])
            Rlgl.UnloadFramebuffer(framebuffer);
        Rlgl.UnloadTexture(Picture);
        Rlgl.UnloadTexture(Lines);
    }

    private uint LoadColors(TextureFilter filter)
    {
        var id = Rlgl.LoadTexture(null, Width, Height, PixelFormat.UncompressedR8G8B8A8, 1);
        var made = new Texture2D { Id = id, Mipmaps = 1 };
        Raylib.SetTextureFilter(made, filter);
        Raylib.SetTextureWrap(made, TextureWrap.Clamp);
        return id;
    }

    private static uint Join(uint depth, params ReadOnlySpan<uint> colors)
    {
        var made = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(made);
        for (var i = 0; i < colors.Length; i++)
            Rlgl.FramebufferAttach(made, colors[i], FramebufferAttachType.ColorChannel0 + i, FramebufferAttachTextureType.Texture2D, 0);
        if (depth != 0) Rlgl.FramebufferAttach(made, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.EnableFramebuffer(made);
        Rlgl.ActiveDrawBuffers(colors.Length);
        return made;
    }
}
