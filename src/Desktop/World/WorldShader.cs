using System.Numerics;
using System.Text;
using Raylib_cs;
using Zelk.Assets;

namespace Zelk.Desktop.World;

/// <summary>A pair of shaders from the content, and the numbers they are given.</summary>
internal sealed unsafe class WorldShader
{
    private readonly uint id;
    private readonly Dictionary<string, int> places = [];

    public WorldShader(string vertex, string fragment)
    {
        fixed (byte* vertexCode = Read(vertex + ".vert"), fragmentCode = Read(fragment + ".frag"))
            id = Rlgl.LoadShaderCode((sbyte*)vertexCode, (sbyte*)fragmentCode);

        static byte[] Read(string file) => [.. BuiltInAssets.Files.Read("shaders/" + file)!, 0];
    }

    public void Use() => Rlgl.EnableShader(id);

    // The drawing interface takes matrices for columns.
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(Find(name), Matrix4x4.Transpose(value));

    public void Set(string name, float value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Float, 1);

    public void Set(string name, Vector3 value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Vec3, 1);

    public void Set(string name, Vector4 value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Vec4, 1);

    public void SetTexture(string name, int slot, uint texture)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Rlgl.SetUniform(Find(name), &slot, (int)ShaderUniformDataType.Int, 1);
        Rlgl.ActiveTextureSlot(0);
    }

    private int Find(string name)
    {
        if (places.TryGetValue(name, out var known)) return known;
        fixed (byte* text = Encoding.ASCII.GetBytes(name + "\0"))
            return places[name] = Rlgl.GetLocationUniform(id, (sbyte*)text);
    }
}
