using Raylib_cs;
using Zelk.Desktop.Devices;

namespace Zelk.Desktop.Drawing;

/// <summary>A decoded picture on its way into the graphics card's memory, which it reaches piece by piece.</summary>
internal sealed unsafe class PictureUpload(PictureFile.Decoded picture) : IDisposable
{
    private const int Flat = 0x0DE1, Colours = 0x1908, ColoursOfBytes = 0x8058, Bytes = 0x1401, Width = 0x1000;

    private static readonly delegate* unmanaged<int, uint*, void> makeName = (delegate* unmanaged<int, uint*, void>)GraphicsLibrary.Find("glGenTextures");

    private static readonly delegate* unmanaged<int, int, int, int, int, void> reserve =
        (delegate* unmanaged<int, int, int, int, int, void>)GraphicsLibrary.Find("glTexStorage2D");

    private static readonly delegate* unmanaged<int, int, int, int*, void> measure =
        (delegate* unmanaged<int, int, int, int*, void>)GraphicsLibrary.Find("glGetTexLevelParameteriv");

    private static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> send =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)GraphicsLibrary.Find("glTexSubImage2D");

    // Older cards can't be told all sizes at once. An answer has to be waited for, so only the first picture asks.
    private static bool? canReserve;

    private int copy, row, sent;

    /// <summary>The card's number for the picture.</summary>
    public uint Texture { get; } = Reserve(picture) is > 0 and var reserved ? reserved
        : Rlgl.LoadTexture(send == null ? picture.Pixels : null, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, picture.Copies);

    public bool IsDone => send == null || copy == picture.Copies;

    /// <param name="most">How many pixels to send now; a row at least.</param>
    /// <returns>How many were sent.</returns>
    public int Send(int most)
    {
        if (IsDone) return 0;
        var before = sent;
        Rlgl.EnableTexture(Texture);
        while (!IsDone && sent - before < most)
        {
            var (width, height) = (Math.Max(1, picture.Width >> copy), Math.Max(1, picture.Height >> copy));
            var rows = Math.Clamp((most - (sent - before)) / width, 1, height - row);
            send(Flat, copy, 0, row, width, rows, Colours, Bytes, (uint*)picture.Pixels + sent);
            sent += width * rows;
            row += rows;
            if (row == height) (copy, row) = (copy + 1, 0);
        }
        Rlgl.DisableTexture();
        return sent - before;
    }

    public void Dispose() => picture.Dispose();

    // Told all sizes at once, a card takes half the memory of one that hears of them one by one.
    private static uint Reserve(PictureFile.Decoded picture)
    {
        if (makeName == null || reserve == null || measure == null || send == null || canReserve == false) return 0;
        uint texture;
        makeName(1, &texture);
        Rlgl.EnableTexture(texture);
        reserve(Flat, picture.Copies, ColoursOfBytes, picture.Width, picture.Height);
        canReserve ??= HasWidth(picture.Width);
        Rlgl.DisableTexture();
        if (canReserve == true) return texture;
        Rlgl.UnloadTexture(texture);
        return 0;
    }

    private static bool HasWidth(int wanted)
    {
        var width = 0;
        measure(Flat, 0, Width, &width);
        return width == wanted;
    }
}
