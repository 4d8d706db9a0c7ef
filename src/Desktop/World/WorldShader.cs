using System.Numerics;
using System.Text;
using Raylib_cs;
using Zelk.Assets;
using Zelk.Desktop.Drawing;

namespace Zelk.Desktop.World;

/// <summary>A pair of shaders from the content, and the numbers they are given.</summary>
internal sealed unsafe class WorldShader
{
    private readonly uint id;
    private readonly Dictionary<string, int> places = [];

    /// <param name="vertex">Its file below content/shaders.</param>
    /// <param name="fragment">Its file below content/shaders.</param>
    /// <param name="traits">Names that the files ask for with "#ifdef".</param>
    public WorldShader(string vertex, string fragment, params string[] traits)
    {
        id = ShaderCode.Compile(Read(vertex + ".vert"), Read(fragment + ".frag"));

        // The first line is the language's version and must stay the first.
        byte[] Read(string file)
        {
            var text = Encoding.UTF8.GetString(BuiltInAssets.Files.Read("shaders/" + file)!);
            var end = text.IndexOf('\n') + 1;
            return Encoding.UTF8.GetBytes(text[..end] + string.Concat(traits.Select(trait => $"#define {trait}\n")) + WorldLook.ForShaders + text[end..] + "\0");
        }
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
