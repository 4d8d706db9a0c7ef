/*
 * Sets a graphic's opacity and returns that graphic in its own type, for chaining.
 */
using Zelk.Canvases;

namespace GameFramework;

/// <summary>Small steps on graphics.</summary>
public static class GraphicExtension
{
    public static T SetAlpha<T>(this T selfGraphic, float alpha) where T : Graphic
    {
        selfGraphic.Alpha = alpha;
        return selfGraphic;
    }
}
