/*
 * Plans ways for units over a grid of cells, stored row by row as y * width + x. Init comes first
 * and empties the map, SetObstacle fills it, and GetMovingPath then answers requests. A request
 * marks the cells that are tight for the radius, searches from cell to cell, walks previousNode
 * back from the end and straightens the last stretch. Nodes, heap, tightMap and both lists are
 * shared between requests, so only one can run at a time, and RecordPathDebug draws whatever the
 * last one left.
 */
namespace GameFramework;

/// <summary>
/// Finds ways through the room's grid. Obstacles are so dear that they are crossed only where there is no other way; so are gaps that are too
/// narrow for who asks. Who is wide keeps away from obstacles, or it would hang on their corners.
/// </summary>
public sealed partial class AStarPath
{
    /// <summary>
    /// A cost and not a ban: one step onto an obstacle equals 10000 plain ones, so a detour of 50
    /// cells wins, yet a place that is walled in can still be reached.
    /// </summary>
    private const double COST_NOT_MOVEABLE = 10000;
    private const double TooNarrow = 1000;
    private const double TooNear = 4;

    // Obstacles don't quite fill their cells.
    private const float Slack = 0.06f;
    private const float ToNextObstacle = 0.53f;
    private const double Diagonal = 1.414;

    private readonly List<Node> nodePath = [];
    private readonly List<Vector3> vectorPath = [];
    private readonly MinHeap<Node> openMinHeap = new(256);
    private Node[] nodes = [];
    private bool[] obstacleMap = [];
    private double[] tightMap = [];
    private int width;
    private int height;

    public void Init(int width, int height)
    {
        // A node knows its own x and y, so an equal count isn't enough: 4 by 6 and 6 by 4 both
        // have 24 cells, but in different places.
        if (nodes.Length != width * height || this.width != width)
        {
            nodes = new Node[width * height];
            for (var i = 0; i < nodes.Length; i++)
                nodes[i] = new(i % width, i / width);
        }
        (this.width, this.height) = (width, height);
        obstacleMap = new bool[width * height];
        tightMap = new double[width * height];
    }

    /// <returns>The nearest cell of a map.</returns>
    public static Point GetClosetPointInMapRange(Point point, int mapWidth, int mapHeight) =>
        new(Math.Clamp(point.x, 0, mapWidth - 1), Math.Clamp(point.y, 0, mapHeight - 1));

    public void SetObstacle(int x, int y) => Set(x, y, true);

    public void UnSetObstacle(int x, int y) => Set(x, y, false);

    public bool IsObstacle(int x, int y) => IsInside(x, y) && obstacleMap[y * width + x];

    /// <param name="radius">Of who walks there.</param>
    /// <returns>The finder's own list, used again by the next request; empty when both places lie in one cell.</returns>
    public List<Vector3> GetMovingPath(Vector3 startPos, Vector3 destPos, float radius = 0)
    {
        vectorPath.Clear();
        if (nodes.Length == 0) return vectorPath;
        var (here, end) = (NodeAt(startPos), NodeAt(destPos));
        if (here == end) return vectorPath;
        var start = BesideObstacle(here, startPos);
        // The first value is the gap needed in cells, the second the distance to keep: radius 0.8
        // gives 2 and 1, radius 0.5 gives 1 and 0. Must precede Search and Shorten, which both
        // read tightMap.
        FindTightCells((int)MathF.Ceiling(2 * radius - Slack), (int)MathF.Ceiling(radius - ToNextObstacle));
        if (start != end && !Search(start, end)) return vectorPath;
        nodePath.Clear();
        // Stops at start without following its previousNode: where start is also the end no search
        // ran, and the link may stem from an earlier request.
        for (var node = end; node != null; node = node == start ? null : node.previousNode)
            nodePath.Add(node);
        vectorPath.Add(startPos);
        // The list runs from end to start, hence backwards. The start cell is left out if the unit
        // is in it, but kept if BesideObstacle chose it as the first step out. The last point is
        // the middle of the end cell, not destPos.
        for (var i = nodePath.Count - (start == here ? 2 : 1); i >= 0; i--)
            vectorPath.Add(MapCreator.GetWorldPosition(new Point(nodePath[i].x, nodePath[i].y)));
        Shorten();
        return vectorPath;
    }

