using System.Numerics;
using Zelk.Canvases;
using Zelk.Objects;

namespace Zelk.Layouts;

/// <summary>What gives way. All but the height are for objects that no layout places.</summary>
public enum AspectFit
{
    /// <summary>The height follows the width.</summary>
    Height,

    /// <summary>The width follows the height.</summary>
    Width,

    /// <summary>As large as the parent has room.</summary>
    Inside,

    /// <summary>Just large enough to cover the parent; the pivot's side stays in view.</summary>
    Cover,
}

/// <summary>Keeps the proportions of its object.</summary>
public sealed class AspectFitter : Fitter
{
    [Authored] public AspectFit Mode { get; set => Set(ref field, value); }

    /// <summary>Width by height; 0 takes the picture's own.</summary>
    [Authored] public float Ratio { get; set => Set(ref field, value); }

    internal override void Fit(RectTransform rect, bool isVertical)
    {
        var ratio = Ratio > 0 ? Ratio : RatioOf(rect.SceneObject.GetComponent<Graphic>()?.NativeSize ?? default);
        if (ratio <= 0) return;
        if (Mode == AspectFit.Height)
        {
            if (isVertical) rect.Fit(true, rect.Width / ratio);
            return;
        }
        if (LayoutGroup.Around(rect) != null) return;
        if (Mode == AspectFit.Width)
        {
            if (!isVertical) rect.Fit(false, rect.Height * ratio);
        }
        else if (rect.Parent is RectTransform parent)
        {
            // Stretched, it notices when the parent changes.
            rect.Hang(Vector2.Zero, Vector2.One);
            var (room, other) = (parent.Width, parent.Height * ratio);
            var width = Mode == AspectFit.Cover ? Math.Max(room, other) : Math.Min(room, other);
            rect.Fit(isVertical, isVertical ? width / ratio : width);
        }
    }

    private static float RatioOf(Vector2 size) => size.Y > 0 ? size.X / size.Y : 0;
}
