/*
 * Gives its object the length its components want, separately for each axis; LayoutSolver.Fit
 * calls it unless the group around sizes that axis.
 */
using Zelk.Objects;

namespace Zelk.Layouts;

public enum Fit { None, Min, Preferred }

/// <summary>Makes its object as large as its content wants to be.</summary>
public sealed class SizeFitter : Fitter
{
    [Authored] public Fit Width { get; set => Set(ref field, value); }

    [Authored] public Fit Height { get; set => Set(ref field, value); }

    internal override void Fit(RectTransform rect, bool isVertical)
    {
        var fit = isVertical ? Height : Width;
        if (fit == Layouts.Fit.None) return;
        var wanted = LayoutSolver.SizeOf(rect, isVertical);
        var length = fit == Layouts.Fit.Min ? wanted.Min : Math.Max(wanted.Min, wanted.Preferred);
        // A negative length means that nothing on the object had an answer, so it keeps its size.
        if (length >= 0) rect.Fit(isVertical, length);
    }
}
