using System.Numerics;
using System.Runtime.InteropServices;

namespace Zelk.Graphics;

/// <summary>A corner of something flat: on the canvas in design units, in the world in its units.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex(Vector3 position, Vector2 texCoord, uint color)
{
    public Vector3 Position = position;
    public Vector2 TexCoord = texCoord;

    /// <summary>Four bytes, red lowest.</summary>
    public uint Color = color;
}
