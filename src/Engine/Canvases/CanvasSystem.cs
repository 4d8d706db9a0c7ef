using System.Numerics;
using Zelk.Frames;
using Zelk.Glyphs;
using Zelk.Graphics;
using Zelk.Inputs;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Canvases;

/// <summary>Draws all canvases, with the effects among them, in their one order, and finds what lies under a pointer.</summary>
public static class CanvasSystem
{
    private static readonly DrawList Drawn = new();
    private static readonly DrawList EffectDrawn = new();
    private static readonly CanvasQueue Queue = new();
    private static bool isStale = true;
    private static Vector2 canvasSize;

    static CanvasSystem() => Statics.Register(typeof(CanvasSystem), Clear, static () => PointerEvents.FindHit = FindHit);

    internal static void MarkStale() => isStale = true;

    /// <summary>Everything the player sees of the canvases, in one list; the same content again when nothing changed.</summary>
    public static DrawList Draw()
    {
        isStale |= Queue.Refresh();
        // Canvases say when they change; effects always do.
        for (var i = 0; i < Queue.Count && !isStale; i++)
            isStale = Queue[i] is not Canvas;
        if (!isStale) return Drawn;
        isStale = false;
        Drawn.Clear();
        for (var i = 0; i < Queue.Count; i++)
        {
            if (Queue[i] is Canvas canvas) canvas.Draw(Drawn, null);
            else DrawEffect(Queue[i]);
        }
        return Drawn;
    }

    /// <summary>All objects under a point of the screen, the frontmost first.</summary>
    /// <param name="pixels">From the lower left.</param>
    /// <param name="into">A list the caller keeps.</param>
    public static void FindHits(Vector2 pixels, List<SceneObject> into)
    {
        into.Clear();
        Find(pixels, into);
    }

    public static SceneObject? FindHit(Vector2 pixels) => Find(pixels, null);

    /// <summary>Once a frame, before anything is drawn: fits canvases and texts to the window.</summary>
    internal static void Update()
    {
        var hasNewSize = canvasSize != Display.CanvasSize;
        var hasNewGlyphs = GlyphAtlas.Refresh();
        if (!hasNewSize && !hasNewGlyphs) return;
        canvasSize = Display.CanvasSize;
        var canvases = All<Canvas>.Running;
        for (var i = 0; i < canvases.Count; i++)
        {
            canvases[i].FillScreen();
            canvases[i].MarkStale();
        }
    }

    /// <summary>Draws something that knows nothing of canvases as its place lets it be seen: it fades with its panel and ends at the edge of its list.</summary>
    private static void DrawEffect(IFlat effect)
    {
        var look = CanvasLook.Of(effect.SceneObject.Transform);
        if (look.Alpha <= 0) return;
        EffectDrawn.Clear();
        if (effect.TryDraw(EffectDrawn, null)) Drawn.Append(EffectDrawn, look.Alpha, look.Clip);
    }

    private static SceneObject? Find(Vector2 pixels, List<SceneObject>? into)
    {
        isStale |= Queue.Refresh();
        var point = CanvasSpace.FromScreen(pixels);
        for (var i = Queue.Count - 1; i >= 0; i--)
        {
            if (Queue[i] is not Canvas { TakesInput: true } canvas) continue;
            canvas.Refresh();
            for (var t = canvas.Targets.Count - 1; t >= 0; t--)
            {
                var (graphic, bounds) = canvas.Targets[t];
                if (!bounds.Contains(point) || !CanvasSpace.Contains(graphic.Rect, pixels)) continue;
                if (into == null) return graphic.SceneObject;
                into.Add(graphic.SceneObject);
            }
        }
        return null;
    }

    private static void Clear()
    {
        Queue.Clear();
        GlyphAtlas.Clear();
        isStale = true;
        canvasSize = default;
    }
}
