using System.Runtime.InteropServices;
using Zelk.Graphics.Models;

namespace Zelk.Desktop.Painting;

/// <summary>One model as it is to be painted.</summary>
/// <param name="Row">Where its rows begin in the <see cref="ModelList"/>.</param>
/// <param name="FirstCorner">Where its corners begin among those of all figures.</param>
/// <param name="IsCut">It may reach behind the eye; behind its own corners there is room for those that cutting makes.</param>
internal readonly record struct Figure(EightMesh Mesh, int Row, int FirstCorner, bool IsCut);

/// <summary>Figures in the order in which they are painted, in heaps of about equal work.</summary>
internal sealed class FigureList
{
    private const int CornersAHeap = 2000;

    private readonly List<Figure> figures = [];
    private readonly List<int> ends = [];
    private int heapCorners;

    public int Heaps => ends.Count;

    /// <summary>Of all figures, with room for those that cutting brings.</summary>
    public int Corners { get; private set; }

    public void Clear()
    {
        figures.Clear();
        ends.Clear();
        (Corners, heapCorners) = (0, 0);
    }

    /// <summary>Adds models of one kind, whose rows follow each other.</summary>
    public void Add(EightMesh mesh, int firstRow, int rowsEach, int count, bool areCut)
    {
        // A triangle that is cut has two new corners.
        var corners = mesh.Count + (areCut ? (mesh.Indices.Length / 3 * 2 + 7) & ~7 : 0);
        if (corners == 0) return;
        for (var i = 0; i < count; i++)
        {
            if (ends.Count == 0 || heapCorners >= CornersAHeap)
            {
                ends.Add(figures.Count);
                heapCorners = 0;
            }
            figures.Add(new(mesh, firstRow + i * rowsEach, Corners, areCut));
            ends[^1] = figures.Count;
            Corners += corners;
            heapCorners += corners;
        }
    }

    public ReadOnlySpan<Figure> Of(int heap) => CollectionsMarshal.AsSpan(figures)[(heap == 0 ? 0 : ends[heap - 1])..ends[heap]];
}
