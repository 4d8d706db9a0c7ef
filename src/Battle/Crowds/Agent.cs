/*
 * Steers one unit through a crowd by reciprocal collision avoidance. In a step computeNeighbors
 * gathers the nearest agents, computeNewVelocity turns obstacles and neighbours into lines that
 * bound the velocity and seeks the one closest to prefVelocity_, and update moves the agent.
 * Agents read each other's position_ and velocity_, so all should finish computing before any is
 * updated.
 */
using System.Runtime.InteropServices;

namespace GameFramework;

/// <summary>One unit among the crowd. Each takes its share of getting out of the other's way.</summary>
public sealed partial class Agent
{
    /// <summary>An ordinary agent's share against that of others.</summary>
    public const float Weight = 0.5f;

    // Room for as many neighbours as units look out for.
    private readonly List<(float DistanceSq, Agent Agent)> agentNeighbors_ = new(10);
    private readonly List<Line> orcaLines_ = new(16);
    private readonly List<Line> projLines = new(16);
    /// <summary>
    /// Held apart from velocity_ until update, so that others computing in the same step still see
    /// the old one.
    /// </summary>
    private Vector2 newVelocity_;

    public int id_ { get; init; }

    public bool removed_ { get; set; }

    public Vector2 position_ { get; set; }

    public Vector2 velocity_ { get; set; }

    /// <summary>How it would move if it were alone.</summary>
    public Vector2 prefVelocity_ { get; set; }

    public float maxSpeed_ { get; set; }

    public float radius_ { get; set; }

    public float neighborDist_ { get; set; }

    public int maxNeighbors_ { get; set; }

    /// <summary>How far ahead it looks, in seconds.</summary>
    public float timeHorizon_ { get; set; }

    public float timeHorizonObst_ { get; set; }

    /// <summary>The less it has, the less it gives way.</summary>
    public float weight_ { get; set; } = Weight;

    public IReadOnlyList<(float DistanceSq, Agent Agent)> Neighbors => agentNeighbors_;

    public IReadOnlyList<Line> OrcaLines => orcaLines_;

    /// <summary>
    /// The shares of a pair add up to 1: 0.5 against 0.5 gives 0.5, and 0.1 against 0.5 gives about
    /// 0.17, leaving 0.83 to the other. Both weights must not be 0.
    /// </summary>
    public float getAgentWeight(float otherWeight) => weight_ / (weight_ + otherWeight);

    public void computeNeighbors(KdTree tree)
    {
        agentNeighbors_.Clear();
        var rangeSq = RVOMath.sqr(neighborDist_);
        if (maxNeighbors_ > 0) tree.computeAgentNeighbors(this, ref rangeSq);
    }

    /// <summary>Keeps the nearest, in order.</summary>
    public void insertAgentNeighbor(Agent agent, ref float rangeSq)
    {
        if (agent == this) return;
        var distanceSq = RVOMath.absSq(position_ - agent.position_);
        if (distanceSq >= rangeSq) return;
        if (agentNeighbors_.Count < maxNeighbors_) agentNeighbors_.Add(default);
        // Taken after the Add, which may move the list's storage.
        var neighbors = CollectionsMarshal.AsSpan(agentNeighbors_);
        var i = neighbors.Length - 1;
        // The last slot is either the new empty one or the farthest neighbour, which drops out.
        // With room for two at 4 and 9, a newcomer at 1 shifts 4 back over 9 and leaves 1, 4; the
        // search range then shrinks to 4.
        for (; i > 0 && distanceSq < neighbors[i - 1].DistanceSq; i--)
            neighbors[i] = neighbors[i - 1];
        neighbors[i] = (distanceSq, agent);
        if (neighbors.Length == maxNeighbors_) rangeSq = neighbors[^1].DistanceSq;
    }

    public void computeNewVelocity(float timeStep)
    {
        orcaLines_.Clear();
        AvoidObstacles();
        // Obstacle lines must come first, as linearProgram3 gets their count to tell them from
        // those of agents.
        var walls = orcaLines_.Count;
        foreach (var (_, other) in agentNeighbors_)
            orcaLines_.Add(Avoid(other, timeStep));
        var lines = CollectionsMarshal.AsSpan(orcaLines_);
        var failed = Programs.linearProgram2(lines, maxSpeed_, prefVelocity_, false, ref newVelocity_);
        // A result below the number of lines is the index of the line that could not be met; from
        // there the second program looks for a compromise.
        if (failed < lines.Length) Programs.linearProgram3(lines, walls, failed, maxSpeed_, projLines, ref newVelocity_);
    }

