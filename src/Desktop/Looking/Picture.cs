/*
 * Turns a render target into a PNG on disk: Read copies its pixels out of the framebuffer, Encode
 * has raylib compress them in memory, and Save writes the bytes. Read and Encode copy raylib's
 * buffer into a managed array before freeing it, so nothing they return points to native memory.
 */
using Raylib_cs;
using Zelk.Desktop.Drawing;
using Zelk.Graphics;

namespace Zelk.Desktop.Looking;

/// <summary>What the player would see, as a file.</summary>
internal static unsafe class Picture
{
    /// <exception cref="LookException">The file can't be written.</exception>
    public static void Save(RenderTexture screen, string file)
    {
        var content = Encode(Read(screen), screen.Width, screen.Height);
        try
        {
            // The full path gives even a bare name such as a.png a folder, where GetDirectoryName
            // alone would return an empty string.
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
            File.WriteAllBytes(file, content);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new LookException($"The picture can't be written. {exception.Message}");
        }
    }

    /// <returns>Rows from the top, four bytes a pixel, red lowest.</returns>
    internal static uint[] Read(RenderTexture screen)
    {
        // ReadScreenPixels takes what is bound, so the target stays bound until it returns.
        Rlgl.EnableFramebuffer(RenderTargets.Of(screen).Framebuffer);
        var data = Rlgl.ReadScreenPixels(screen.Width, screen.Height);
        Rlgl.DisableFramebuffer();
        var pixels = new ReadOnlySpan<uint>(data, screen.Width * screen.Height).ToArray();
        Raylib.MemFree(data);
        return pixels;
    }

    /// <returns>A PNG file.</returns>
    internal static byte[] Encode(uint[] pixels, int width, int height)
    {
        // Pinned, as raylib reads the array through a bare pointer.
        fixed (uint* data = pixels)
        {
            var image = new Image { Data = data, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
            var size = 0;
            using var kind = ".png".ToAnsiBuffer();
            var encoded = Raylib.ExportImageToMemory(image, kind.AsPointer(), &size);
            var file = new ReadOnlySpan<byte>(encoded, size).ToArray();
            Raylib.MemFree(encoded);
            return file;
        }
    }
}
