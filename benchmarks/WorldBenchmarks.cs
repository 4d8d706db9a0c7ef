/*
 * Measures the work on a crowd of models before drawing, with and without a step of the engine.
 * Build places the camera, the animated units and ten effects and runs 120 frames. It then
 * collects and draws once, so the first use of both kept lists is not measured. Frame and
 * FrameWithoutMovement share this scene, and the difference between them is the cost of
 * Engine.Step.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Zelk.Animation;
using Zelk.Assets;
using Zelk.Graphics;
using Zelk.Graphics.Models;
using Zelk.Objects;
using Zelk.Templates;

namespace Zelk.Benchmarks;

/// <summary>What a crowd of animated models costs a frame before anything is drawn: clips, the list of what a camera sees, and effects.</summary>
[MemoryDiagnoser]
public class WorldBenchmarks
{
    private readonly ModelList seen = new();
    private readonly FlatOrder flats = new();
    private Camera camera = null!;

    [Params(20, 100)] public int Units { get; set; }

    [GlobalSetup]
    public void Build()
    {
        Engine.Reset();
        var rig = new SceneObject("rig");
        rig.Transform.Position = new(0, 40, -30);
        rig.Transform.LocalAngles = new(50, 0, 0);
        camera = rig.AddComponent<Camera>();
        string[] kinds = ["character_3001", "character_3003", "character_3004", "character_3005", "character_1006"];
        for (var i = 0; i < Units; i++)
        {
            // The five kinds take turns, so 20 units hold four of each and 100 hold twenty.
            var unit = AssetLookup.Get<SceneObject>(kinds[i % kinds.Length])!.Clone();
            // Ten to a line: x runs from -5 to 4, and each further line lies one higher in z.
            unit.Transform.Position = new(i % 10 - 5, 0, i / 10 - 5);
            unit.GetComponent<Animator>()!.SetTrigger("Run");
        }
        for (var i = 0; i < 10; i++)
            AssetLookup.Get<SceneObject>("BuffEffect_Fire")!.Clone().Transform.Position = new Vector3(i - 5, 0, 0);
        Engine.StepFrames(120);
        seen.Collect(camera);
        flats.Draw(camera);
    }

    [Benchmark]
    public int Frame()
    {
        Engine.Step(1 / 60f);
        seen.Collect(camera);
        // The sum uses both results, so neither half of the work goes unused.
        return seen.Groups.Length + flats.Draw(camera).Commands.Length;
    }

    [Benchmark]
    public int FrameWithoutMovement()
    {
        seen.Collect(camera);
        return seen.Groups.Length + flats.Draw(camera).Commands.Length;
    }
}
