using Raylib_cs;
using Zelk.Desktop.Devices;

namespace Zelk.Desktop.Drawing;

/// <summary>A decoded picture on its way into the graphics card's memory, which it reaches piece by piece.</summary>
internal sealed unsafe class PictureUpload(PictureFile.Decoded picture) : IDisposable
{
    private const int Flat = 0x0DE1, Colours = 0x1908, Bytes = 0x1401;

    private static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> send =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)GraphicsLibrary.Find("glTexSubImage2D");

    private int copy, row, sent;

    /// <summary>The card's number for the picture.</summary>
    public uint Texture { get; } = Rlgl.LoadTexture(send == null ? picture.Pixels : null, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, picture.Copies);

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
}
