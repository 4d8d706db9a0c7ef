using System.Numerics;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Canvases;

/// <summary>Shows what is below it only inside its own rectangle, as scroll areas do.</summary>
public sealed class ClipArea : Component
{
    /// <summary>How far inside the left, upper, right and lower edge the content fades out, in canvas units.</summary>
    public Vector4 Fade
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Canvas.MarkStale(Transform);
        }
    }

    /// <summary>In canvas units.</summary>
    internal Rect Window => CanvasSpace.BoundsOf((RectTransform)Transform);

    protected override void OnEnabled() => Canvas.MarkStale(Transform);

    protected override void OnDisabled() => Canvas.MarkStale(Transform);
}
