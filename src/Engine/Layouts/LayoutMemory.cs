namespace Zelk.Layouts;

/// <summary>What the solver found out about a rectangle; forgotten as soon as something about it changes.</summary>
internal struct LayoutMemory
{
    public LayoutSize? WantedWidth;
    public LayoutSize? WantedHeight;

    /// <summary>The width that the wanted height belongs to.</summary>
    public float WidthOfHeight;

    /// <summary>The width its children were placed for.</summary>
    public float? PlacedWidth;

    public float? PlacedHeight;
}
