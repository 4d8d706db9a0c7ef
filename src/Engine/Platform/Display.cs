using System.Numerics;
using Zelk.Maths;

namespace Zelk.Platform;

/// <summary>The screen or window the game is shown on, and how the design space fits into it.</summary>
public static class Display
{
    public static readonly Vector2 DesignSize = new(720, 1280);

    /// <summary>Set by the window; tests leave the design's own size.</summary>
    public static Vector2 PixelSize { get; set; } = DesignSize;

    /// <summary>Pixels per design unit: the whole design always fits, and the space left over widens the canvas.</summary>
    public static float Scale => Math.Max(0.01f, Math.Min(PixelSize.X / DesignSize.X, PixelSize.Y / DesignSize.Y));

    /// <summary>The canvas in design units: 720 x 1280, wider or higher by what the screen has more.</summary>
    public static Vector2 CanvasSize => PixelSize / Scale;

    /// <summary>What nothing covers, in pixels from the lower left: a window has no notch, so here it is all of it.</summary>
    public static Rect SafeArea => new(Vector2.Zero, PixelSize);
}
