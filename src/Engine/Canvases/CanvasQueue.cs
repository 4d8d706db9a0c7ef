using System.Runtime.InteropServices;
using Zelk.Graphics;
using Zelk.Objects;

namespace Zelk.Canvases;

/// <summary>All canvases, and the effects that lie on them, in the order they are drawn: by sorting layer, then order, then place in the tree.</summary>
internal sealed class CanvasQueue
{
    private List<Entry> entries = [];
    private List<Entry> last = [];

    /// <param name="Age">Its place among all that run, which settles what nothing else does.</param>
    private readonly record struct Entry(IFlat Flat, int Layer, int Order, int Age);

    public int Count => entries.Count;

    public IFlat this[int index] => entries[index].Flat;

    /// <summary>Collects and sorts what there is now.</summary>
    /// <returns>Whether anything came, went or changed its place.</returns>
    public bool Refresh()
    {
        (entries, last) = (last, entries);
        entries.Clear();
        var running = All<IFlat>.Running;
        for (var i = 0; i < running.Count; i++)
        {
            var flat = running[i];
            if (flat is Canvas canvas ? canvas.IsSorted : Canvas.Of(flat.SceneObject.Transform) != null)
                entries.Add(new(flat, flat.SortingLayer, flat.SortingOrder, i));
        }
        var sorted = CollectionsMarshal.AsSpan(entries);
        sorted.Sort(Compare);
        return !sorted.SequenceEqual(CollectionsMarshal.AsSpan(last));
    }

    public void Clear()
    {
        entries.Clear();
        last.Clear();
    }

    private static int Compare(Entry a, Entry b)
    {
        if (a.Layer != b.Layer) return a.Layer.CompareTo(b.Layer);
        if (a.Order != b.Order) return a.Order.CompareTo(b.Order);
        var order = ComparePlaces(a.Flat.SceneObject.Transform, b.Flat.SceneObject.Transform);
        return order != 0 ? order : a.Age - b.Age;
    }

    /// <summary>Parents come before their children, and siblings in their order.</summary>
    private static int ComparePlaces(Transform a, Transform b)
    {
        var deeper = DepthOf(a) - DepthOf(b);
        for (var i = deeper; i > 0; i--) a = a.Parent!;
        for (var i = deeper; i < 0; i++) b = b.Parent!;
        if (a == b) return deeper;
        while (a.Parent != b.Parent) (a, b) = (a.Parent!, b.Parent!);
        return a.Parent != null ? a.SiblingIndex - b.SiblingIndex : RootIndexOf(a) - RootIndexOf(b);
    }

    private static int DepthOf(Transform place)
    {
        var depth = 0;
        for (var at = place.Parent; at != null; at = at.Parent) depth++;
        return depth;
    }

    private static int RootIndexOf(Transform root)
    {
        var before = 0;
        for (var s = 0; s < Scene.All.Count; s++)
        {
            var roots = Scene.All[s].Roots;
            for (var i = 0; i < roots.Count; i++)
                if (roots[i].Transform == root)
                    return before + i;
            before += roots.Count;
        }
        return before;
    }
}