    public void update(float timeStep)
    {
        // A broken number would spread to everybody near it.
        if (!float.IsFinite(newVelocity_.X + newVelocity_.Y)) newVelocity_ = Vector2.Zero;
        velocity_ = newVelocity_;
        position_ += velocity_ * timeStep;
    }

    private Line Avoid(Agent other, float timeStep)
    {
        var relativePosition = other.position_ - position_;
        var relativeVelocity = velocity_ - other.velocity_;
        var distanceSq = RVOMath.absSq(relativePosition);
        var combinedRadius = radius_ + other.radius_;
        if (distanceSq > RVOMath.sqr(combinedRadius)) return AvoidLater(other, relativePosition, relativeVelocity, distanceSq, combinedRadius);

        // They overlap: out of it within this step. On one and the same point each pair has a way of its own.
        var fromCenter = relativeVelocity - relativePosition / timeStep;
        var length = fromCenter.Length();
        // Two radii of 0.5 at distance 0.6 with a step of 0.1 and no relative velocity: length is
        // 6, the change 10 - 6 = 4 away from the other. Half of it each closes the missing 0.4 in
        // one step.
        var unit = length > RVOMath.RVO_EPSILON ? fromCenter / length : ApartFrom(other);
        return LineFor(other, unit * (combinedRadius / timeStep - length), new(unit.Y, -unit.X));
    }

    private Line AvoidLater(Agent other, Vector2 relativePosition, Vector2 relativeVelocity, float distanceSq, float combinedRadius)
    {
        var fromCutoff = relativeVelocity - relativePosition / timeHorizon_;
        var lengthSq = RVOMath.absSq(fromCutoff);
        var dot = Vector2.Dot(fromCutoff, relativePosition);
        // True when the rounded end of the cone is nearest, otherwise one of its sides is. A zero
        // fromCutoff gives a dot of 0 and fails here, so the division by length is never by zero.
        if (dot < 0 && RVOMath.sqr(dot) > RVOMath.sqr(combinedRadius) * lengthSq)
        {
            // Past the round end of the cone.
            var length = MathF.Sqrt(lengthSq);
            var unit = fromCutoff / length;
            return LineFor(other, unit * (combinedRadius / timeHorizon_ - length), new(unit.Y, -unit.X));
        }
        // Length of the tangent to the combined circle: distance 5 and radius 3 give 4. Avoid
        // comes here only when the agents are apart, so the root is of a positive number.
        var leg = MathF.Sqrt(distanceSq - RVOMath.sqr(combinedRadius));
        var (x, y) = (relativePosition.X, relativePosition.Y);
        // A positive determinant means the left side of the cone. For (5, 0) with radius 3 its
        // direction is (0.8, 0.6), and the right side's is (-0.8, 0.6), which keeps the permitted
        // half on the left of both.
        var direction = RVOMath.det(relativePosition, fromCutoff) > 0
            ? new Vector2(x * leg - y * combinedRadius, x * combinedRadius + y * leg) / distanceSq
            : -new Vector2(x * leg + y * combinedRadius, -x * combinedRadius + y * leg) / distanceSq;
        return LineFor(other, Vector2.Dot(relativeVelocity, direction) * direction - relativeVelocity, direction);
    }

    private Line LineFor(Agent other, Vector2 change, Vector2 direction) => new(velocity_ + getAgentWeight(other.weight_) * change, direction);

    private Vector2 ApartFrom(Agent other)
    {
        // The smaller id comes first for both, so ids 1 and 2 both get 33 degrees, and the sign
        // sends them opposite ways. This needs ids that differ.
        var angle = (Math.Min(id_, other.id_) * 31 + Math.Max(id_, other.id_)) % 360 * MathF.PI / 180;
        return new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * (id_ < other.id_ ? 1 : -1);
    }
}
