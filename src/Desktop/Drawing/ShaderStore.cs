/*
 * Draws with one compiled shader program per effect name, built the first time a material asks for
 * it and kept in a dictionary afterwards. Use looks the program up or has Load build it, makes it
 * current, and then sends the matrix and the material's values to the places that Find looked up
 * once at loading.
 */
using System.Numerics;
using System.Text;
using Raylib_cs;
using Zelk.Assets;
using Zelk.Frames;
using Zelk.Graphics;

namespace Zelk.Desktop.Drawing;

/// <summary>The effects that materials name: content/shaders/NAME.frag, drawn behind flat.vert.</summary>
internal sealed class ShaderStore
{
    private readonly Dictionary<string, Program> programs = [];

    private readonly record struct Program(uint Id, int ToClip, int Parameters, int IsAdditive);

    public unsafe void Use(Graphics.Material material, in Matrix4x4 toClip)
    {
        // A failed lookup is stored too: an unknown effect keeps the flat program under its own
        // name, so its error is logged once and not at each draw.
        if (!programs.TryGetValue(material.Effect, out var program)) programs[material.Effect] = program = Load(material.Effect);
        // Uniforms go to the program that is current, so this has to come before the calls below.
        Rlgl.EnableShader(program.Id);
        // The drawing interface takes matrices for columns.
        Rlgl.SetUniformMatrix(program.ToClip, Matrix4x4.Transpose(toClip));
        var parameters = material.Parameters;
        Rlgl.SetUniform(program.Parameters, &parameters, (int)ShaderUniformDataType.Vec4, 1);
        var isAdditive = material.Blend == Graphics.BlendMode.Additive ? 1f : 0f;
        Rlgl.SetUniform(program.IsAdditive, &isAdditive, (int)ShaderUniformDataType.Float, 1);
    }

    private static unsafe Program Load(string effect)
    {
        var name = effect.Length == 0 ? "flat" : effect;
        var fragment = BuiltInAssets.Files.Read($"shaders/{name}.frag");
        if (fragment == null)
        {
            EngineLog.Error($"There is no effect \"{effect}\"");
            fragment = BuiltInAssets.Files.Read("shaders/flat.frag")!;
        }
        // Both sources get a 0 behind them, because the native side reads them as C strings
        // without a length.
        var vertex = BuiltInAssets.Files.Read("shaders/flat.vert")!;
        fixed (byte* vertexCode = (byte[])[.. vertex, 0], fragmentCode = (byte[])[.. fragment, 0])
        {
            var id = Rlgl.LoadShaderCode((sbyte*)vertexCode, (sbyte*)fragmentCode);
            return new(id, Find(id, "toClip"), Find(id, "parameters"), Find(id, "isAdditive"));
        }
    }

    private static unsafe int Find(uint id, string uniform)
    {
        // A uniform that the shader lacks gives -1, and OpenGL ignores values sent there, so an
        // effect need not use all three.
        fixed (byte* name = Encoding.ASCII.GetBytes(uniform + "\0"))
            return Rlgl.GetLocationUniform(id, (sbyte*)name);
    }
}
