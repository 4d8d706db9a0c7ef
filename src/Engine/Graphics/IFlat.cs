using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Graphics;

/// <summary>
/// Something flat (a canvas, particles, a sprite, a line) that takes its place in the one sorted order of its camera:
/// by sorting layer, then order, then depth in the view or place in the tree.
/// </summary>
public interface IFlat : ILiving
{
    SceneObject SceneObject { get; }

    /// <summary>An index into <see cref="SortingLayers"/>.</summary>
    int SortingLayer { get; }

    /// <summary>Resolved when drawn, so that effects follow the order of the canvas they lie in.</summary>
    int SortingOrder { get; }

    /// <param name="list">What is drawn.</param>
    /// <param name="camera">Who sees it; none on a canvas, which is seen straight from the front in its own units.</param>
    void Draw(DrawList list, Camera? camera);

    /// <summary>Draws it, or reports why that failed and switches it off, or it would fail again in every frame.</summary>
    /// <returns>Whether all of it was drawn.</returns>
    sealed bool TryDraw(DrawList list, Camera? camera)
    {
        try
        {
            Draw(list, camera);
            return true;
        }
        catch (Exception exception)
        {
            EngineLog.Error($"{GetType().Name} on \"{SceneObject.Name}\" could not be drawn", exception);
            if (this is Component component) component.Enabled = false;
            return false;
        }
    }
}
