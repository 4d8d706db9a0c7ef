using System.Numerics;
using Zelk.Frames;
using Zelk.Graphics;
using Zelk.Inputs;
using Zelk.Objects;
using Zelk.Platform;
using Zelk.Texts;

namespace Zelk.Canvases;

/// <summary>Puts all canvases, and the effects among them, into one order; draws them and finds what lies under a pointer.</summary>
public static class CanvasSystem
{
    private static readonly DrawList Drawn = new();
    private static readonly List<Entry> Entries = [];
    private static readonly List<Entry> Next = [];
    private static bool isStale = true;
    private static Vector2 canvasSize;

    static CanvasSystem() => Statics.Register(typeof(CanvasSystem), Clear, () => PointerEvents.FindHit = static point => FindHit(point));

    private readonly record struct Entry(IFlat Flat, int Layer, int Order, int Place);

    internal static void MarkStale() => isStale = true;

    /// <summary>Everything the player sees of the canvases, in one list; the same content again when nothing changed.</summary>
    public static DrawList Draw()
    {
        Sort();
        if (!isStale) return Drawn;
        isStale = false;
        Drawn.Clear();
        foreach (var entry in Entries)
            entry.Flat.Draw(Drawn, null);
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

    /// <summary>Fits canvases to the window and settles all layouts before the frame is drawn.</summary>
    internal static void Update()
    {
        Label.FollowWindow();
        if (canvasSize != Display.CanvasSize)
        {
            canvasSize = Display.CanvasSize;
            foreach (var canvas in All<Canvas>.Running)
                canvas.FillScreen();
        }
    }

    private static void Clear()
    {
        Entries.Clear();
        canvasSize = default;
    }

    private static SceneObject? Find(Vector2 pixels, List<SceneObject>? into)
    {
        Sort();
        var point = CanvasSpace.FromScreen(pixels);
        for (var i = Entries.Count - 1; i >= 0; i--)
        {
            if (Entries[i].Flat is not Canvas { TakesInput: true } canvas || !canvas.IsAlive()) continue;
            canvas.Refresh();
            for (var t = canvas.Targets.Count - 1; t >= 0; t--)
            {
                var (graphic, clip) = canvas.Targets[t];
                if (!graphic.IsRunning || clip is { } window && !window.Contains(point) || !CanvasSpace.Contains(graphic.Rect, pixels)) continue;
                if (into == null) return graphic.SceneObject;
                into.Add(graphic.SceneObject);
            }
        }
        return null;
    }

    // Few entries, and mostly in order already: an insertion sort settles them without allocating.
    private static void Sort()
    {
        var running = All<IFlat>.Running;
        for (var i = 0; i < running.Count; i++)
        {
            var flat = running[i];
            if (flat is Canvas canvas ? !canvas.IsSorted : Canvas.Of(flat.SceneObject.Transform) == null) continue;
            var entry = new Entry(flat, flat.SortingLayer, flat.SortingOrder, i);
            var at = Next.Count;
            while (at > 0 && Precedes(entry, Next[at - 1])) at--;
            Next.Insert(at, entry);
        }
        // Effects move all the time; canvases say so themselves.
        var changed = Next.Count != Entries.Count;
        for (var i = 0; i < Next.Count; i++)
            changed |= i >= Entries.Count || Next[i] != Entries[i] || Next[i].Flat is not Canvas;
        if (changed)
        {
            Entries.Clear();
            Entries.AddRange(Next);
            isStale = true;
        }
        Next.Clear();
    }

    private static bool Precedes(Entry a, Entry b) =>
        a.Layer != b.Layer ? a.Layer < b.Layer : a.Order != b.Order ? a.Order < b.Order : a.Place < b.Place;
}
