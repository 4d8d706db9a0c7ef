/*
 * Computes the grid's size and places its children, one axis at a time. Without a fixed Columns
 * the column count comes from the object's current width, so that width must be settled before the
 * height is asked for or arranged. Both steps count rows alike and measure cells and gaps with
 * Length.
 */
using System.Numerics;
using Zelk.Objects;

namespace Zelk.Layouts;

/// <summary>Places children in cells of one size, row by row from the top.</summary>
public sealed class GridLayout : LayoutGroup
{
    [Authored] public Vector2 CellSize { get; set => Set(ref field, value); } = new(100);

    [Authored] public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>Cells in a row; 0 takes as many as fit.</summary>
    [Authored] public int Columns { get; set => Set(ref field, value); }

    public override LayoutSize GetLayoutSize(bool isVertical)
    {
        var count = TakeChildren().Count;
        if (isVertical)
        {
            // Rounds up: 7 children in 3 columns give (7 + 2) / 3 = 3 rows.
            var rows = (count + ColumnCount - 1) / ColumnCount;
            return LayoutSize.Fixed(Padding.Of(true) + Length(rows, CellSize.Y, Spacing.Y));
        }
        // With free columns, the least width is one cell and the other value has all children in
        // one row.
        var least = Columns > 0 ? Math.Min(Columns, count) : Math.Min(1, count);
        return new(Padding.Of(false) + Length(least, CellSize.X, Spacing.X),
            Padding.Of(false) + Length(Columns > 0 ? least : count, CellSize.X, Spacing.X));
    }

    internal override void Arrange(bool isVertical)
    {
        var children = TakeChildren();
        var columns = ColumnCount;
        var own = (RectTransform)Transform;
        var rows = (children.Count + columns - 1) / columns;
        for (var i = 0; i < children.Count; i++)
        {
            if (isVertical)
            {
                var free = own.Height - Padding.Of(true) - Length(rows, CellSize.Y, Spacing.Y);
                // The division comes first and drops the remainder: with 3 columns, i = 5 lies in
                // row 1.
                children[i].Place(true, Padding.Top + free * Align.Y + i / columns * (CellSize.Y + Spacing.Y), CellSize.Y);
            }
            else
            {
                // A last row that is not full is aligned by itself.
                var inRow = Math.Min(columns, children.Count - i / columns * columns);
                var free = own.Width - Padding.Of(false) - Length(inRow, CellSize.X, Spacing.X);
                children[i].Place(false, Padding.Left + free * Align.X + i % columns * (CellSize.X + Spacing.X), CellSize.X);
            }
        }
    }

    internal override bool Sizes(bool isVertical) => true;

    /// <summary>
    /// A row has one gap fewer than cells, so one is added before dividing: width 320, cells 100
    /// and spacing 10 without padding give 330.01 / 110, so 3.
    /// </summary>
    private int ColumnCount => Columns > 0
        ? Columns
        : Math.Max(1, (int)((((RectTransform)Transform).Width - Padding.Of(false) + Spacing.X + 0.01f) / Math.Max(1, CellSize.X + Spacing.X)));

    /// <summary>
    /// Zero cells take 0, not minus one spacing.
    /// </summary>
    private static float Length(int count, float size, float spacing) => count == 0 ? 0 : count * (size + spacing) - spacing;
}
