/*
 * Holds the crowd and moves it in steps. Agents are added and given their wishes between steps;
 * doStep then copies them to an array, builds the tree over it, has each agent decide on a
 * velocity and only afterwards applies these. Deciding may run on several threads, while applying
 * and removing stay on the calling one. Instance is the one simulator that all callers share, so
 * Clear empties the crowd for everybody.
 */
using System.Collections.Concurrent;

namespace GameFramework;

/// <summary>Has units go round each other instead of through each other. Large crowds are shared out among the processors.</summary>
public sealed partial class Simulator
{
    private const float FirstTimeStep = 0.1f;
    private readonly Dictionary<int, Agent> agents_ = [];
    private readonly Stack<int> removeList_ = new();
    /// <summary>
    /// Filled anew in each moving step and reordered by the tree, so a place in it says nothing
    /// about an agent's number.
    /// </summary>
    private readonly CacheArray<Agent> cache = CacheArray<Agent>.Acquire(0, 100);
    private readonly KdTree kdTree_ = new();
    /// <summary>
    /// Only a holder of values: it has no number and is not in agents_, so it takes no part in a
    /// step.
    /// </summary>
    private Agent? defaultAgent_;
    private int mAgentIdCounter;
    private float timeStep_ = FirstTimeStep;
    private int mostThreads = 4;
    private int agentsPerThread = 500;

    private Simulator() => Statics.Register(typeof(Simulator), Clear);

    public static Simulator Instance { get; } = new();

    public float globalTime_ { get; private set; }

    public int getNumAgents() => agents_.Count;

    /// <summary>
    /// Numbers start at 1 and go up without reuse until Clear, so -1 is free to mean none.
    /// </summary>
    public int addAgent(Vector2 position, float neighborDist, int maxNeighbors, float timeHorizon, float timeHorizonObst, float radius, float maxSpeed, Vector2 velocity)
    {
        agents_[++mAgentIdCounter] = new Agent
        {
            id_ = mAgentIdCounter, position_ = position, neighborDist_ = neighborDist, maxNeighbors_ = maxNeighbors, timeHorizon_ = timeHorizon,
            timeHorizonObst_ = timeHorizonObst, radius_ = radius, maxSpeed_ = maxSpeed, velocity_ = velocity,
        };
        return mAgentIdCounter;
    }

    /// <summary>Adds an agent with the default values.</summary>
    /// <returns>-1 when there are none yet.</returns>
    public int addAgent(Vector2 position) => defaultAgent_ is not { } values ? -1 : addAgent(
        position, values.neighborDist_, values.maxNeighbors_, values.timeHorizon_, values.timeHorizonObst_, values.radius_, values.maxSpeed_, values.velocity_);

    public void setAgentDefaults(float neighborDist, int maxNeighbors, float timeHorizon, float timeHorizonObst, float radius, float maxSpeed, Vector2 velocity) =>
        defaultAgent_ = new Agent
        {
            neighborDist_ = neighborDist, maxNeighbors_ = maxNeighbors, timeHorizon_ = timeHorizon, timeHorizonObst_ = timeHorizonObst,
            radius_ = radius, maxSpeed_ = maxSpeed, velocity_ = velocity,
        };

    /// <summary>Takes an agent away after the next step; until then the others still avoid it. An unknown one is ignored.</summary>
    public void removeAgent(int id)
    {
        // Removing an agent twice before a step is harmless: its number is pushed twice, and the
        // second Remove finds nothing.
        if (!agents_.TryGetValue(id, out var agent)) return;
        // The agent stays in the array and the tree, but Decide and the moving loop pass over it.
        agent.removed_ = true;
        removeList_.Push(id);
    }

    /// <summary>How a large crowd is shared out.</summary>
    public void SetParallelWork(int threadCount, int parallelCount) => (mostThreads, agentsPerThread) = (Math.Max(threadCount, 1), Math.Max(parallelCount, 1));

    public float getGlobalTime() => globalTime_;

    public void setGlobalTime(float seconds) => globalTime_ = seconds;

    public float getTimeStep() => timeStep_;

    public void setTimeStep(float seconds) => timeStep_ = seconds;

    /// <summary>Moves everybody by one step; in a step without length nobody moves.</summary>
    public void doStep()
    {
        if (agents_.Count > 0 && timeStep_ > 0) MoveAll();
        // Runs even when nobody moved, so removed agents also go in a step without length.
        while (removeList_.TryPop(out var id))
            agents_.Remove(id);
        globalTime_ += timeStep_;
    }

    /// <summary>
    /// Numbering starts at 1 again, so numbers from before must be dropped. The default agent and
    /// the values of SetParallelWork stay.
    /// </summary>
    public void Clear()
    {
        agents_.Clear();
        removeList_.Clear();
        obstacles_.Clear();
        processed = [];
        (mAgentIdCounter, timeStep_, globalTime_) = (0, FirstTimeStep, 0);
    }

    private void MoveAll()
    {
        cache.Resize(agents_.Count);
        var count = 0;
        foreach (var agent in agents_.Values)
            cache[count++] = agent;
        // Needs the filled array and has to be done before anyone decides, as it changes the order
        // that Decide goes by.
        kdTree_.buildAgentTree(cache);
        // Nobody moves before all have decided.
        if (count <= agentsPerThread) Decide(0, count);
        else Share(count);
        for (var i = 0; i < count; i++)
            if (!cache[i].removed_)
                cache[i].update(timeStep_);
    }

    private void Share(int count)
    {
        // Both divisions round up: 1201 agents at 500 each give 3 parts of 401, 401 and 399. 5000
        // would need 10, but with at most 4 they become parts of 1250.
        var threads = Math.Min((count + agentsPerThread - 1) / agentsPerThread, mostThreads);
        var part = (count + threads - 1) / threads;
        // Returns only when all parts are done, so no agent moves while another still decides.
        Parallel.ForEach(Partitioner.Create(0, count, part), range => Decide(range.Item1, range.Item2));
    }

    /// <summary>
    /// Takes begin but not end. Parts may run at the same time, so what is called here may write
    /// only to its own agent and must leave the tree, the array and the obstacles alone.
    /// </summary>
    private void Decide(int begin, int end)
    {
        for (var i = begin; i < end; i++)
        {
            var agent = cache[i];
            if (agent.removed_) continue;
            // Both searches come first, since the new velocity depends on the neighbours they
            // find.
            agent.computeObstacleNeighbors(processed);
            agent.computeNeighbors(kdTree_);
            agent.computeNewVelocity(timeStep_);
        }
    }
}
