using System.Numerics;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Inputs;

/// <summary>What one finger, or the mouse, is doing.</summary>
public sealed class PointerData(int id)
{
    public const int Mouse = -1;

    /// <summary>The finger's number, or <see cref="Mouse"/>.</summary>
    public int Id { get; } = id;

    /// <summary>Pixels from the lower left.</summary>
    public Vector2 Position { get; internal set; }

    public bool IsDown { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>The way since the last event, in pixels.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The way since the last event, in design units.</summary>
    public Vector2 CanvasDelta => Delta / Display.Scale;

    /// <summary>Turns of the wheel, up and right positive.</summary>
    public Vector2 Scroll { get; internal set; }

    /// <summary>The frontmost object under the pointer.</summary>
    public SceneObject? Hit { get; internal set; }

    /// <summary>The object that took the press.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The object that gets the drag.</summary>
    public SceneObject? Dragged { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>False once a drag has begun: the release is no click any more.</summary>
    public bool CanClick { get; internal set; }

    /// <summary>Set to false in <see cref="IPotentialDragHandler"/> to have the drag begin with the first move.</summary>
    public bool UsesDragThreshold { get; set; } = true;

    internal SceneObject? ClickTarget { get; set; }

    internal SceneObject? Hovered { get; set; }

}
