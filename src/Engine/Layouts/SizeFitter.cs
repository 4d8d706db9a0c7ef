using Zelk.Objects;

namespace Zelk.Layouts;

public enum Fit { None, Min, Preferred }

/// <summary>Makes its object as large as its content wants to be.</summary>
public sealed class SizeFitter : Component
{
    [Authored] public Fit Width { get; set { field = value; Mark(); } }

    [Authored] public Fit Height { get; set { field = value; Mark(); } }

    protected override void OnEnabled()
    {
        if (Transform is RectTransform rect) rect.Fitter = this;
        Mark();
    }

    protected override void OnDisabled()
    {
        if (Transform is RectTransform rect) rect.Fitter = null;
    }

    internal void Apply(RectTransform rect, bool isVertical)
    {
        var fit = isVertical ? Height : Width;
        if (fit == Fit.None) return;
        var wanted = LayoutSolver.SizeOf(rect, isVertical);
        var size = fit == Fit.Min ? wanted.Min : Math.Max(wanted.Min, wanted.Preferred);
        if (size < 0) return;
        if (isVertical) rect.Height = size;
        else rect.Width = size;
    }

    private void Mark() => LayoutSolver.Mark(SceneObject?.Transform as RectTransform);
}
