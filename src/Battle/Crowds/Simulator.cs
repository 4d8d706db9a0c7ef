namespace GameFramework;


/// <summary>Has units go round each other instead of through each other.</summary>
public sealed class Simulator
{
    public static Simulator Instance { get; } = new();

    public int addAgent(Vector2 position, float neighborDist, int maxNeighbors, float timeHorizon, float timeHorizonObst, float radius, float maxSpeed, Vector2 velocity) => 0;

    public void removeAgent(int id) { }

    public Vector2 getAgentPosition(int id) => default;

    public void setAgentPosition(int id, Vector2 position) { }

    public void setAgentPrefVelocity(int id, Vector2 velocity) { }

    public void setAgentMaxSpeed(int id, float speed) { }

    public void setTimeStep(float seconds) { }

    public void doStep() { }

    public void Clear() { }
}
