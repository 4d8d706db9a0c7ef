namespace Zelk.Layouts;

/// <summary>A component that knows how large its object should be. Values below 0 leave the answer to others.</summary>
public interface ILayoutSized
{
    /// <summary>Of several components, the highest priority that has an answer counts.</summary>
    int LayoutPriority => 0;

    /// <param name="isVertical">False for the width, true for the height, which may depend on the present width.</param>
    LayoutSize GetLayoutSize(bool isVertical);
}

/// <param name="Min">Never less, if it can be helped.</param>
/// <param name="Preferred">When there is room enough.</param>
/// <param name="Flexible">The share of what room is left over.</param>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible = -1)
{
    public static readonly LayoutSize None = new(-1, -1);

    public static LayoutSize Fixed(float size) => new(size, size);
}
