using Raylib_cs;

namespace Zelk.Desktop.Devices;

/// <summary>Gives the window the program's picture, in all sizes that it has; the system takes the one that fits.</summary>
internal static unsafe class WindowIcon
{
    private const int HeadLength = 6;
    private const int EntryLength = 16;
    private const int CountAt = 4;
    private const int LengthAt = 8;
    private const int PlaceAt = 12;

    public static void Show()
    {
        // A Mac shows the program's there.
        if (OperatingSystem.IsMacOS()) return;
        using var stream = typeof(WindowIcon).Assembly.GetManifestResourceStream("Zelk.ico")!;
        var file = new byte[stream.Length];
        stream.ReadExactly(file);
        var pictures = new Image[BitConverter.ToInt16(file, CountAt)];
        for (var i = 0; i < pictures.Length; i++)
        {
            var entry = HeadLength + EntryLength * i;
            pictures[i] = Raylib.LoadImageFromMemory(".png", file.AsSpan(BitConverter.ToInt32(file, entry + PlaceAt), BitConverter.ToInt32(file, entry + LengthAt)).ToArray());
            Raylib.ImageFormat(ref pictures[i], PixelFormat.UncompressedR8G8B8A8);
        }
        fixed (Image* first = pictures)
            Raylib.SetWindowIcons(first, pictures.Length);
        foreach (var picture in pictures)
            Raylib.UnloadImage(picture);
    }
}
