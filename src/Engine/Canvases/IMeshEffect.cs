namespace Zelk.Canvases;

/// <summary>A component that changes how the graphic on its object looks. Effects run in component order whenever the mesh is built.</summary>
public interface IMeshEffect
{
    void Modify(GraphicMesh mesh);
}
