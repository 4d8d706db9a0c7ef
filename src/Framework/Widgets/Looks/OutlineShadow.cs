using Zelk.Canvases;
using Zelk.Graphics;
using Zelk.Texts;

namespace Common.UI;

/// <summary>Draws an outline around the letters of a label, and a shadow with an outline of its own below them. All lengths grow with the letters.</summary>
public sealed class OutlineShadow : ShadowEffect
{
    private const float DOWNWIDTH = 6;
    private const float SharePerUnit = 0.02f;

    private static readonly List<Vertex> Triangles = [];

    private Label? m_Text;

    /// <summary>Where outlined copies go, in fiftieths of the font size.</summary>
    [Authored] private List<Vector2> shadowPosList = [Vector2.Zero, new(0, -DOWNWIDTH)];

    private Label? text => m_Text ??= GetComponent<Label>();

    protected override void Modify(GraphicMesh mesh)
    {
        if (!IsRunning || text is not { } label) return;
        Triangles.Clear();
        mesh.GetTriangles(Triangles);
        Triangles.EnsureCapacity(Triangles.Count * (1 + shadowPosList.Count * 5));
        var letters = 0;
        foreach (var place in shadowPosList)
        {
            var offset = place * label.FontSize * SharePerUnit;
            if (place.LengthSquared() >= 1e-10f) letters = Copy(letters, offset);
            letters = Copy(letters, offset + EffectDistance);
            letters = Copy(letters, offset + EffectDistance * new Vector2(1, -1));
            letters = Copy(letters, offset + EffectDistance * new Vector2(-1, 1));
            letters = Copy(letters, offset - EffectDistance);
        }
        mesh.SetTriangles(Triangles);
    }

    /// <returns>Where the unchanged letters lie now.</returns>
    private int Copy(int start, Vector2 offset)
    {
        var end = Triangles.Count;
        AddCopy(Triangles, start, end, offset);
        return end;
    }
}
