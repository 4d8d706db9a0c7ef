/*
 * Measures a physics step together with the movement and the sphere casts that a crowd causes.
 * Build sets 40 walls and a grid of units and lets them settle for 60 frames. Frame then moves the
 * units, sweeps 300 spheres from their new positions and steps the engine last. The positions
 * carry over from call to call.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Zelk.Objects;
using Zelk.Physics;

namespace Zelk.Benchmarks;

/// <summary>One frame of a crowded room: units press on each other while bullets sweep and units look for a line of sight.</summary>
[MemoryDiagnoser]
public class CollisionBenchmarks
{
    private const int Bullets = 300;

    private readonly List<CastHit> hits = [];
    private readonly List<Transform> units = [];
    private readonly int targets = Layers.Mask("Unit", "Wall", "MapObject", "BulletResist");
    private int frame;

    [Params(100, 300, 1000)] public int Units { get; set; }

    [GlobalSetup]
    public void Build()
    {
        Engine.Reset();
        units.Clear();
        // Rounded down, so the grid can get more lines than columns: 300 units give 17 columns,
        // and the 18th line holds the last 11.
        var row = (int)MathF.Sqrt(Units);
        var side = row * 1.5f;
        for (var i = 0; i < 40; i++)
        {
            var wall = new SceneObject("wall") { Layer = Layers.Index("Wall") };
            // Whole-number division picks one of four lines with ten walls each. With 100 units,
            // side is 15: x runs from -15 to 12 in steps of 3, z from -15 to 7.5.
            wall.Transform.Position = new(i % 10 * side / 5 - side, 0.5f, i / 10 * side / 2 - side);
            wall.AddComponent<BoxCollider>();
        }
        for (var i = 0; i < Units; i++)
        {
            var unit = new SceneObject("unit") { Layer = Layers.Index("Unit") };
            unit.Transform.Position = new(i % row * 1.1f - side / 2, 0.5f, i / row * 1.1f - side / 2);
            unit.AddComponent<Body>();
            unit.AddComponent<SphereCollider>();
            units.Add(unit.Transform);
        }
        Engine.StepFrames(60);
    }

    [Benchmark]
    public void Frame()
    {
        frame++;
        foreach (var unit in units)
        {
            // Everybody walks in a small circle, and so keeps running into the neighbours.
            var (sin, cos) = MathF.SinCos(frame * 0.05f + unit.Version);
            // The direction has length one, so each step is 0.05 long.
            unit.LocalPosition += new Vector3(sin, 0, cos) * 0.05f;
        }
        for (var i = 0; i < Bullets; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 0.7f);
            // With 100 units each one casts three times; with 1000 only the first 300 cast.
            Casts.Sphere(units[i % units.Count].Position, 0.2f, new(sin, 0, cos), 0.3f, targets, hits);
        }
        Engine.Step(1 / 60f);
    }
}
