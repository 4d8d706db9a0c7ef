using Zelk.Desktop.Devices;
using Zelk.Graphics;

namespace Zelk.Desktop.Drawing;

/// <summary>Brings pictures to the graphics card a little each frame, before they are drawn: at once, a large one would hold up the frame.</summary>
internal static class PictureSender
{
    // A millisecond or two without a graphics card.
    private const int PixelsAFrame = 1 << 20;

    private static readonly List<WeakReference<Texture>> waiting = [];

    /// <summary>Begins with a picture as soon as something names it.</summary>
    public static void Add(Texture texture)
    {
        PictureFile.Prepare(texture);
        lock (waiting)
            waiting.Add(new(texture));
    }

    /// <summary>Once a frame.</summary>
    public static void Send()
    {
        lock (waiting)
        {
            if (waiting.Count == 0) return;
            for (var (i, left) = (0, PixelsAFrame); i < waiting.Count && left > 0;)
                if (waiting[i].TryGetTarget(out var texture) && CardTexture.Send(texture, ref left)) i++;
                else waiting.RemoveAt(i);
            // Decoding them took more than they do.
            if (waiting.Count == 0) Task.Run(KeptMemory.GiveBack);
        }
    }
}
