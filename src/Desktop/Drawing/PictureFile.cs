using System.Runtime.InteropServices;
using Raylib_cs;

namespace Zelk.Desktop.Drawing;

/// <summary>A picture file that is decoded on another thread from the moment something names it, mostly before it is drawn.</summary>
internal sealed unsafe class PictureFile : IDisposable
{
    private Task<Decoded?>? decoding;

    private PictureFile(Graphics.Texture texture)
    {
        var file = texture.File!();
        decoding = Task.Run(() => Decode(file));
    }

    /// <summary>Pixels of four bytes each, multiplied by their opacity; then the smaller copies, each half as large as the one before.</summary>
    public sealed class Decoded(int width, int height, int copies, int size) : IDisposable
    {
        // Not the game's own memory, which would keep dozens of megabytes long after they were sent.
        private void* pixels = NativeMemory.Alloc((nuint)size, sizeof(uint));

        ~Decoded() => Free();

        public int Width => width;

        public int Height => height;

        public int Copies => copies;

        public void* Pixels => pixels;

        public Span<uint> All => new(pixels, size);

        public void Dispose()
        {
            Free();
            GC.SuppressFinalize(this);
        }

        private void Free()
        {
            NativeMemory.Free(pixels);
            pixels = null;
        }
    }

    public bool IsReady => decoding is { IsCompleted: true };

    public static void Prepare(Graphics.Texture texture) => texture.Handle ??= new PictureFile(texture);

    /// <returns>What the caller disposes of; null when the file can't be read.</returns>
    public static Decoded? Take(Graphics.Texture texture) =>
        texture.Handle is PictureFile file && Interlocked.Exchange(ref file.decoding, null) is { } task ? task.GetAwaiter().GetResult() : Decode(texture.File!());

    public void Dispose() => Interlocked.Exchange(ref decoding, null)?.ContinueWith(static done => done.Result?.Dispose(), TaskScheduler.Default);

    private static Decoded? Decode(byte[] file)
    {
        var image = Raylib.LoadImageFromMemory(file is [0x89, ..] ? ".png" : ".jpg", file);
        if (image.Data == null) return null;
        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        var (width, height, copies, size) = (image.Width, image.Height, 0, 0);
        for (var (w, h) = (width, height); ; (w, h) = (Math.Max(1, w / 2), Math.Max(1, h / 2)))
        {
            size += w * h;
            copies++;
            if (w == 1 && h == 1) break;
        }
        var decoded = new Decoded(width, height, copies, size);
        var all = decoded.All;
        // Soft edges would catch the colour of clear pixels beside them.
        Multiply(new ReadOnlySpan<uint>(image.Data, width * height), all);
        Raylib.UnloadImage(image);
        for (var (first, w, h) = (0, width, height); w > 1 || h > 1;)
        {
            var (nextWidth, nextHeight) = (Math.Max(1, w / 2), Math.Max(1, h / 2));
            Halve(all.Slice(first, w * h), w, h, all.Slice(first + w * h, nextWidth * nextHeight), nextWidth, nextHeight);
            first += w * h;
            (w, h) = (nextWidth, nextHeight);
        }
        GC.KeepAlive(decoded);
        return decoded;
    }

    private static void Multiply(ReadOnlySpan<uint> from, Span<uint> to)
    {
        for (var i = 0; i < from.Length; i++)
        {
            var (pixel, opacity) = (from[i], from[i] >> 24);
            to[i] = opacity switch
            {
                255 => pixel,
                0 => 0,
                _ => Share(pixel & 255, opacity) | Share(pixel >> 8 & 255, opacity) << 8 | Share(pixel >> 16 & 255, opacity) << 16 | opacity << 24,
            };
        }

        static uint Share(uint colour, uint opacity) => (colour * opacity + 127) / 255;
    }

    // Each pixel is the middle of four; two colours are added up at a time.
    private static void Halve(ReadOnlySpan<uint> from, int width, int height, Span<uint> to, int newWidth, int newHeight)
    {
        const uint Even = 0x00FF00FF, Half = 0x00020002;
        var (right, down) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
        for (var y = 0; y < newHeight; y++)
            for (var x = 0; x < newWidth; x++)
            {
                var at = y * 2 * width + x * 2;
                var (a, b, c, d) = (from[at], from[at + right], from[at + down], from[at + down + right]);
                var low = (a & Even) + (b & Even) + (c & Even) + (d & Even) + Half;
                var high = (a >> 8 & Even) + (b >> 8 & Even) + (c >> 8 & Even) + (d >> 8 & Even) + Half;
                to[y * newWidth + x] = low >> 2 & Even | (high >> 2 & Even) << 8;
            }
    }
}
