namespace GameFramework;

/// <summary>Where cells lie, and which cell a place is in.</summary>
public sealed partial class TileMap
{
    /// <param name="x">May lie between two cells.</param>
    /// <param name="y">May lie between two cells.</param>
    /// <param name="isCentre">The cell's centre; otherwise its origin, which is a corner in all layouts but the hexagonal one.</param>
    public Vector3 Coordinate2LocalPosition(float x, float y, bool isCentre)
    {
        var place = OnPlane(PlaceOf(x, y));
        return isCentre ? place + GetGridCenterOffset() : place;
    }

    public Vector3 Coordinate2LocalPosition(Point cell, bool isCentre) => Coordinate2LocalPosition(cell.x, cell.y, isCentre);

    public Vector3 Coordinate2WorldPosition(float x, float y, bool isCentre) => Transform.ToWorldPoint(Coordinate2LocalPosition(x, y, isCentre));

    public Vector3 Coordinate2WorldPosition(Point cell, bool isCentre) => Coordinate2WorldPosition(cell.x, cell.y, isCentre);

    /// <returns>The way from a cell's origin to its centre.</returns>
    public Vector3 GetGridCenterOffset() => OnPlane(MapLayout switch
    {
        Layout.CartesianCoordinate => new(GridSize / 2),
        Layout.IsometricDiamond or Layout.IsometricStaggered => new(0, IsoHalfHeight),
        Layout.IsometricDiamondFreestyle => new Vector2(IsoWidth * cosX - IsoHeight * sinY, IsoHeight * cosY + IsoWidth * sinX) / 2,
        _ => Vector2.Zero,
    });

    /// <returns>The place in cells; whole numbers in the staggered and the hexagonal layout.</returns>
    public Vector2 World2CoordinateFloat(Vector3 position)
    {
        var local = Transform.ToLocalPoint(position);
        var (a, b) = (local.X, Is2DMode ? local.Y : local.Z);
        switch (MapLayout)
        {
            case Layout.CartesianCoordinate:
                return new Vector2(a, b) / GridSize;
            case Layout.IsometricDiamond:
                return new(a / IsoWidth + b / IsoHeight, b / IsoHeight - a / IsoWidth);
            case Layout.IsometricDiamondFreestyle:
                var area = sinY * sinX + cosY * cosX;
                return new((b * sinY + a * cosY) / area / IsoWidth, (b * cosX - a * sinX) / area / IsoHeight);
            case Layout.IsometricStaggered:
                return (Vector2)StaggeredCellAt(a, b);
            case Layout.Hexagonal:
                return (Vector2)HexagonAt(a, b);
            default:
                return Vector2.Zero;
        }
    }

    public Point WorldPosition2Coordinate(Vector3 position) => new(World2CoordinateFloat(position));

    private Vector2 PlaceOf(float x, float y) => MapLayout switch
    {
        Layout.CartesianCoordinate => new Vector2(x, y) * GridSize,
        Layout.IsometricDiamond => new(IsoHalfWidth * x - IsoHalfWidth * y, IsoHalfHeight * x + IsoHalfHeight * y),
        Layout.IsometricDiamondFreestyle => new(IsoWidth * x * cosX - IsoHeight * y * sinY, IsoHeight * y * cosY + IsoWidth * x * sinX),
        Layout.IsometricStaggered => new(MathF.Abs(y % 2) * IsoHalfWidth + IsoWidth * x, IsoHalfHeight * y),
        Layout.Hexagonal when Orientation == HexOrientation.PointySideUp => new(2 * InnerRadius * x + y % 2 * InnerRadius, 1.5f * OuterRadius * y),
        Layout.Hexagonal => new(1.5f * OuterRadius * x, 2 * InnerRadius * y + x % 2 * InnerRadius),
        _ => Vector2.Zero,
    };

    private Vector3 OnPlane(Vector2 place) => Is2DMode ? new(place, 0) : new(place.X, 0, place.Y);

    // The half-cell grid tells two cells; on which side of their common edge the place lies tells which of them.
    private Point StaggeredCellAt(float a, float b)
    {
        var (i, j) = ((int)MathF.Floor(a / IsoHalfWidth), (int)MathF.Floor(b / IsoHalfHeight));
        var (isOddColumn, isOddRow) = ((i & 1) != 0, (j & 1) != 0);
        var upper = new Point((isOddColumn ? isOddRow ? i - 1 : i + 1 : i) / 2, j);
        var lower = new Point((isOddColumn && isOddRow ? i + 1 : i) / 2, j - 1);
        var way = new Vector2(a, b) - PlaceOf(upper.x, upper.y);
        var (slope, edge) = (MathF.Abs(way.Y / way.X), IsoHeight / IsoWidth);
        return slope > edge ? upper : slope < edge || isOddColumn || isOddRow ? lower : upper;
    }

    // Rounds on three axes whose sum is 0, and mends the one that was rounded most.
    private Point HexagonAt(float a, float b)
    {
        var isPointy = Orientation == HexOrientation.PointySideUp;
        var (across, along) = isPointy ? (a / (2 * InnerRadius), b / (3 * OuterRadius)) : (-b / (2 * InnerRadius), a / (3 * OuterRadius));
        var (s0, s1) = (across - along, -across - along);
        var s2 = -s0 - s1;
        var (m0, m1, m2) = ((int)MathF.Round(s0), (int)MathF.Round(s1), (int)MathF.Round(s2));
        if (m0 + m1 + m2 != 0)
        {
            var (e0, e1, e2) = (MathF.Abs(s0 - m0), MathF.Abs(s1 - m1), MathF.Abs(s2 - m2));
            if (e0 > e1 && e0 > e2) m0 = -m1 - m2;
            else if (e2 > e1) m2 = -m0 - m1;
            else if (e1 > e2) m1 = -m0 - m2;
        }
        return isPointy ? new(m0 + m2 / 2, m2) : new(m2, m1 + m2 / 2);
    }
}
