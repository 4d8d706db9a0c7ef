namespace GameFramework;

/// <summary>In which order the cells around the hero are visited: from the middle outwards.</summary>
public static class ChunkUtils
{
    private static readonly Dictionary<int, List<(int X, int Y)>> Known = [];

    /// <summary>The offsets of all cells that can be nearer than the distance.</summary>
    public static List<(int X, int Y)> GetDirections(float minDistance, float chunkXSize, float chunkYSize)
    {
        var side = 2 * (int)MathF.Ceiling(minDistance / Math.Min(chunkXSize, chunkYSize)) + 1;
        if (!Known.TryGetValue(side, out var offsets)) Known[side] = offsets = TraverseSpiral(side, side);
        return offsets;
    }

    /// <summary>Walks inwards along a spiral and gives the way back.</summary>
    public static List<(int X, int Y)> TraverseSpiral(int width, int height)
    {
        var cells = new List<(int X, int Y)>(width * height);
        var (x, y) = (-(width / 2), -(height / 2));
        var (stepX, stepY) = (1, 0);
        cells.Add((x, y));
        for (var leg = 0; cells.Count < width * height; leg++)
        {
            var turn = leg / 2;
            var steps = leg % 2 == 0 ? width - Math.Max(1, turn) : height - 1 - turn;
            for (var i = 0; i < steps; i++)
                cells.Add((x += stepX, y += stepY));
            (stepX, stepY) = (-stepY, stepX);
        }
        cells.Reverse();
        return cells;
    }
}
