using System.Numerics;
using Zelk.Graphics;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Canvases;

/// <summary>Draws the graphic once more below itself, in one colour and a little aside.</summary>
public class ShadowEffect : MeshEffect
{
    private static readonly List<Vertex> Triangles = [];

    [Authored] public Color EffectColor { get; set { field = value; MarkStale(); } } = new(0, 0, 0, 0.5f);

    /// <summary>Right and up, in design units.</summary>
    [Authored] public Vector2 EffectDistance { get; set { field = value; MarkStale(); } } = new(1, -1);

    /// <summary>Fades the shadow with the graphic.</summary>
    [Authored] public bool UseGraphicAlpha { get; set { field = value; MarkStale(); } } = true;

    protected internal override void Modify(GraphicMesh mesh)
    {
        if (!Enabled) return;
        Triangles.Clear();
        mesh.GetTriangles(Triangles);
        AddCopy(Triangles, 0, Triangles.Count, EffectDistance);
        mesh.SetTriangles(Triangles);
    }

    /// <summary>Moves the vertices from a start up to an end aside and colours them; unchanged copies go to the end of the list, on top.</summary>
    protected void AddCopy(List<Vertex> triangles, int start, int end, Vector2 offset)
    {
        for (var i = start; i < end; i++)
        {
            var vertex = triangles[i];
            triangles.Add(vertex);
            var color = EffectColor;
            if (UseGraphicAlpha) color = color with { A = color.A * (vertex.Color >> 24) / 255f };
            triangles[i] = vertex with { Position = vertex.Position + new Vector3(offset, 0), Color = color.Packed };
        }
    }
}
