/*
 * Hands each step of a drag, with the pointer data it came with, straight on to that step's event;
 * it holds no drag state, so a listener that needs some keeps its own.
 */
using Zelk.Inputs;
using Zelk.Objects;

namespace Zelk.Controls;

/// <summary>Reports drags that begin on it, without moving anything.</summary>
public sealed class DragArea : Component, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    public ControlEvent<PointerData> OnBegan { get; } = new();

    public ControlEvent<PointerData> OnDragged { get; } = new();

    public ControlEvent<PointerData> OnEnded { get; } = new();

    public void OnBeginDrag(PointerData pointer) => OnBegan.Invoke(pointer);

    public void OnDrag(PointerData pointer) => OnDragged.Invoke(pointer);

    public void OnEndDrag(PointerData pointer) => OnEnded.Invoke(pointer);
}
