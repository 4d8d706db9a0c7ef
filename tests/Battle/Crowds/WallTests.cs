/*
 * Tests what stands in the way of the crowd: the outlines that obstacle components generate, walls
 * in the Simulator, and RVONavAgent, which ties an object to an agent. The Simulator is one shared
 * instance, so the tests that fill it themselves clear it first. Walls count only after
 * processObstacles, and positions change only in doStep.
 */
using System.Numerics;
using GameFramework;
using Zelk.Objects;

namespace Zelk.Battle.Tests.Crowds;

public sealed class WallTests : GameTest
{
    [Fact]
    public void Shapes_stand_where_their_object_does()
    {
        var box = new SceneObject("Box").AddComponent<BoxObstacle>();
        box.GenerateVertex(false);
        // The corners run counterclockwise from the upper right, the order in which the simulator
        // takes the inside of a shape as solid. The circle's second point, left of its top, shows
        // the same direction.
        Assert.Equal([new(1.5f, 1.5f), new(0.5f, 1.5f), new(0.5f, 0.5f), new(1.5f, 0.5f)], box.Vertices);

        var circle = new SceneObject("Circle").AddComponent<CircleObstacle>();
        circle.GenerateVertex(false);
        Assert.Equal((6, new Vector2(0, 0.5f)), (circle.Vertices.Count, circle.Vertices[0]));
        Assert.True(circle.Vertices[1].X < 0);

        var ring = new SceneObject("Ring").AddComponent<EdgeObstacle>();
        ring.points = [new(0, 0, 0), new(1, 0, 0), new(0, 0, 1)];
        ring.GenerateVertex(true);
        // Three points give four vertices, which fits a ring closed by repeating the first. Six in
        // the simulator fit three edges with two ends each, so the box and the circle, generated
        // with false, have added none.
        Assert.Equal((4, 6), (ring.Vertices.Count, Simulator.Instance.getNumObstacleVertices()));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_walks_through_a_wall(bool isThin)
    {
        var crowd = Simulator.Instance;
        crowd.Clear();
        crowd.addObstacle(isThin ? [new(-3, 0), new(3, 0)] : [new(-3, -0.5f), new(3, -0.5f), new(3, 0.5f), new(-3, 0.5f)]);
        crowd.processObstacles();
        crowd.setTimeStep(1 / 60f);
        // One runs straight into the wall, one past its end.
        int[] runners = [Add(0.4f), Add(3.6f)];

        var nearest = float.MaxValue;
        for (var i = 0; i < 300; i++)
        {
            crowd.doStep();
            nearest = MathF.Min(nearest, MathF.Abs(crowd.getAgentPosition(runners[0]).Y));
        }

        // The runner must stop its radius of 0.3 before the thin wall, or 0.5 + 0.3 = 0.8 from the
        // middle of the thick one, less 0.01 for rounding. The upper bound proves that it got to
        // the wall at all.
        Assert.InRange(nearest, isThin ? 0.29f : 0.79f, 1.5f);
        Assert.True(crowd.getAgentPosition(runners[1]).Y > 5);
        Assert.Equal((false, true), (crowd.queryVisibility(new(0, -2), new(0, 2), 0.3f), crowd.queryVisibility(new(4, -2), new(4, 2), 0.3f)));

        int Add(float x)
        {
            var id = crowd.addAgent(new(x, -4), 5, 10, 1, 1, 0.3f, 3, Vector2.Zero);
            // Set once, as the wanted velocity stays in force over all steps.
            crowd.setAgentPrefVelocity(id, new(0, 3));
            return id;
        }
    }

    [Fact]
    public void A_guided_object_follows_another_and_stands_firm_when_stopped()
    {
        Simulator.Instance.Clear();
        Simulator.Instance.setTimeStep(1 / 60f);
        var (dog, master) = (new SceneObject("Dog"), new SceneObject("Master"));
        master.Transform.Position = new(4, 0, 0);
        var agent = RVONavAgent.Acquire(dog.Transform, 0.3f, 3);
        agent.SetMoveTarget(master.Transform);

        // The simulator steps first, so that the object can then take over the new place. Six
        // seconds at speed 3 are ample for 4 units.
        for (var i = 0; i < 360; i++)
        {
            Simulator.Instance.doStep();
            agent.UpdatePositionAndRotation(1 / 60f);
            agent.LogicUpdate(1 / 60f);
        }

        Assert.True(Vector3.Distance(master.Transform.Position, dog.Transform.Position) < 0.2f, dog.Transform.Position.ToString());
        agent.AvoidanceWeight = 5;
        // Weights are capped at 1. Stopping and starting again does not bring that 1 back but
        // leaves 0.5.
        Assert.Equal(1, agent.AvoidanceWeight);
        agent.StopMoving = true;
        agent.StopMoving = false;
        Assert.Equal(0.5f, agent.AvoidanceWeight);
    }
}
