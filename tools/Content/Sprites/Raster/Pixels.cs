namespace Zelk.Content.Sprites;

/// <summary>A finished picture: rows from the top, four bytes a pixel, colour not multiplied by opacity.</summary>
internal sealed class Pixels(int width, int height)
{
    public int Width { get; } = width;

    public int Height { get; } = height;

    public byte[] Bytes { get; } = new byte[width * height * 4];

    public void Set(int x, int y, byte red, byte green, byte blue, byte alpha)
    {
        var at = (y * Width + x) * 4;
        Bytes[at] = red;
        Bytes[at + 1] = green;
        Bytes[at + 2] = blue;
        Bytes[at + 3] = alpha;
    }

    /// <summary>Copies another picture in, its border pixels repeated once around it so that neighbours never show through.</summary>
    public void Place(Pixels other, int left, int top)
    {
        for (var y = -1; y <= other.Height; y++)
        for (var x = -1; x <= other.Width; x++)
        {
            var toX = left + x;
            var toY = top + y;
            if (toX < 0 || toY < 0 || toX >= Width || toY >= Height) continue;
            var from = (Math.Clamp(y, 0, other.Height - 1) * other.Width + Math.Clamp(x, 0, other.Width - 1)) * 4;
            other.Bytes.AsSpan(from, 4).CopyTo(Bytes.AsSpan((toY * Width + toX) * 4, 4));
        }
    }

    /// <summary>
    /// Gives clear pixels next to visible ones their colour. The screen mixes neighbours when it scales a picture,
    /// and black ones would leave a dark seam.
    /// </summary>
    public void SpreadColours(int steps)
    {
        for (var step = 0; step < steps; step++)
        {
            var known = (byte[])Bytes.Clone();
            for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
            {
                var at = (y * Width + x) * 4;
                if (HasColour(known, at)) continue;
                int red = 0, green = 0, blue = 0, count = 0;
                for (var nextY = Math.Max(0, y - 1); nextY <= Math.Min(Height - 1, y + 1); nextY++)
                for (var nextX = Math.Max(0, x - 1); nextX <= Math.Min(Width - 1, x + 1); nextX++)
                {
                    var next = (nextY * Width + nextX) * 4;
                    if (!HasColour(known, next)) continue;
                    red += known[next];
                    green += known[next + 1];
                    blue += known[next + 2];
                    count++;
                }
                if (count > 0)
                    Set(x, y, (byte)(red / count), (byte)(green / count), (byte)(blue / count), 0);
            }
        }
    }

    private static bool HasColour(byte[] bytes, int at) => (bytes[at] | bytes[at + 1] | bytes[at + 2] | bytes[at + 3]) != 0;
}
