using Zelk.Canvases;

namespace GameFramework;

/// <summary>
/// Has the graphic on its object darken what lies behind a popup, also in a pause. Where popups lie on each other, the two frontmost
/// share one veil: the screen never gets darker than the darkest of them.
/// </summary>
public sealed class Veil : Component
{
    private const float Seconds = 0.15f;

    private float ownAlpha;
    private float shownSince;

    /// <summary>
    /// How dark it gets before another popup. Half is enough to set the two apart, and the rest sets that one apart from the screen; what
    /// has no window of its own to stand on takes more.
    /// </summary>
    [Authored] public float MostBeforeAnother { get; set; } = 0.5f;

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
        var alpha = Math.Min(darkest, next == null ? 1 : front!.MostBeforeAnother) * front!.Progress;
        front.Graphic.Alpha = alpha;
        // The two together are as dark as one, also while the new one comes.
        if (next != null) next.Graphic.Alpha = Math.Max(0, 1 - (1 - darkest * progress) / (1 - alpha));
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