    // Who runs against an obstacle stands partly over it: the way leads round it, not through.
    private Node BesideObstacle(Node here, Vector3 place)
    {
        if (!IsObstacle(here.x, here.y)) return here;
        var (nearest, least) = (here, float.MaxValue);
        foreach (var offset in Point.NeighbourOffset8)
        {
            var (x, y) = (here.x + offset.x, here.y + offset.y);
            if (IsClosed(x, y)) continue;
            var distance = Vector3.DistanceSquared(MapCreator.GetWorldPosition(new Point(x, y)), place with { Y = 0 });
            if (distance < least) (nearest, least) = (nodes[y * width + x], distance);
        }
        return nearest;
    }

    private bool Search(Node start, Node end)
    {
        foreach (var node in nodes)
            node.Reset();
        openMinHeap.Clear();
        openMinHeap.Enqueue(start);
        while (openMinHeap.Count > 0)
        {
            var node = openMinHeap.Dequeue();
            (node.isClosed, node.isOpen) = (true, false);
            foreach (var offset in Point.NeighbourOffset8)
                Visit(node, node.x + offset.x, node.y + offset.y, end);
            // Stops once the end is first reached, without waiting for its turn in the heap, so
            // the way found need not be the cheapest.
            if (end.isOpen) return true;
        }
        return false;
    }

    private void Visit(Node from, int x, int y, Node end)
    {
        if (!IsInside(x, y) || nodes[y * width + x] is not { isClosed: false } node) return;
        // Nobody fits between two obstacles that touch at their corners.
        var isClosed = obstacleMap[y * width + x] || (obstacleMap[from.y * width + x] && obstacleMap[y * width + from.x]);
        // A diagonal step into a cell marked TooNear costs 1.414 + 4 = 5.414; a closed one costs
        // 10000 flat.
        var step = isClosed ? COST_NOT_MOVEABLE : (from.x != x && from.y != y ? Diagonal : 1) + tightMap[y * width + x];
        var spent = from.spentCost + step;
        var expected = spent + Math.Abs(x - end.x) + Math.Abs(y - end.y);
        if (node.isOpen && expected >= node.expectedCost) return;
        (node.previousNode, node.isOpen, node.spentCost, node.expectedCost) = (from, true, spent, expected);
        openMinHeap.Enqueue(node);
    }

    // From the first point that sees all later ones it goes straight to the end.
    private void Shorten()
    {
        for (var i = 0; i < vectorPath.Count - 2; i++)
        {
            if (!SeesRest(i)) continue;
            // With 6 points and i = 2 this removes points 3 and 4 and leaves 0, 1, 2 and 5.
            vectorPath.RemoveRange(i + 1, vectorPath.Count - i - 2);
            return;
        }
    }

    private bool SeesRest(int from)
    {
        for (var to = from + 1; to < vectorPath.Count; to++)
            if (IsBlocked(vectorPath[from], vectorPath[to]))
                return false;
        return true;
    }

    private bool IsBlocked(Vector3 from, Vector3 to)
    {
        var (a, b) = (MapCreator.GetRoomXY(from), MapCreator.GetRoomXY(to));
        // Looks at the whole rectangle between both cells. Tight cells block as well, or a wide
        // unit's way would be straightened through the cells it went round.
        for (var y = Math.Min(a.y, b.y); y <= Math.Max(a.y, b.y); y++)
            for (var x = Math.Min(a.x, b.x); x <= Math.Max(a.x, b.x); x++)
                if (IsInside(x, y) && (obstacleMap[y * width + x] || tightMap[y * width + x] > 0) && PassThrough(from, to, MapCreator.GetWorldPosition(new Point(x, y))))
                    return true;
        return false;
    }

