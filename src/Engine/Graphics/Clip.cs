using System.Numerics;
using Zelk.Maths;

namespace Zelk.Graphics;

/// <summary>The window that something flat is seen through, in canvas units.</summary>
/// <param name="Window">Nothing is drawn outside.</param>
/// <param name="Fade">How far inside the left, upper, right and lower edge things reach their full colour; 0 cuts them off.</param>
public readonly record struct Clip(Rect Window, Vector4 Fade = default)
{
    public static implicit operator Clip(Rect window) => new(window);

    /// <summary>What is seen through both. Each edge fades as in the window it comes from.</summary>
    public Clip Intersect(in Clip other)
    {
        var (a, b) = (Window, other.Window);
        return new(a.Intersect(b), new(
            Pick(a.Min.X - b.Min.X, Fade.X, other.Fade.X),
            Pick(b.Max.Y - a.Max.Y, Fade.Y, other.Fade.Y),
            Pick(b.Max.X - a.Max.X, Fade.Z, other.Fade.Z),
            Pick(a.Min.Y - b.Min.Y, Fade.W, other.Fade.W)));
    }

    private static float Pick(float inside, float own, float others) => inside > 0 ? own : inside < 0 ? others : Math.Max(own, others);
}
