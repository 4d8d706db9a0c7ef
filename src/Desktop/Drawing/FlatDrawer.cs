using System.Numerics;
using System.Runtime.CompilerServices;
using Raylib_cs;
using Zelk.Graphics;
using Zelk.Maths;

namespace Zelk.Desktop.Drawing;

/// <summary>Draws lists of flat things. What did not change since it was last drawn is not sent again.</summary>
internal sealed unsafe class FlatDrawer(TextureStore textures, ShaderStore shaders)
{
    private readonly ConditionalWeakTable<DrawList, Buffer> buffers = [];
    private Vertex[] staging = new Vertex[4096];

    /// <summary>Since the frame began, for those who measure.</summary>
    public int DrawCalls { get; set; }

    /// <param name="list">What is drawn.</param>
    /// <param name="toClip">From the list's space to the screen's, -1 to 1.</param>
    /// <param name="toPixels">Turns a clip of the list into pixels from the lower left; none when the list has no clips.</param>
    public void Draw(DrawList list, in Matrix4x4 toClip, Func<Rect, Rect>? toPixels)
    {
        if (list.Commands.IsEmpty) return;
        Rlgl.DrawRenderBatchActive();
        var buffer = buffers.GetValue(list, static _ => new Buffer());
        if (buffer.Version != list.Version) Send(list, buffer);

        // A change of blending lets go of whatever is bound: it comes first.
        Rlgl.SetBlendMode(Raylib_cs.BlendMode.AlphaPremultiply);
        Rlgl.EnableVertexArray(buffer.Array);
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        Rlgl.ActiveTextureSlot(0);
        Rect? clip = null;
        foreach (var command in list.Commands)
        {
            if (command.Clip != clip)
            {
                clip = command.Clip;
                SetClip(clip, toPixels);
            }
            shaders.Use(command.Material, toClip);
            Rlgl.EnableTexture(textures.Get(command.Texture));
            Rlgl.DrawVertexArray(command.FirstIndex, command.IndexCount);
            DrawCalls++;
        }
        if (clip != null) Rlgl.DisableScissorTest();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.DisableVertexArray();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetBlendMode(Raylib_cs.BlendMode.Alpha);
        Rlgl.EnableDepthMask();
    }

    private static void SetClip(Rect? clip, Func<Rect, Rect>? toPixels)
    {
        if (clip is not { } window || toPixels == null)
        {
            Rlgl.DisableScissorTest();
            return;
        }
        var pixels = toPixels(window);
        var (left, bottom) = ((int)MathF.Round(pixels.Min.X), (int)MathF.Round(pixels.Min.Y));
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(left, bottom, Math.Max(0, (int)MathF.Round(pixels.Max.X) - left), Math.Max(0, (int)MathF.Round(pixels.Max.Y) - bottom));
    }

    // Vertices are written out one by one: the drawing interface knows no index above 65,535.
    private void Send(DrawList list, Buffer buffer)
    {
        var indices = list.Indices;
        var vertices = list.Vertices;
        if (staging.Length < indices.Length) staging = new Vertex[indices.Length * 3 / 2];
        for (var i = 0; i < indices.Length; i++)
            staging[i] = vertices[indices[i]];
        fixed (Vertex* data = staging)
        {
            if (buffer.Capacity < indices.Length) buffer.Grow(staging.Length);
            Rlgl.UpdateVertexBuffer(buffer.Vertices, data, indices.Length * sizeof(Vertex), 0);
        }
        buffer.Version = list.Version;
    }

    private sealed class Buffer
    {
        public uint Array { get; private set; }

        public uint Vertices { get; private set; }

        public int Capacity { get; private set; }

        public int Version { get; set; } = -1;

        public void Grow(int capacity)
        {
            if (Array != 0)
            {
                Rlgl.UnloadVertexBuffer(Vertices);
                Rlgl.UnloadVertexArray(Array);
            }
            Capacity = capacity;
            Array = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(Array);
            Vertices = Rlgl.LoadVertexBuffer(null, capacity * sizeof(Vertex), true);
            const int Float = 0x1406, Byte = 0x1401;
            SetAttribute(0, 3, Float, false, 0);
            SetAttribute(1, 2, Float, false, 12);
            SetAttribute(3, 4, Byte, true, 20);
            Rlgl.DisableVertexArray();

            static void SetAttribute(uint index, int size, int type, CBool isNormalized, int offset)
            {
                Rlgl.SetVertexAttribute(index, size, type, isNormalized, sizeof(Vertex), offset);
                Rlgl.EnableVertexAttribute(index);
            }
        }
    }
}
