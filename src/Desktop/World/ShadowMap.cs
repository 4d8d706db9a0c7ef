/*
 * Keeps a texture of the sun's light, with white where nothing casts a shadow. Casters are drawn
 * between Begin and End, with ToMap as their matrix, and End blurs the result by way of a second
 * texture. Empty is for when shadows are off and leaves the map white. All of them leave a
 * framebuffer of the map bound and its viewport set, so whoever draws next has to bind his own.
 */
using System.Numerics;
using Raylib_cs;
using Zelk.Graphics;
using static Zelk.Desktop.World.ShadowSpace;

namespace Zelk.Desktop.World;

/// <summary>How far the sun's light reaches, drawn from the sun's own view and softened.</summary>
internal sealed unsafe class ShadowMap
{
    private readonly WorldShader blur = new("quad", "blur");
    private readonly uint[] textures = new uint[2];
    private readonly uint[] buffers = new uint[2];
    private readonly ScreenQuad quad = new();
    /// <summary>
    /// True while the map is known to be white, so that calling Empty for every picture clears only
    /// once; Begin resets it.
    /// </summary>
    private bool isEmpty;

    public ShadowMap()
    {
        for (var i = 0; i < 2; i++)
        {
            textures[i] = Rlgl.LoadTexture(null, Width, Height, PixelFormat.UncompressedR32, 1);
            const int MinFilter = 0x2801, MagFilter = 0x2800, WrapS = 0x2802, WrapT = 0x2803, Linear = 0x2601, ClampToEdge = 0x812F;
            foreach (var (name, value) in ((int, int)[])[(MinFilter, Linear), (MagFilter, Linear), (WrapS, ClampToEdge), (WrapT, ClampToEdge)])
                Rlgl.TextureParameters(textures[i], name, value);
            buffers[i] = Rlgl.LoadFramebuffer();
            Rlgl.EnableFramebuffer(buffers[i]);
            Rlgl.FramebufferAttach(buffers[i], textures[i], FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
            // Only the first buffer takes casters, which need a depth test; the second just
            // receives a blurred copy.
            if (i == 0)
                Rlgl.FramebufferAttach(buffers[i], Rlgl.LoadTextureDepth(Width, Height, true), FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        }
        Rlgl.DisableFramebuffer();
    }

    public uint Texture => textures[0];

    /// <summary>From the world into the map, -1 to 1.</summary>
    public Matrix4x4 ToMap { get; private set; }

    /// <summary>Has everything lie in the light.</summary>
    public void Empty()
    {
        if (!isEmpty) Clear();
        isEmpty = true;
    }

    /// <summary>Fits the map around the ground that a camera sees, and starts drawing into it.</summary>
    public void Begin(Camera camera, Vector3 direction)
    {
        ToMap = ShadowSpace.Of(camera, direction);
        isEmpty = false;
        // Clearing obeys the scissor, so it comes before the scissor is set: the rim turns white,
        // too, and then stays free of casters. Of 512 columns, 3 to 508 can be drawn into.
        Clear();
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(Rim, Rim, Width - 2 * Rim, Height - 2 * Rim);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
    }

    public void End()
    {
        // The blur has to cover the rim as well, and the casters' depth, still in the first
        // buffer, must not hold back its second pass.
        Rlgl.DisableScissorTest();
        Rlgl.DisableDepthTest();
        for (var i = 0; i < 2; i++)
        {
            // A texture cannot be read while it is drawn into, so the passes alternate: the first
            // reads texture 0 and fills 1, the second reads 1 and fills 0. The result thus ends up
            // in the one that Texture returns.
            Rlgl.EnableFramebuffer(buffers[1 - i]);
            quad.Draw(blur, textures[i], i == 0 ? new Vector4(1, 0, 0, 0) : new(0, 1, 0, 0));
        }
    }

    private void Clear()
    {
        Rlgl.EnableFramebuffer(buffers[0]);
        Rlgl.Viewport(0, 0, Width, Height);
        Rlgl.ClearColor(255, 255, 255, 255);
        Rlgl.ClearScreenBuffers();
    }
}
