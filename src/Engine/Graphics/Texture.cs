using Zelk.Objects;

namespace Zelk.Graphics;

/// <summary>A picture that can be drawn. The engine knows its size; the window turns its content into something the screen can show.</summary>
public class Texture(string name, int width, int height) : ILiving
{
    public string Name { get; } = name;

    public int Width { get; protected set; } = width;

    public int Height { get; protected set; } = height;

    /// <summary>The content as an encoded picture file, read when the texture is first drawn; null for textures drawn by code.</summary>
    public Func<byte[]>? File { get; init; }

    /// <summary>Told of each picture file as soon as something names it, so that the window can get it ready.</summary>
    public static Action<Texture>? Named { get; set; }

    /// <summary>The content as rows from the top, four bytes a pixel (red, green and blue, multiplied by the opacity, and the opacity); null for textures from a file.</summary>
    public byte[]? Pixels { get; init; }

    /// <summary>Repeats outside 0 to 1 instead of stretching its border.</summary>
    public bool Repeats { get; init; }

    /// <summary>Grows when <see cref="Pixels"/> changed and must be sent to the screen again.</summary>
    public int Version { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>What the window keeps for this texture; it goes with the texture.</summary>
    public IDisposable? Handle { get; set; }

    /// <summary>One white pixel, for everything drawn in a plain colour.</summary>
    public static Texture White { get; } = new("White", 1, 1) { Pixels = [255, 255, 255, 255] };

    /// <summary>The rows that changed since the window last asked; all of them at first.</summary>
    private (int First, int End) changedRows = (0, int.MaxValue);

    public void MarkChanged(int firstRow = 0, int rowCount = int.MaxValue)
    {
        Version++;
        var end = rowCount > Height - firstRow ? Height : firstRow + rowCount;
        changedRows = changedRows.First >= changedRows.End ? (firstRow, end) : (Math.Min(changedRows.First, firstRow), Math.Max(changedRows.End, end));
    }

    /// <summary>For the window: what it must send anew, once.</summary>
    public (int First, int Count) TakeChangedRows()
    {
        var (first, end) = changedRows;
        changedRows = default;
        return (first, Math.Max(0, Math.Min(end, Height) - first));
    }

    /// <summary>Frees at once what the window keeps; textures nobody refers to are freed in time without it.</summary>
    public void Destroy()
    {
        IsDestroyed = true;
        Handle?.Dispose();
        Handle = null;
    }
}
