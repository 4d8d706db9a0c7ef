using Zelk.Desktop.Devices;
using Zelk.Frames;
using Zelk.Graphics;

namespace Zelk.Desktop.Drawing;

/// <summary>Gives back the memory of pictures that no screen has shown for a while. They are decoded anew when one needs them again.</summary>
internal static class PictureShelf
{
    // Longer than most battles: whoever comes back to the lobby finds its pictures there.
    private const float SecondsKept = 300;

    private const float SecondsBetween = 10;

    private static readonly List<WeakReference<Texture>> pictures = [];
    private static float lookedAt;

    public static void Add(Texture texture) => pictures.Add(new(texture));

    /// <summary>Once a frame.</summary>
    public static void Tidy()
    {
        if (Math.Abs(Clock.UnscaledTime - lookedAt) < SecondsBetween) return;
        lookedAt = Clock.UnscaledTime;
        if (pictures.RemoveAll(static picture => !picture.TryGetTarget(out var texture) || CardTexture.GiveBack(texture, lookedAt - SecondsKept)) > 0)
            Task.Run(KeptMemory.GiveBack);
    }
}
