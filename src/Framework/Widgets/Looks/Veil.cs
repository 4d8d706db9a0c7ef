using Zelk.Canvases;

namespace GameFramework;

/// <summary>
/// Has the graphic on its object darken what lies behind a popup, also in a pause. Where popups lie on each other, the veil of the
/// frontmost takes the place of the others: the screen never gets darker than the darkest of them.
/// </summary>
public sealed class Veil : Component
{
    private const float Seconds = 0.15f;

    private float ownAlpha;
    private float shownSince;

    private Graphic Graphic => field ??= GetComponent<Graphic>()!;

    private float Progress => Math.Min(1, (Clock.UnscaledTime - shownSince) / Seconds);

    protected override void OnCreated() => ownAlpha = Graphic.Alpha;

    protected override void OnEnabled()
    {
        shownSince = Clock.UnscaledTime;
        Graphic.Alpha = 0;
    }

    protected override void OnDisabled() => Graphic.Alpha = ownAlpha;

    // One of them sees to all.
    protected override void OnLateUpdate()
    {
        var veils = All<Veil>.Running;
        if (veils[0] != this) return;
        Veil? front = null, next = null;
        var (darkest, progress) = (0f, 0f);
        for (var i = 0; i < veils.Count; i++)
        {
            var veil = veils[i];
            (darkest, progress) = (Math.Max(darkest, veil.ownAlpha), Math.Max(progress, veil.Progress));
            if (front == null || veil.IsBefore(front)) (front, next) = (veil, front);
            else if (next == null || veil.IsBefore(next)) next = veil;
        }
        for (var i = 0; i < veils.Count; i++)
            if (veils[i] != front && veils[i] != next)
                veils[i].Graphic.Alpha = 0;
        var alpha = front!.Graphic.Alpha = darkest * front.Progress;
        // While the new one comes, the two together are as dark as the old one was.
        if (next != null) next.Graphic.Alpha = alpha < 1 ? Math.Max(0, 1 - (1 - darkest * progress) / (1 - alpha)) : 0;
    }

    private bool IsBefore(Veil other)
    {
        var (own, others) = (Order, other.Order);
        return own != others ? own > others : shownSince >= other.shownSince;
    }

    private int Order
    {
        get
        {
            var canvas = Canvas.Of(Transform);
            while (canvas is { OverrideSorting: false, Outer: { } outer }) canvas = outer;
            return canvas?.SortingOrder ?? 0;
        }
    }
}
