namespace GameFramework;

/// <summary>A cell of the room's grid: x from the left, y from the door's side.</summary>
public readonly record struct Point(int x, int y)
{
    /// <summary>Bottom, right, top, left, then the corners.</summary>
    public static readonly Point[] Neighbours = [new(0, -1), new(1, 0), new(0, 1), new(-1, 0), new(1, -1), new(1, 1), new(-1, 1), new(-1, -1)];
}
