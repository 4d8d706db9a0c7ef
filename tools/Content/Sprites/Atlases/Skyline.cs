namespace Zelk.Content.Sprites;

/// <summary>Finds places for rectangles on a sheet, each as high up as it can go.</summary>
internal sealed class Skyline(int width, int gap)
{
    private readonly int[] floor = new int[width];

    public int Height => floor.Max();

    public (int X, int Y) Place(int itemWidth, int itemHeight)
    {
        var room = itemWidth + gap;
        var best = (X: 0, Y: int.MaxValue);
        for (var x = 0; x + room + gap <= floor.Length;)
        {
            var y = 0;
            var last = x;
            for (var i = x; i < x + room; i++)
                if (floor[i] >= y) (y, last) = (floor[i], i);
            if (y < best.Y) best = (x, y);
            // The highest column under the item bars all places that still stand on it, unless it carries the best.
            x = y > best.Y ? last + 1 : x + 1;
        }
        floor.AsSpan(best.X, room).Fill(best.Y + itemHeight + gap);
        return (best.X + gap, best.Y + gap);
    }
}
