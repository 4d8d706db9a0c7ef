/*
 * Multiplies vertex positions by -1 along the chosen axes; changing either flag marks the mesh
 * stale.
 */
using Zelk.Canvases;

namespace GameFramework;

/// <summary>Mirrors a graphic about its pivot.</summary>
public sealed class UIFlip : MeshEffect
{
    [Authored] public bool horizontal { get; set { field = value; MarkStale(); } }

    [Authored] public bool vertical { get; set { field = value; MarkStale(); } }

    protected override void Modify(GraphicMesh mesh)
    {
        // Both flags together turn the graphic by 180 degrees; z becomes 0.
        var mirror = new Vector3(horizontal ? -1 : 1, vertical ? -1 : 1, 0);
        foreach (ref var vertex in mesh.Vertices)
            vertex.Position *= mirror;
    }
}
