/*
 * Sorts a crowd into a tree of boxes so that a search for neighbours can pass over boxes out of
 * range. buildAgentTree has to run first and reorders the caller's array in place, so that each
 * node covers one unbroken stretch of it. computeAgentNeighbors walks down from node 0 and offers
 * the agents of the leaves it reaches to the asking one. A search writes to no field here, so
 * several threads may search at once, but not during a build.
 */
namespace GameFramework;

/// <summary>Finds an agent's neighbours without asking everybody.</summary>
public sealed class KdTree
{
    private const int MAX_LEAF_SIZE = 10;

    private Node[] nodes = [];
    private CacheArray<Agent> agents_ = null!;
    private int count;

    private struct Node
    {
        public int Begin;
        public int End;
        public int Left;
        public int Right;
        public Vector2 Min;
        public Vector2 Max;
    }

    /// <param name="agents">Sorted by place afterwards.</param>
    public void buildAgentTree(CacheArray<Agent> agents)
    {
        (agents_, count) = (agents, agents.Count);
        // Each leaf holds at least one agent, so n agents take at most 2n - 1 nodes.
        if (nodes.Length < 2 * count) nodes = new Node[2 * count];
        if (count > 0) Build(0, count, 0);
    }

    public void computeAgentNeighbors(Agent agent, ref float rangeSq)
    {
        if (count > 0) Query(agent, ref rangeSq, 0);
    }

    private void Build(int begin, int end, int at)
    {
        var (min, max) = (agents_[begin].position_, agents_[begin].position_);
        for (var i = begin + 1; i < end; i++)
        {
            min = Vector2.Min(min, agents_[i].position_);
            max = Vector2.Max(max, agents_[i].position_);
        }
        ref var node = ref nodes[at];
        node = new Node { Begin = begin, End = end, Min = min, Max = max };
        if (end - begin <= MAX_LEAF_SIZE) return;
        var isWide = max.X - min.X > max.Y - min.Y;
        var middle = isWide ? (min.X + max.X) / 2 : (min.Y + max.Y) / 2;
        var (left, right) = (begin, end);
        while (left < right)
        {
            while (left < right && Along(agents_[left]) < middle) left++;
            while (left < right && Along(agents_[right - 1]) >= middle) right--;
            if (left >= right) break;
            (agents_[left], agents_[right - 1]) = (agents_[right - 1], agents_[left]);
            left++;
            right--;
        }
        // All on one point.
        if (left == begin) left++;
        (node.Left, node.Right) = (at + 1, at + 2 * (left - begin));
        // The left part of n agents fills at most 2n - 1 places from at + 1 on, so the right one
        // can start at at + 2n: 10 agents left of node 0 give 1 and 20.
        Build(begin, left, at + 1);
        Build(left, end, at + 2 * (left - begin));

        float Along(Agent agent) => isWide ? agent.position_.X : agent.position_.Y;
    }

    private void Query(Agent agent, ref float rangeSq, int at)
    {
        ref readonly var node = ref nodes[at];
        if (node.End - node.Begin <= MAX_LEAF_SIZE)
        {
            for (var i = node.Begin; i < node.End; i++)
                agent.insertAgentNeighbor(agents_[i], ref rangeSq);
            return;
        }
        var (left, right) = (DistanceSq(agent, node.Left), DistanceSq(agent, node.Right));
        var (near, far) = left < right ? (node.Left, node.Right) : (node.Right, node.Left);
        if (MathF.Min(left, right) >= rangeSq) return;
        Query(agent, ref rangeSq, near);
        // Read again, since the near side may have changed rangeSq through insertAgentNeighbor.
        if (MathF.Max(left, right) < rangeSq) Query(agent, ref rangeSq, far);
    }

    /// <summary>
    /// 0 inside the box. A box from (0, 0) to (2, 2) and an agent at (5, 6) give 9 + 16 = 25.
    /// </summary>
    private float DistanceSq(Agent agent, int at) => RVOMath.absSq(agent.position_ - Vector2.Clamp(agent.position_, nodes[at].Min, nodes[at].Max));
}
