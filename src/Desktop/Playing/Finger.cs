using System.Numerics;
using Zelk.Canvases;
using Zelk.Inputs;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Desktop.Playing;

/// <summary>The one finger of a scripted player: it taps, holds the stick or flicks, and is reported as a person's would be.</summary>
internal sealed class Finger
{
    private const float Margin = 24;

    private Vector2 place;
    private int framesLeft;

    public bool IsDown { get; private set; }

    /// <summary>A tap or a flick is under way; it wants to be finished.</summary>
    public bool IsBusy => framesLeft > 0;

    public void Tap(RectTransform target)
    {
        // What fills the screen lies behind something; its lower edge shows.
        var center = target.Rect.Center;
        if (target.Rect.Height > Display.CanvasSize.Y / 2) center.Y = target.Rect.Min.Y + Margin;
        var place = target.ToWorldPoint(new(center, 0));
        MoveTo(new(place.X, place.Y));
        framesLeft = 3;
    }

    /// <summary>Goes down or moves on, to a place in the canvases' space.</summary>
    public void MoveTo(Vector2 point)
    {
        (place, IsDown) = (CanvasSpace.ToScreen(point), true);
        Report();
    }

    /// <summary>Moves on and leaves the screen so soon that it counts as a flick.</summary>
    public void Flick(Vector2 point)
    {
        MoveTo(point);
        framesLeft = 1;
    }

    /// <summary>Ends what was begun.</summary>
    public void GoOn()
    {
        if (--framesLeft > 0) Report();
        else Lift();
    }

    public void Lift()
    {
        framesLeft = 0;
        if (!IsDown) return;
        IsDown = false;
        Report();
    }

    private void Report() => InputState.Report(new(PointerData.Mouse, place, IsDown));
}
