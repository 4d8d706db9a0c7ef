using Zelk.Layouts;

namespace GameFramework;

/// <summary>
/// Where the rows of a list lie. All four directions are the same here: a row has a start and a length, counted from the edge where the
/// list begins. Only the places handed out are turned into the direction.
/// </summary>
internal sealed class ListGeometry
{
    private Vector2[] sizes = [];
    private float[] starts = [];
    private Vector2[] places = [];
    private ListDirection direction;
    private int perLine = 1;

    public ListDirection Direction
    {
        get => direction;
        set
        {
            direction = value;
            IsHorizontal = value is ListDirection.LeftToRight or ListDirection.RightToLeft;
            // Canvases count right and up: two directions count backwards.
            Sign = value is ListDirection.LeftToRight or ListDirection.BottomToTop ? 1 : -1;
        }
    }

    public bool IsHorizontal { get; private set; }

    public int Sign { get; private set; } = 1;

    public int Count { get; private set; }

    /// <summary>Rows that lie side by side across the way; they all have the template's size then.</summary>
    public int PerLine { get => perLine; set => perLine = Math.Max(1, value); }

    public Vector2 Spacing { get; set; }

    public Padding Padding { get; set; }

    public Vector2 Pivot { get; set; }

    public Vector2 ItemSize { get; set; }

    public Vector2 ViewSize { get; set; }

    /// <summary>Puts content that fits into the middle.</summary>
    public bool IsCentered { get; set; }

    /// <summary>Single rows lie by their pivot from the margin, instead of in the middle across the way.</summary>
    public bool IsPlacedByPivot { get; set; }

    /// <summary>The corner of the content that rows and the content itself hang on.</summary>
    public Vector2 Corner => direction switch
    {
        ListDirection.RightToLeft => new(1, 1),
        ListDirection.BottomToTop => new(0, 0),
        _ => new(0, 1),
    };

    public Vector2 ContentSize { get; private set; }

    public float ViewLength => Along(ViewSize);

    /// <summary>How far the content can be scrolled.</summary>
    public float ScrollRoom => Math.Max(0, Along(ContentSize) - ViewLength);

    public float Along(Vector2 of) => IsHorizontal ? of.X : of.Y;

    public Vector2 SizeOf(int index) => sizes[index];

    public void SetSize(int index, Vector2 size) => sizes[index] = size;

    /// <summary>Where the row's pivot lies from <see cref="Corner"/>.</summary>
    public Vector2 PlaceOf(int index) => places[index];

    public float StartOf(int index) => starts[index];

    public float LengthOf(int index) => Along(sizes[index]);

    /// <summary>The pivot's share of a row's length, from the side where the list begins.</summary>
    public float PivotShare => Sign > 0 ? Along(Pivot) : 1 - Along(Pivot);

    public void SetCount(int count)
    {
        Count = count;
        if (sizes.Length >= count) return;
        var room = Math.Max(count, sizes.Length * 2);
        (sizes, starts, places) = (new Vector2[room], new float[room], new Vector2[room]);
    }

    /// <summary>Places all rows by their sizes.</summary>
    public void Arrange()
    {
        ContentSize = MeasureContent();
        var room = ViewSize - ContentSize;
        var free = IsCentered && room is { X: >= 0, Y: >= 0 } ? new Vector2((int)(room.X / 2), (int)(room.Y / 2)) : Vector2.Zero;
        var start = free + direction switch
        {
            ListDirection.RightToLeft => new Vector2(Padding.Right, Padding.Top),
            ListDirection.BottomToTop => new(Padding.Left, Padding.Bottom),
            _ => new(Padding.Left, Padding.Top),
        };
        var at = Along(start);
        for (var i = 0; i < Count; i++)
        {
            var size = sizes[i];
            starts[i] = at;
            if ((i + 1) % perLine == 0) at += Along(size) + Along(Spacing);
            var along = Sign * (starts[i] + PivotShare * Along(size));
            places[i] = IsHorizontal ? new(along, -Across(i, start.Y, size.Y, 1 - Pivot.Y)) : new(Across(i, start.X, size.X, Pivot.X), along);
        }
    }

    /// <summary>The first and last row that can be seen when the content is scrolled that far.</summary>
    public (int First, int Last) FindSeen(float scrolled)
    {
        // Starts and ends only grow, line by line.
        var (first, after) = (0, Count);
        while (first < after)
        {
            var middle = (first + after) / 2;
            if (starts[middle] + LengthOf(middle) >= scrolled) after = middle;
            else first = middle + 1;
        }
        if (first == Count) first = 0;
        var (last, end) = (first, Count);
        while (last < end)
        {
            var middle = (last + end) / 2;
            if (starts[middle] <= scrolled + ViewLength) last = middle + 1;
            else end = middle;
        }
        return (first, Math.Max(0, last - 1));
    }

    // Where the pivot lies across the way, from the left or upper edge.
    private float Across(int index, float start, float size, float pivot)
    {
        if (perLine > 1) return start + index % perLine * (size + (IsHorizontal ? Spacing.Y : Spacing.X)) + pivot * size;
        if (IsPlacedByPivot) return start + pivot * size;
        // The middle of the view needs no further centring.
        return (IsHorizontal ? Padding.Top + ViewSize.Y / 2 : Padding.Left + ViewSize.X / 2);
    }

    private Vector2 MeasureContent()
    {
        var margins = new Vector2(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom);
        if (perLine > 1)
        {
            var (lines, across) = ((Count + perLine - 1) / perLine, Math.Min(perLine, Count));
            var cells = IsHorizontal ? new Vector2(lines, across) : new Vector2(across, lines);
            return cells * (ItemSize + Spacing) - Spacing + margins;
        }
        var (length, widest) = (-Along(Spacing), 0f);
        for (var i = 0; i < Count; i++)
        {
            length += Along(sizes[i]) + Along(Spacing);
            widest = Math.Max(widest, IsHorizontal ? sizes[i].Y + margins.Y : sizes[i].X + margins.X);
        }
        length += Along(margins);
        return IsHorizontal ? new(length, widest) : new(widest, length);
    }
}
