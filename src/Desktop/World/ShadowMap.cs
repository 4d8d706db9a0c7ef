using System.Numerics;
using Raylib_cs;
using Zelk.Graphics;

namespace Zelk.Desktop.World;

/// <summary>How far the sun's light reaches, drawn from the sun's own view and softened.</summary>
internal sealed unsafe class ShadowMap
{
    private const int Width = 512, Height = 640;

    // What is higher throws its shadow from there, and ground below lies in the shadows of the lowest.
    private const float Lowest = 0, Highest = 7.5f;

    private readonly WorldShader blur = new("quad", "blur");
    private readonly uint[] textures = new uint[2];
    private readonly uint[] buffers = new uint[2];
    private readonly ScreenQuad quad = new();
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
        ToMap = Fit(camera, direction);
        isEmpty = false;
        Clear();
        // What lies outside the map takes the light of its rim, which has to stay free even when blurred.
        const int Rim = 3;
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(Rim, Rim, Width - 2 * Rim, Height - 2 * Rim);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
    }

    public void End()
    {
        Rlgl.DisableScissorTest();
        Rlgl.DisableDepthTest();
        for (var i = 0; i < 2; i++)
        {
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

    // Along the light down to the ground: the map then lies like the ground itself, and its depth is plain height.
    private static Matrix4x4 Fit(Camera camera, Vector3 direction)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var size = camera.PixelSize;
        foreach (var corner in (ReadOnlySpan<Vector2>)[default, new(size.X, 0), new(0, size.Y), size])
        {
            var ground = Ground(camera, corner);
            (min, max) = (Vector2.Min(min, new(ground.X, ground.Z)), Vector2.Max(max, new(ground.X, ground.Z)));
        }
        // Shadows far behind the scene are given up for finer ones in its middle.
        const float Deepest = 30;
        if (max.Y - min.Y > Deepest)
        {
            var focus = Ground(camera, size / 2);
            (min.Y, max.Y) = (Math.Max(min.Y, focus.Z - Deepest / 2), Math.Min(max.Y, focus.Z + Deepest / 2));
        }
        // Whole steps, or shadows would shiver as the camera moves.
        var room = new Vector2(MathF.Ceiling(max.X - min.X + 1), MathF.Ceiling(max.Y - min.Y + 1));
        var step = room / new Vector2(Width, Height);
        var middle = (min + max) / 2 / step;
        middle = new Vector2(MathF.Round(middle.X), MathF.Round(middle.Y)) * step;
        var lean = new Vector2(direction.X, direction.Z) / Math.Min(direction.Y, -0.2f);
        var scale = new Vector3(2 / room.X, 2 / room.Y, 2 / (Highest - Lowest));
        return new(
            scale.X, 0, 0, 0,
            -lean.X * scale.X, -lean.Y * scale.Y, -scale.Z, 0,
            0, scale.Y, 0, 0,
            -middle.X * scale.X, -middle.Y * scale.Y, (Highest + Lowest) / 2 * scale.Z, 1);
    }

    private static Vector3 Ground(Camera camera, Vector2 pixels)
    {
        const float Farthest = 120;
        var (origin, along) = camera.ScreenToRay(pixels);
        return origin + along * (along.Y < -0.05f ? Math.Min(-origin.Y / along.Y, Farthest) : Farthest / 12);
    }
}
