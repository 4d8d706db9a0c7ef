/*
 * Tests how agents in the shared Simulator avoid each other, without walls. The caller sets a
 * wanted velocity for each agent, doStep turns these into moves that avoid collisions, and the
 * positions are read back by agent id.
 */
using System.Numerics;
using GameFramework;

namespace Zelk.Battle.Tests.Crowds;

public sealed class CrowdTests : GameTest
{
    private const float Radius = 0.3f;

    private static Simulator Crowd => Simulator.Instance;

    [Theory]
    [InlineData(2)]
    [InlineData(24)]
    public void Agents_of_a_circle_change_sides_without_touching(int count)
    {
        // They set out at slightly different distances: in perfect order all would stop before each other, as people do in a door.
        var random = new Random(1);
        // ToArray fixes the places once. Left lazy, the query would draw new random distances at
        // each use, and starts and goals would no longer match.
        var places = Enumerable.Range(0, count).Select(i => MathF.Tau * i / count)
            .Select(angle => new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * (7 + 3 * random.NextSingle())).ToArray();
        var agents = places.Select(place => Crowd.addAgent(place, 5, 10, 3, 1, Radius, 2, Vector2.Zero)).ToArray();
        Crowd.setTimeStep(1 / 60f);
        var nearest = float.MaxValue;

        // These are 30 seconds. The longest way is 20 units, 10 seconds at speed 2, which leaves
        // time for detours.
        for (var step = 0; step < 60 * 30; step++)
        {
            for (var i = 0; i < count; i++)
            {
                var way = -places[i] - Crowd.getAgentPosition(agents[i]);
                var shake = new Vector2(random.NextSingle(), random.NextSingle()) * 0.02f;
                // Full speed 2 until 2 units before the goal, then a speed equal to the distance
                // left, so that agents slow down instead of overshooting. The small shake breaks
                // ties between agents that face each other exactly.
                Crowd.setAgentPrefVelocity(agents[i], (way.Length() > 2 ? Vector2.Normalize(way) * 2 : way) + shake);
            }
            Crowd.doStep();
            for (var i = 0; i < count; i++)
                for (var j = 0; j < i; j++)
                    nearest = MathF.Min(nearest, Vector2.Distance(Crowd.getAgentPosition(agents[i]), Crowd.getAgentPosition(agents[j])));
        }

        Assert.All(agents, (agent, i) => Assert.InRange(Vector2.Distance(Crowd.getAgentPosition(agent), -places[i]), 0, 0.2f));
        // Two agents touch when their centers are 0.6 apart; 0.02 of overlap is tolerated.
        Assert.True(nearest > 2 * Radius - 0.02f, $"{nearest} apart");
    }

    [Fact]
    public void Agents_on_one_spot_part_and_a_paused_step_changes_nothing()
    {
        var agents = Enumerable.Range(0, 12).Select(_ => Crowd.addAgent(Vector2.One, 5, 10, 1, 1, Radius, 2, Vector2.Zero)).ToArray();
        // A step of no length must leave even overlapping agents where they are, and must not turn
        // their positions into NaN, which would fail the comparison.
        Crowd.setTimeStep(0);
        Crowd.doStep();
        Assert.All(agents, agent => Assert.Equal(Vector2.One, Crowd.getAgentPosition(agent)));

        Crowd.setTimeStep(1 / 60f);
        for (var step = 0; step < 120; step++)
            Crowd.doStep();

        // No velocity was asked for, so avoidance alone drives them apart. After 2 seconds more
        // than half of the full distance of 0.6 is demanded.
        Assert.All(agents, agent => Assert.All(agents, other =>
            Assert.True(agent == other || Vector2.Distance(Crowd.getAgentPosition(agent), Crowd.getAgentPosition(other)) > Radius)));
    }
}
