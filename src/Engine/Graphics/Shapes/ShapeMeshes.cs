using Zelk.Frames;
using Zelk.Graphics.Models;

namespace Zelk.Graphics.Shapes;

/// <summary>The meshes of shapes by their text: equal parts share one.</summary>
internal static class ShapeMeshes
{
    private static readonly Dictionary<string, Mesh> Known = [];

    static ShapeMeshes() => Statics.Register(typeof(ShapeMeshes), Known.Clear);

    public static Mesh Get(string text, string owner)
    {
        if (Known.TryGetValue(text, out var known)) return known;
        try
        {
            return Known[text] = Sculptor.Build(ShapeText.Read(text));
        }
        catch (FormatException exception)
        {
            EngineLog.Error($"The shape of \"{owner}\" can't be read: {exception.Message}");
            return Known[text] = Mesh.Empty;
        }
    }
}
