using Zelk.Objects;

namespace Zelk.Layouts;

/// <summary>Chooses the size of its own object. Where a layout around the object does so, that one counts.</summary>
public abstract class Fitter : LayoutComponent
{
    internal abstract void Fit(RectTransform rect, bool isVertical);
}
