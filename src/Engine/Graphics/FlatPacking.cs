using System.Numerics;
using System.Runtime.InteropServices;
using Zelk.Maths;

namespace Zelk.Graphics;

/// <summary>
/// Finds an order in which a list needs few draw calls and looks the same: what is drawn alike is drawn together, as long as nothing
/// between the two would be covered differently.
/// </summary>
internal sealed class FlatPacking
{
    // Looking further back costs more than the calls it saves.
    private const int Reach = 24;

    private readonly List<Piece> pieces = [];
    private readonly List<Batch> batches = [];

    /// <param name="Next">The piece drawn after this one in its batch; -1 for none.</param>
    private record struct Piece(Rect Bounds, int Next);

    private record struct Batch(Rect Bounds, int First, int Last);

    /// <summary>Adds all that a list draws to another one. The list was filled corner by corner, not from other lists.</summary>
    public void Pack(DrawList from, DrawList to)
    {
        pieces.Clear();
        batches.Clear();
        var commands = from.Commands;
        for (var i = 0; i < commands.Length; i++)
        {
            var bounds = BoundsOf(from, commands[i]);
            pieces.Add(new(bounds, -1));
            var found = Find(commands, i, bounds);
            if (found < 0)
            {
                batches.Add(new(bounds, i, i));
                continue;
            }
            ref var batch = ref CollectionsMarshal.AsSpan(batches)[found];
            CollectionsMarshal.AsSpan(pieces)[batch.Last].Next = i;
            var min = Vector2.Min(batch.Bounds.Min, bounds.Min);
            batch = new(new(min, Vector2.Max(batch.Bounds.Max, bounds.Max) - min), batch.First, i);
        }
        var offset = to.AddVertices(from.Vertices);
        foreach (var batch in batches)
            for (var i = batch.First; i >= 0; i = pieces[i].Next)
                to.Append(from, commands[i], offset);
    }

    /// <summary>The batch a command can join although others were drawn since.</summary>
    private int Find(ReadOnlySpan<DrawCommand> commands, int index, in Rect bounds)
    {
        ref readonly var wanted = ref commands[index];
        for (var i = batches.Count - 1; i >= 0 && i >= batches.Count - Reach; i--)
        {
            var batch = batches[i];
            ref readonly var first = ref commands[batch.First];
            if (first.Texture == wanted.Texture && first.Material == wanted.Material && first.Clip == wanted.Clip) return i;
            if (Overlap(batch.Bounds, bounds) && Covers(batch, bounds)) return -1;
        }
        return -1;
    }

    private bool Covers(Batch batch, in Rect bounds)
    {
        for (var i = batch.First; i >= 0; i = pieces[i].Next)
            if (Overlap(pieces[i].Bounds, bounds))
                return true;
        return false;
    }

    private static bool Overlap(in Rect a, in Rect b) =>
        a.Min.X < b.Max.X && b.Min.X < a.Max.X && a.Min.Y < b.Max.Y && b.Min.Y < a.Max.Y;

    private static Rect BoundsOf(DrawList list, in DrawCommand command)
    {
        var own = list.Indices.Slice(command.FirstIndex, command.IndexCount);
        var vertices = list.Vertices[own[0]..(own[^1] + 1)];
        var (min, max) = (vertices[0].Position, vertices[0].Position);
        foreach (ref readonly var vertex in vertices)
        {
            min = Vector3.Min(min, vertex.Position);
            max = Vector3.Max(max, vertex.Position);
        }
        return new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }
}
