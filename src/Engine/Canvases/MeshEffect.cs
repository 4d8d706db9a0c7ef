using Zelk.Objects;

namespace Zelk.Canvases;

/// <summary>Changes how the graphic on its object looks. Effects run in component order whenever the mesh is built, also disabled ones: those that care test it.</summary>
public abstract class MeshEffect : Component
{
    protected internal abstract void Modify(GraphicMesh mesh);

    /// <summary>Has the mesh built anew; to be called when a value of the effect changes.</summary>
    protected void MarkStale() => SceneObject?.GetComponent<Graphic>()?.MarkStale();

    protected override void OnEnabled() => MarkStale();

    protected override void OnDisabled() => MarkStale();
}
