using System.Numerics;
using System.Runtime.InteropServices;

namespace Zelk.Graphics.Models;

/// <summary>A corner of a model: where it is, where it faces, its paint, and the part it moves with.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct MeshVertex
{
    public Vector3 Position;

    /// <summary>Signed bytes from -127 to 127: x, y, z, and one that is not used.</summary>
    public uint Normal;

    /// <summary>Red, green, blue, and how much light reaches the corner, each 0 to 255.</summary>
    public uint Color;

    /// <summary>The part's number, then how much it shines, glows and ripples, each 0 to 255.</summary>
    public uint Surface;

    public MeshVertex(Vector3 position, Vector3 normal, uint color, uint surface)
    {
        (Position, Color, Surface) = (position, color, surface);
        Normal = PackNormal(normal);
    }

    public static uint PackNormal(Vector3 normal) =>
        ToByte(normal.X) | ToByte(normal.Y) << 8 | ToByte(normal.Z) << 16;

    private static uint ToByte(float value) => (byte)(sbyte)MathF.Round(Math.Clamp(value, -1, 1) * 127);
}
