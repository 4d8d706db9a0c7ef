/*
 * Keeps one Form for each shape text, read on first request and meshed by Sculptor for the detail
 * asked for.
 */
using Zelk.Frames;
using Zelk.Graphics.Models;

namespace Zelk.Graphics.Shapes;

/// <summary>The forms of shapes by their text: equal parts share one.</summary>
internal static class ShapeMeshes
{
    private static readonly Dictionary<string, Form> Known = [];

    static ShapeMeshes() => Statics.Register(typeof(ShapeMeshes), Known.Clear);

    /// <summary>
    /// The owner serves log and timing only; with a shared text, the first one to ask is named.
    /// </summary>
    public static Form Get(string text, string owner)
    {
        if (Known.TryGetValue(text, out var known)) return known;
        try
        {
            var pieces = ShapeText.Read(text);
            return Known[text] = new(detail =>
            {
                using var delay = Delays.Of("shape", owner);
                return Sculptor.Build(pieces, detail);
            });
        }
        catch (FormatException exception)
        {
            EngineLog.Error($"The shape of \"{owner}\" can't be read: {exception.Message}");
            // The empty form is remembered too, so a bad text is logged once until the cache is
            // cleared.
            return Known[text] = Form.Empty;
        }
    }
}
