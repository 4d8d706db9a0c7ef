namespace GameFramework;

/// <summary>A cell of the grid, as the search for a way sees it.</summary>
internal sealed class Node(int x, int y) : IComparable<Node>
{
    public int x { get; } = x;

    public int y { get; } = y;

    public double spentCost { get; set; }

    /// <summary>What was spent, and what there is at least still to go.</summary>
    public double expectedCost { get; set; }

    public bool isClosed { get; set; }

    public bool isOpen { get; set; }

    public Node? previousNode { get; set; }

    public void Reset() => (spentCost, expectedCost, isClosed, isOpen, previousNode) = (0, 0, false, false, null);

    public int CompareTo(Node? other) => expectedCost.CompareTo(other?.expectedCost ?? 0);
}
