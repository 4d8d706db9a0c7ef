using System.Numerics;
using Raylib_cs;

namespace Zelk.Desktop.World;

/// <summary>Brings the places and colours of all models to the shaders, four numbers a pixel.</summary>
internal sealed unsafe class RowTexture
{
    /// <summary>The width as a power of two.</summary>
    public const int WidthPower = 9;

    private const int Width = 1 << WidthPower;

    private uint id;
    private int height;

    public uint Send(ReadOnlySpan<Vector4> rows)
    {
        var lines = (rows.Length + Width - 1) / Width;
        if (lines > height)
        {
            if (id != 0) Rlgl.UnloadTexture(id);
            height = lines * 3 / 2 + 4;
            id = Rlgl.LoadTexture(null, Width, height, PixelFormat.UncompressedR32G32B32A32, 1);
        }
        fixed (Vector4* data = rows)
        {
            if (lines > 1) Rlgl.UpdateTexture(id, 0, 0, Width, lines - 1, PixelFormat.UncompressedR32G32B32A32, data);
            var done = (lines - 1) * Width;
            if (lines > 0) Rlgl.UpdateTexture(id, 0, lines - 1, rows.Length - done, 1, PixelFormat.UncompressedR32G32B32A32, data + done);
        }
        return id;
    }
}
