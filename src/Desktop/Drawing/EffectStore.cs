using System.Numerics;
using System.Text;
using Raylib_cs;
using Zelk.Assets;
using Zelk.Desktop.Devices;
using Zelk.Frames;

namespace Zelk.Desktop.Drawing;

/// <summary>The effects that materials name. Each is a function in content/shaders/NAME.frag that flat.frag calls for every pixel.</summary>
internal sealed unsafe class EffectStore
{
    private readonly Dictionary<(string Effect, bool IsSoft), Program> programs = [];
    private Matrix4x4 toClip;
    private Graphics.Material? current;
    private bool isFlipped;
    private SoftWindow? window;

    /// <summary>Has a graphics card compile what the game's materials name now: in the middle of a frame it would hold that up.</summary>
    public EffectStore()
    {
        if (!GraphicsCard.IsThere) return;
        foreach (var effect in (string[])["", "gray"])
            foreach (var isSoft in (bool[])[false, true])
                programs[(effect, isSoft)] = Load(effect, isSoft);
    }

    private readonly record struct Program(uint Id, int ToClip, int Parameters, int IsAdditive, int IsFlipped, int Edges, int Depth);

    /// <param name="toClip">For all that is drawn from now on.</param>
    public void Begin(in Matrix4x4 toClip)
    {
        // The drawing interface takes matrices for columns.
        this.toClip = Matrix4x4.Transpose(toClip);
        current = null;
    }

    /// <param name="material">How the next triangles are drawn.</param>
    /// <param name="isFlipped">Their texture was drawn by a camera: the card keeps such pictures from the bottom up.</param>
    /// <param name="window">They fade towards its edges.</param>
    public void Use(Graphics.Material material, bool isFlipped, SoftWindow? window)
    {
        if (material == current && isFlipped == this.isFlipped && window == this.window) return;
        (current, this.isFlipped, this.window) = (material, isFlipped, window);
        var kind = (material.Effect, window != null);
        if (!programs.TryGetValue(kind, out var program)) programs[kind] = program = Load(material.Effect, window != null);
        Rlgl.EnableShader(program.Id);
        Rlgl.SetUniformMatrix(program.ToClip, toClip);
        var parameters = material.Parameters;
        Rlgl.SetUniform(program.Parameters, &parameters, (int)ShaderUniformDataType.Vec4, 1);
        Set(program.IsAdditive, material.Blend == Graphics.BlendMode.Additive);
        Set(program.IsFlipped, isFlipped);
        if (window is not { Edges: var edges, Depth: var depth }) return;
        Rlgl.SetUniform(program.Edges, &edges, (int)ShaderUniformDataType.Vec4, 1);
        Rlgl.SetUniform(program.Depth, &depth, (int)ShaderUniformDataType.Vec4, 1);
    }

    private static void Set(int place, bool value)
    {
        var number = value ? 1f : 0f;
        Rlgl.SetUniform(place, &number, (int)ShaderUniformDataType.Float, 1);
    }

    private static Program Load(string effect, bool isSoft)
    {
        var paint = BuiltInAssets.Files.Read($"shaders/{(effect.Length == 0 ? "plain" : effect)}.frag");
        if (paint == null) EngineLog.Error($"There is no effect \"{effect}\"");
        byte[] fragment = [.. Encoding.ASCII.GetBytes("#version 330\n" + (isSoft ? "#define SOFT\n" : "")), .. Read("flat.frag"), .. paint ?? Read("plain.frag"), 0];
        var id = ShaderCode.Compile([.. Read("flat.vert"), 0], fragment);
        return new(id, Find(id, "toClip"), Find(id, "parameters"), Find(id, "isAdditive"), Find(id, "isFlipped"), Find(id, "edges"), Find(id, "depth"));
    }

    private static byte[] Read(string file) => BuiltInAssets.Files.Read("shaders/" + file) ?? throw new FileNotFoundException("There is no content file shaders/" + file);

    private static int Find(uint id, string uniform)
    {
        fixed (byte* name = Encoding.ASCII.GetBytes(uniform + "\0"))
            return Rlgl.GetLocationUniform(id, (sbyte*)name);
    }
}
