/*
 * Measures drawing 50 outlined labels, once with new texts and once unchanged. MakeLabels builds
 * them and calls ChangeAll, so that Rest finds texts that have already been drawn.
 */
using BenchmarkDotNet.Attributes;
using Zelk.Canvases;
using Zelk.Objects;
using Zelk.Texts;

namespace Zelk.Benchmarks;

/// <summary>What texts cost a frame: 50 outlined labels that change, and the same ones at rest.</summary>
[MemoryDiagnoser]
public class TextBenchmarks
{
    private const int Count = 50;

    private readonly Label[] labels = new Label[Count];
    private int frame;

    [GlobalSetup]
    public void MakeLabels()
    {
        Engine.Reset();
        var canvas = SceneObject.CreateRect("canvas");
        canvas.AddComponent<Canvas>();
        for (var i = 0; i < Count; i++)
        {
            var thing = SceneObject.CreateRect("label");
            thing.Transform.SetParent(canvas.Transform);
            labels[i] = thing.AddComponent<Label>();
            labels[i].Rect.Size = new(200, 40);
            labels[i].OutlineWidth = 3;
        }
        ChangeAll();
    }

    [Benchmark]
    public int ChangeAll()
    {
        // Each label's number grows by 7 a call, so no text stays the same. Frame 1 shows 7 to 56
        // and frame 2 shows 14 to 63: seven numbers are new, the others move to another label.
        frame++;
        for (var i = 0; i < Count; i++)
            labels[i].SetText($"{frame * 7 + i}/9999 秒");
        return CanvasSystem.Draw().Version;
    }

    [Benchmark]
    public int Rest() => CanvasSystem.Draw().Version;
}
