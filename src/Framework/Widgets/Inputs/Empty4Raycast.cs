using Zelk.Canvases;

namespace GameFramework;

/// <summary>Takes touches and shows nothing.</summary>
public sealed class Empty4Raycast : Graphic
{
    protected override void BuildMesh(GraphicMesh mesh) { }
}
