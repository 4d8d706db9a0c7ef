/*
 * Measures one step of the crowd simulator while agents cross each other's way. Begin places them
 * on a square grid and runs 120 steps, two simulated seconds, before measuring. Step sets the
 * wanted velocity of each agent first, because doStep works with what has been set until then.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using GameFramework;
using Zelk.Maths;

namespace Zelk.Benchmarks;

/// <summary>One step of a crowd that pushes through itself, each agent among ten neighbours.</summary>
[MemoryDiagnoser, ShortRunJob]
public class CrowdBenchmarks
{
    private const float Spacing = 1.5f;

    private readonly List<(int Agent, Vector2 Goal)> crowd = [];

    [Params(100, 1000, 5000)] public int Agents { get; set; }

    [GlobalSetup]
    public void Begin()
    {
        Engine.Reset();
        crowd.Clear();
        // A fixed seed makes the random numbers the same in each run.
        Chance.Seed(1);
        // Rounded up so that the square has room for all: 1000 agents need a side of 32, with 1024
        // places.
        var side = (int)MathF.Ceiling(MathF.Sqrt(Agents));
        for (var i = 0; i < Agents; i++)
        {
            var place = new Vector2(i % side - side / 2f, i / side - side / 2f) * Spacing;
            // The goal is the place mirrored at the centre, which sends all through the middle.
            crowd.Add((Simulator.Instance.addAgent(place, 5, 10, 1, 1, 0.3f, 2, Vector2.Zero), -place));
        }
        Simulator.Instance.setTimeStep(1 / 60f);
        for (var i = 0; i < 120; i++)
            Step();
    }

    [Benchmark]
    public void Step()
    {
        foreach (var (agent, goal) in crowd)
        {
            var way = goal - Simulator.Instance.getAgentPosition(agent);
            // Speed is 2 until the goal is within 1; from there the remaining way itself is the
            // velocity. This slows the agent down and never normalizes a zero vector.
            Simulator.Instance.setAgentPrefVelocity(agent, way.Length() > 1 ? Vector2.Normalize(way) * 2 : way);
        }
        Simulator.Instance.doStep();
    }
}
