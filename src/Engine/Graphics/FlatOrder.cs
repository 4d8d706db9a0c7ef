/*
 * Collects the running flats that a camera's mask lets through, sorts them and lets each add
 * itself to one draw list, so that later ones cover earlier ones. Canvases and whatever lies on
 * them are left out.
 */
using System.Numerics;
using Zelk.Canvases;
using Zelk.Objects;

namespace Zelk.Graphics;

/// <summary>Puts the flat things of the world that a camera sees into their order: sorting layer, order, then the farthest first.</summary>
public sealed class FlatOrder
{
    /// <summary>
    /// List.Sort may swap equal entries, so Place, the index among the running flats, settles ties
    /// and keeps them from flickering.
    /// </summary>
    private static readonly Comparison<Entry> Compare = static (a, b) =>
        a.Layer != b.Layer ? a.Layer.CompareTo(b.Layer)
        : a.Order != b.Order ? a.Order.CompareTo(b.Order)
        : a.Distance != b.Distance ? b.Distance.CompareTo(a.Distance)
        : a.Place.CompareTo(b.Place);

    /// <summary>
    /// Reused by the next Draw, which empties it: read the returned list before then.
    /// </summary>
    private readonly DrawList drawn = new();
    private readonly List<Entry> entries = [];

    private readonly record struct Entry(IFlat Flat, int Layer, int Order, float Distance, int Place);

    public DrawList Draw(Camera camera)
    {
        entries.Clear();
        drawn.Clear();
        var axis = camera.SortAxis ?? camera.Transform.Forward;
        var running = All<IFlat>.Running;
        for (var i = 0; i < running.Count; i++)
        {
            var flat = running[i];
            if (flat is Canvas || !camera.Sees(flat.SceneObject)) continue;
            var place = flat.SceneObject.Transform;
            if (Canvas.Of(place) != null) continue;
            var at = place.Position;
            // Distances are just compared with each other, so the camera's own position needn't be
            // subtracted.
            entries.Add(new(flat, flat.SortingLayer, flat.SortingOrder, Vector3.Dot(at, axis), i));
        }
        entries.Sort(Compare);
        foreach (var entry in entries)
            entry.Flat.TryDraw(drawn, camera);
        return drawn;
    }
}
