using System.Numerics;
using Zelk.Canvases;
using Zelk.Frames;
using Zelk.Inputs;
using Zelk.Objects;

namespace Zelk.Controls;

/// <summary>
/// Moves a larger content behind a window with the finger or the wheel. It glides on after a quick stroke and springs back at the edges,
/// on real time, so that it also works in a pause. Where more follows, its clip area lets the content fade out.
/// </summary>
public sealed class ScrollArea : Component, IPotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler
{
    private const float Friction = 4.5f;
    private const float SpringSpeed = 14f;
    private const float WheelStep = 90f;
    private const float LongestFade = 40f;

    private Vector2 velocity;
    private Vector2 shownPosition;
    private Vector2 shownContentSize;
    private Vector2 shownViewSize;
    private bool isDragging;

    [Authored] public RectTransform? Content { get; set; }

    /// <summary>The window; the area's own rectangle without one.</summary>
    [Authored] public RectTransform? Viewport { get; set; }

    [Authored] public bool Horizontal { get; set; }

    [Authored] public bool Vertical { get; set; } = true;

    /// <summary>Lets the content be drawn beyond its edges and spring back.</summary>
    [Authored] public bool IsElastic { get; set; } = true;

    [Authored] public bool HasInertia { get; set; } = true;

    [Authored] public Scrollbar? VerticalScrollbar { get; set; }

    /// <summary>Raised with the normalised position after each move, by hand or by code.</summary>
    public ControlEvent<Vector2> OnValueChanged { get; } = new();

    public bool IsDragging => isDragging;

    public Vector2 Velocity { get => velocity; set => velocity = value; }

    private RectTransform View => Viewport ?? (RectTransform)Transform;

    private ClipArea? Clip => field ??= View.GetComponent<ClipArea>();

    /// <summary>0, 0 shows the lower left of the content, 1, 1 the upper right.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            if (Content is not { } content) return default;
            var (min, room) = Reach(content);
            return new(room.X <= 0 ? 0 : Math.Clamp(-min.X / room.X, 0, 1), room.Y <= 0 ? 1 : Math.Clamp(-min.Y / room.Y, 0, 1));
        }
        set
        {
            if (Content is not { } content) return;
            var (min, room) = Reach(content);
            // What fits has only one place.
            var way = (-value * room - min) * Axes;
            Move(content, new(room.X > 0 ? way.X : 0, room.Y > 0 ? way.Y : 0));
            velocity = default;
        }
    }

    public void OnPotentialDrag(PointerData pointer) => velocity = default;

    public void OnBeginDrag(PointerData pointer)
    {
        if (CanvasGroup.AllowsInput(Transform)) isDragging = true;
    }

    public void OnDrag(PointerData pointer)
    {
        if (!isDragging || Content is not { } content) return;
        var way = pointer.CanvasDelta * Axes;
        // Beyond the edge the content follows ever more slowly.
        var beyond = Beyond(content);
        if (IsElastic)
        {
            var view = View.Size;
            if (beyond.X != 0) way.X *= Math.Max(0.1f, 0.5f - MathF.Abs(beyond.X) / view.X);
            if (beyond.Y != 0) way.Y *= Math.Max(0.1f, 0.5f - MathF.Abs(beyond.Y) / view.Y);
        }
        Move(content, way);
        if (!IsElastic) Move(content, Beyond(content));
        velocity = Vector2.Lerp(velocity, way / Math.Max(Clock.UnscaledDelta, 0.001f), 0.4f);
    }

    public void OnEndDrag(PointerData pointer) => isDragging = false;

    public void OnScroll(PointerData pointer)
    {
        if (Content is not { } content) return;
        var wheel = Vertical ? new Vector2(pointer.Scroll.X, -pointer.Scroll.Y) : new Vector2(pointer.Scroll.Y + pointer.Scroll.X, 0);
        Move(content, wheel * WheelStep * Axes);
        Move(content, Beyond(content));
        velocity = default;
    }

    protected override void OnCreated() =>
        VerticalScrollbar?.OnDragged.AddListener(value => NormalizedPosition = NormalizedPosition with { Y = value });

    protected override void OnLateUpdate()
    {
        if (Content is not { } content) return;
        if (!isDragging) Glide(content);
        // A finger that rests takes the speed away.
        else if (content.AnchoredPosition == shownPosition) velocity *= 0.6f;
        if (content.AnchoredPosition == shownPosition && content.Size == shownContentSize && View.Size == shownViewSize) return;
        (shownPosition, shownContentSize, shownViewSize) = (content.AnchoredPosition, content.Size, View.Size);
        FadeEdges(content);
        var position = NormalizedPosition;
        VerticalScrollbar?.Show(position.Y, Math.Min(1, View.Height / Math.Max(1, content.Height)));
        OnValueChanged.Invoke(position);
    }

    protected override void OnDisabled()
    {
        isDragging = false;
        velocity = default;
    }

    private Vector2 Axes => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    private void Glide(RectTransform content)
    {
        var beyond = Beyond(content);
        if (velocity == default && beyond == default) return;
        var time = Clock.UnscaledDelta;
        if (beyond != default)
        {
            velocity *= MathF.Exp(-time * Friction * 4);
            var back = beyond * Math.Min(1, time * SpringSpeed);
            Move(content, beyond.LengthSquared() < 0.25f ? beyond : back);
        }
        if (HasInertia && velocity.LengthSquared() > 25)
        {
            Move(content, velocity * time);
            velocity *= MathF.Exp(-time * Friction);
        }
        else
        {
            velocity = default;
        }
        if (!IsElastic) Move(content, Beyond(content));
    }

    // As far as something is hidden there: at its ends the content stands clear.
    private void FadeEdges(RectTransform content)
    {
        if (Clip is not { } clip) return;
        var (min, room) = Reach(content);
        var hidden = new Vector4(-min.X, min.Y + room.Y, min.X + room.X, -min.Y) * new Vector4(Axes.X, Axes.Y, Axes.X, Axes.Y);
        clip.Fade = Vector4.Clamp(hidden, Vector4.Zero, new(LongestFade));
    }

    private static void Move(RectTransform content, Vector2 by)
    {
        if (by != default) content.AnchoredPosition += by;
    }

    /// <summary>The way back from beyond the edges; 0 while the content fills the window.</summary>
    private Vector2 Beyond(RectTransform content)
    {
        var (min, room) = Reach(content);
        // Content smaller than the window stays on the side of its pivot.
        return new Vector2(
            (room.X <= 0 ? -room.X * content.Pivot.X : Math.Clamp(min.X, -room.X, 0)) - min.X,
            (room.Y <= 0 ? -room.Y * content.Pivot.Y : Math.Clamp(min.Y, -room.Y, 0)) - min.Y) * Axes;
    }

    /// <summary>Where the content's lower left lies from the window's, and how much longer than the window it is.</summary>
    private (Vector2 Min, Vector2 Room) Reach(RectTransform content)
    {
        var view = View;
        var own = content.Rect;
        var at = content.LocalPosition;
        var scale = content.LocalScale;
        var min = new Vector2(at.X + own.Min.X * scale.X, at.Y + own.Min.Y * scale.Y);
        return (min - view.Rect.Min, own.Size * new Vector2(scale.X, scale.Y) - view.Size);
    }
}
