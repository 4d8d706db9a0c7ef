/*
 * Reads and writes single values of the agents that doStep moves, found by the number that
 * addAgent gave out. A step uses what was set before it, and an agent handed to removeAgent still
 * answers until the next step has ended. Neighbours are asked for by count first and then by
 * place. The two methods that take a place look the agent up directly, so they throw for an
 * unknown number or place.
 */
namespace GameFramework;

/// <summary>What each agent is like, by its number. One that isn't there answers 0 and takes nothing.</summary>
public sealed partial class Simulator
{
    /// <summary>
    /// Hands out the agent itself and not a copy, so a change made to it skips the check in
    /// setAgentPosition. Null for an unknown number.
    /// </summary>
    public Agent? getAgent(int id) => agents_.GetValueOrDefault(id);

    public Vector2 getAgentPosition(int id) => agents_.GetValueOrDefault(id)?.position_ ?? default;

    public void setAgentPosition(int id, Vector2 position)
    {
        // The sum is not finite if either part is NaN or infinite, so one test covers both; the
        // old position then stays.
        if (agents_.TryGetValue(id, out var agent) && float.IsFinite(position.X + position.Y)) agent.position_ = position;
    }

    public Vector2 getAgentVelocity(int id) => agents_.GetValueOrDefault(id)?.velocity_ ?? default;

    public void setAgentVelocity(int id, Vector2 velocity)
    {
        if (agents_.TryGetValue(id, out var agent)) agent.velocity_ = velocity;
    }

    /// <summary>
    /// For an agent of a RVONavAgent this lasts only until its next UpdatePositionAndRotation,
    /// which sets it anew.
    /// </summary>
    public void setAgentPrefVelocity(int id, Vector2 velocity)
    {
        if (agents_.TryGetValue(id, out var agent)) agent.prefVelocity_ = velocity;
    }

    /// <summary>
    /// Distance by time, while RVONavAgent.MaxSpeed is by step and converted before it gets here.
    /// </summary>
    public void setAgentMaxSpeed(int id, float speed)
    {
        if (agents_.TryGetValue(id, out var agent)) agent.maxSpeed_ = speed;
    }

    /// <summary>With 0 it goes straight through everybody.</summary>
    public void setAgentMaxNeighbors(int id, int count)
    {
        if (agents_.TryGetValue(id, out var agent)) agent.maxNeighbors_ = count;
    }

    /// <summary>
    /// Stored as given; the bounds of 0.01 and 1 are kept by RVONavAgent.AvoidanceWeight.
    /// </summary>
    public void setAgentWeight(int id, float weight)
    {
        if (agents_.TryGetValue(id, out var agent)) agent.weight_ = weight;
    }

    public void setAgentRadius(int id, float radius)
    {
        if (agents_.TryGetValue(id, out var agent)) agent.radius_ = radius;
    }

    public Vector2 getAgentPrefVelocity(int id) => agents_.GetValueOrDefault(id)?.prefVelocity_ ?? default;

    public float getAgentMaxSpeed(int id) => agents_.GetValueOrDefault(id)?.maxSpeed_ ?? default;

    public float getAgentRadius(int id) => agents_.GetValueOrDefault(id)?.radius_ ?? default;

    public int getAgentMaxNeighbors(int id) => agents_.GetValueOrDefault(id)?.maxNeighbors_ ?? default;

    public float getAgentNeighborDist(int id) => agents_.GetValueOrDefault(id)?.neighborDist_ ?? default;

    public void setAgentNeighborDist(int id, float value)
    {
        if (agents_.TryGetValue(id, out var agent)) agent.neighborDist_ = value;
    }

    public float getAgentTimeHorizon(int id) => agents_.GetValueOrDefault(id)?.timeHorizon_ ?? default;

    public void setAgentTimeHorizon(int id, float value)
    {
        if (agents_.TryGetValue(id, out var agent)) agent.timeHorizon_ = value;
    }

    public float getAgentTimeHorizonObst(int id) => agents_.GetValueOrDefault(id)?.timeHorizonObst_ ?? default;

    /// <summary>
    /// Edges count within this value times top speed plus radius: 1, 5 and 0.5 reach 5.5. It has to
    /// be above 0, since the lines for edges are divided by it.
    /// </summary>
    public void setAgentTimeHorizonObst(int id, float value)
    {
        if (agents_.TryGetValue(id, out var agent)) agent.timeHorizonObst_ = value;
    }

    public float getAgentWeight(int id) => agents_.GetValueOrDefault(id)?.weight_ ?? default;

    public int getAgentNumAgentNeighbors(int id) => agents_.GetValueOrDefault(id)?.Neighbors.Count ?? 0;

    /// <returns>The number of one that it looks out for, the nearest first.</returns>
    public int getAgentAgentNeighbor(int id, int neighbor) => agents_[id].Neighbors[neighbor].Agent.id_;

    public int getAgentNumObstacleNeighbors(int id) => agents_.GetValueOrDefault(id)?.ObstacleNeighbors.Count ?? 0;

    /// <returns>The number of an edge's first corner.</returns>
    public int getAgentObstacleNeighbor(int id, int neighbor) => agents_[id].ObstacleNeighbors[neighbor].Obstacle.id_;

    /// <summary>
    /// Empty for an unknown number, so callers can loop without asking for null.
    /// </summary>
    public IReadOnlyList<Line> getAgentOrcaLines(int id) => agents_.GetValueOrDefault(id)?.OrcaLines ?? [];
}
