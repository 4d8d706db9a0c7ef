namespace GameFramework;

/// <summary>How the cells of a <see cref="TileMap"/> lie.</summary>
public enum Layout
{
    CartesianCoordinate = 0,
    IsometricDiamond = 1,
    IsometricDiamondFreestyle = 2,
    IsometricStaggered = 3,
    Hexagonal = 4,
}

public enum HexOrientation
{
    PointySideUp = 0,
    FlatSideUp = 1,
}