    // What cells cost in which a unit hardly finds room.
    private void FindTightCells(int needed, int clearance)
    {
        // Comes before the return, as the last request may have been for a wider unit.
        Array.Clear(tightMap);
        if (needed <= 1) return;
        for (var i = 0; i < tightMap.Length; i++)
        {
            var (x, y) = (i % width, i / width);
            if (IsNarrow(x, y, 1, 0, needed) || IsNarrow(x, y, 0, 1, needed)) tightMap[i] = TooNarrow;
            else if (IsNearObstacle(x, y, clearance)) tightMap[i] = TooNear;
        }
    }

    private bool IsNearObstacle(int x, int y, int clearance)
    {
        for (var i = -clearance; i <= clearance; i++)
            for (var j = -clearance; j <= clearance; j++)
                if (IsObstacle(x + i, y + j)) return true;
        return false;
    }

    /// <summary>
    /// A gap of n cells gives a sum of n + 1: one free cell between two obstacles is 1 + 1 = 2, too
    /// narrow when 2 are needed. Tried both ways round, since only one side of each sum looks at
    /// the neighbouring rows.
    /// </summary>
    private bool IsNarrow(int x, int y, int stepX, int stepY, int needed) =>
        StepsToClosed(x, y, stepX, stepY, needed) + LeastToClosed(x, y, -stepX, -stepY, needed) <= needed
        || StepsToClosed(x, y, -stepX, -stepY, needed) + LeastToClosed(x, y, stepX, stepY, needed) <= needed;

    // Also from the cells beside it, for obstacles that lie across from each other.
    private int LeastToClosed(int x, int y, int stepX, int stepY, int most) => Math.Min(StepsToClosed(x, y, stepX, stepY, most),
        Math.Min(StepsToClosed(x + stepY, y + stepX, stepX, stepY, most), StepsToClosed(x - stepY, y - stepX, stepX, stepY, most)));

    private int StepsToClosed(int x, int y, int stepX, int stepY, int most)
    {
        // A start outside the room counts as wide open. Stopping at the cap loses nothing, as the
        // other side adds at least 1 and the sum then exceeds what is needed.
        var steps = IsInside(x, y) ? 1 : most;
        while (steps < most && !IsClosed(x + steps * stepX, y + steps * stepY)) steps++;
        return steps;
    }

    // Whether the line has parts of the cell on both sides.
    private static bool PassThrough(Vector3 from, Vector3 to, Vector3 cell)
    {
        const float Half = 0.5f;
        var (north, west, east, south) = (Side(0, Half), Side(-Half, 0), Side(Half, 0), Side(0, -Half));
        // Only the middles of the four edges are tested, so cutting a corner doesn't count. A line
        // along z = 0 passes through a cell centred at z = 0.4, but merely touches one at 0.5.
        return !(north >= 0 && west >= 0 && east >= 0 && south >= 0) && !(north <= 0 && west <= 0 && east <= 0 && south <= 0);

        float Side(float x, float z) => (from.Z - to.Z) * (cell.X + x) + (to.X - from.X) * (cell.Z + z) + (from.X * to.Z - from.Z * to.X);
    }

    private Node NodeAt(Vector3 position)
    {
        var cell = MapCreator.GetRoomXY(position);
        // A place outside the room is taken as the nearest cell at its edge.
        var (x, y) = GetClosetPointInMapRange(cell, width, height);
        return nodes[y * width + x];
    }

    private bool IsInside(int x, int y) => x >= 0 && x < width && y >= 0 && y < height;

    private bool IsClosed(int x, int y) => !IsInside(x, y) || obstacleMap[y * width + x];

    private void Set(int x, int y, bool isObstacle)
    {
        if (IsInside(x, y)) obstacleMap[y * width + x] = isObstacle;
    }
}
