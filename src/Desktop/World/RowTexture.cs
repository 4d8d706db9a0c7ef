using System.Numerics;
using Raylib_cs;

namespace Zelk.Desktop.World;

/// <summary>Brings the places and colours of all models to the shaders, four numbers a pixel.</summary>
internal sealed unsafe class RowTexture
{
    /// <summary>The width as a power of two.</summary>
    public const int WidthPower = 9;

    private const int Width = 1 << WidthPower;

    // The card may still read what was sent for the last picture, and some pictures have several cameras.
    private const int Copies = 3;

    private readonly uint[] textures = new uint[Copies];
    private readonly int[] heights = new int[Copies];
    private int current;

    public uint Send(ReadOnlySpan<Vector4> rows)
    {
        var lines = (rows.Length + Width - 1) / Width;
        current = (current + 1) % Copies;
        if (lines > heights[current]) Grow(lines * 3 / 2 + 4);
        var id = textures[current];
        fixed (Vector4* data = rows)
        {
            if (lines > 1) Rlgl.UpdateTexture(id, 0, 0, Width, lines - 1, PixelFormat.UncompressedR32G32B32A32, data);
            var done = (lines - 1) * Width;
            if (lines > 0) Rlgl.UpdateTexture(id, 0, lines - 1, rows.Length - done, 1, PixelFormat.UncompressedR32G32B32A32, data + done);
        }
        return id;
    }

    private void Grow(int height)
    {
        if (heights[current] > 0) Rlgl.UnloadTexture(textures[current]);
        heights[current] = height;
        textures[current] = Rlgl.LoadTexture(null, Width, height, PixelFormat.UncompressedR32G32B32A32, 1);
    }
}
