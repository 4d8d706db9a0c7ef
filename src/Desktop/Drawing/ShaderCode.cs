using Raylib_cs;
using Zelk.Desktop.Devices;

namespace Zelk.Desktop.Drawing;

/// <summary>Compiles shaders, to the end.</summary>
internal static unsafe class ShaderCode
{
    /// <param name="vertex">The code for corners, with a 0 behind it.</param>
    /// <param name="fragment">The code for pixels, with a 0 behind it.</param>
    /// <returns>The graphics card's number for the pair.</returns>
    public static uint Compile(byte[] vertex, byte[] fragment)
    {
        fixed (byte* vertexCode = vertex, fragmentCode = fragment)
        {
            var id = Rlgl.LoadShaderCode((sbyte*)vertexCode, (sbyte*)fragmentCode);
            if (GraphicsCard.IsThere) DrawNothing(id);
            return id;
        }
    }

    // Cards leave much of the work to the first triangle. One without corners of its own covers no pixel.
    private static void DrawNothing(uint shader)
    {
        var corners = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(corners);
        Rlgl.EnableShader(shader);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.DisableShader();
        Rlgl.DisableVertexArray();
        Rlgl.UnloadVertexArray(corners);
    }
}
