/*
 * Gives grid code a value for a cell, equal by both coordinates, with arithmetic and tables of
 * offsets to the cells around it. TileMap walks these tables to find neighbours, and turns places
 * into cells through the Vector2 constructor. Casts to and from vectors are explicit, since a
 * place loses its fraction on the way to a cell.
 */
namespace GameFramework;

/// <summary>A cell of a grid: its column and its row. In rooms row 0 lies along the door's edge.</summary>
public readonly record struct Point(int x, int y)
{
    public static readonly Point Zero = new(0, 0);
    public static readonly Point One = new(1, 1);
    public static readonly Point TopOffset = new(0, 1);
    public static readonly Point BottomOffset = new(0, -1);
    public static readonly Point LeftOffset = new(-1, 0);
    public static readonly Point RightOffset = new(1, 0);
    public static readonly Point TopRightOffset = new(1, 1);
    public static readonly Point TopLeftOffset = new(-1, 1);
    public static readonly Point BottomRightOffset = new(1, -1);
    public static readonly Point BottomLeftOffset = new(-1, -1);

    public static readonly Point[] NeighbourOffset4 = [BottomOffset, RightOffset, TopOffset, LeftOffset];
    /// <summary>
    /// The four sides come first, then the corners. Static fields are set in the order they are
    /// written, so this one must stay below NeighbourOffset4.
    /// </summary>
    public static readonly Point[] NeighbourOffset8 = [.. NeighbourOffset4, BottomRightOffset, TopRightOffset, TopLeftOffset, BottomLeftOffset];
    /// <summary>
    /// TileMap.GetNeighbours fills its array in this order, so slot 0 holds the cell itself.
    /// </summary>
    public static readonly Point[] NeighbourOffset9 = [Zero, .. NeighbourOffset8];

    /// <summary>
    /// Rounds down rather than towards zero, so -0.5 falls in cell -1 and not in cell 0.
    /// </summary>
    public Point(Vector2 place) : this((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y))
    {
    }

    public Point(Vector3 place) : this(new Vector2(place.X, place.Y))
    {
    }

    public Point Top => this + TopOffset;

    public Point Bottom => this + BottomOffset;

    public Point Left => this + LeftOffset;

    public Point Right => this + RightOffset;

    public Point TopLeft => this + TopLeftOffset;

    public Point TopRight => this + TopRightOffset;

    public Point BottomLeft => this + BottomLeftOffset;

    public Point BottomRight => this + BottomRightOffset;

    public Point[] Neighbour4 => [Left, Top, Right, Bottom];

    /// <summary>
    /// A new array on each call, in another order than NeighbourOffset9, so an index into one
    /// doesn't fit the other.
    /// </summary>
    public Point[] Neighbour9 => [this, Left, Top, Right, Bottom, TopLeft, TopRight, BottomRight, BottomLeft];

    /// <returns>Whether one of the two coordinates is next to the other's; the second doesn't count then.</returns>
    public bool CheckAdjacent(Point point) => Math.Abs(x - point.x) == 1 || Math.Abs(y - point.y) == 1;

    /// <summary>
    /// Different cells may share a hash, such as (1, 0) and (0, 100000); equality still compares
    /// both coordinates.
    /// </summary>
    public override int GetHashCode() => unchecked(x * 100000 + y);

    public override string ToString() => $"[{x},{y}]";

    public static Point operator +(Point a, Point b) => new(a.x + b.x, a.y + b.y);

    public static Point operator -(Point a, Point b) => new(a.x - b.x, a.y - b.y);

    public static Point operator *(Point a, int factor) => new(a.x * factor, a.y * factor);

    public static explicit operator Point(Vector2 place) => new(place);

    public static explicit operator Point(Vector3 place) => new(place);

    public static explicit operator Vector2(Point cell) => new(cell.x, cell.y);

    public static explicit operator Vector3(Point cell) => new(cell.x, cell.y, 0);
}
