using System.Numerics;
using System.Runtime.CompilerServices;
using Zelk.Desktop.World;

namespace Zelk.Desktop.Painting;

/// <summary>
/// A few rows of the picture on their way from triangles to colours. Each core has one, small enough to stay in the memory beside it.
/// It reaches a little beyond its own rows: lines and smooth edges need to know what lies there.
/// </summary>
internal sealed unsafe class Strip(View view)
{
    public const int Rows = 32;

    /// <summary>How far smoothing looks, in rows.</summary>
    public const int MixRows = (int)WorldLook.MixReach + 1;

    // Lines and smoothing look beyond the left and right end, too, and the last eight pixels may stand there.
    private const int Side = LineCode.MostReach + 15 & ~7;

    private readonly Store<float> store = new();
    private int stride, top;

    /// <summary>How near each pixel is, and in the lowest bits the <see cref="LineCode"/> of what is there; 0 where nothing is.</summary>
    public float* Nearness { get; private set; }

    /// <summary>Red in the shadow, joined with the red that the sun adds.</summary>
    public float* Red { get; private set; }

    public float* Green { get; private set; }

    public float* Blue { get; private set; }

    /// <summary>The colours in the end, red lowest.</summary>
    public uint* Seen { get; private set; }

    /// <summary>How bright they look, in 255 steps.</summary>
    public byte* Brightness { get; private set; }

    public int Number { get; private set; }

    /// <summary>The first of the strip's own rows.</summary>
    public int First => Number * Rows;

    /// <summary>Behind the last of them.</summary>
    public int End => Math.Min(First + Rows, view.Height);

    /// <summary>The lower left pixel with its rim.</summary>
    public Vector2 FirstPainted { get; private set; }

    /// <summary>The upper right one.</summary>
    public Vector2 LastPainted { get; private set; }

    /// <summary>From a pixel to the one above it.</summary>
    public int Stride => stride;

    /// <returns>How many strips a picture of that height has.</returns>
    public static int CountOf(int height) => (height + Rows - 1) / Rows;

    /// <returns>How many rows beyond its own a strip has to paint.</returns>
    public static int RimOf(View view) => MixRows + view.LineReach;

    /// <summary>Empties it for other rows.</summary>
    public void Begin(int number)
    {
        Number = number;
        var rim = RimOf(view);
        // Lines look beyond the rows that get colours by as much as those lie beyond the own ones.
        top = First - rim;
        FirstPainted = new(0, Math.Max(top, 0));
        LastPainted = new(view.Width - 1, Math.Min(First + Rows + rim, view.Height) - 1);
        stride = (view.Width + 7 & ~7) + Side;
        var size = stride * (Rows + 2 * rim) + 2 * Side;
        Nearness = store.Fit(size * 6);
        Red = Nearness + size;
        Green = Red + size;
        Blue = Green + size;
        Seen = (uint*)(Blue + size);
        Brightness = (byte*)(Seen + size);
        new Span<float>(Nearness, size).Clear();
    }

    /// <returns>Where a pixel's numbers stand.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public int At(int x, int y) => (y - top) * stride + Side + x;
}
