/*
 * Answers without looking at its arguments: each cell counts as in bounds, and both conversions
 * give the zero value.
 */
namespace GameFramework;


/// <summary>Lays the room's grid over the ground.</summary>
public sealed class TileMap : Component
{
    public float gridSize { get; private set; } = 1;

    public bool IsInBounds(int x, int y) => true;

    public Vector3 Coordinate2WorldPosition(Point cell, bool isCentre) => default;

    public Point WorldPosition2Coordinate(Vector3 position) => default;
}
