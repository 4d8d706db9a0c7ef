using BenchmarkDotNet.Attributes;
using GameFramework;
using Zelk.Objects;
using Zelk.Templates;

namespace Zelk.Benchmarks;

/// <summary>Opens the largest screen there is, the gallery, for the second time: its template is cloned and wakes. Aim: under 10 ms.</summary>
[MemoryDiagnoser]
public class TemplateBenchmarks
{
    private SceneObject template = null!;

    [GlobalSetup]
    public void Load()
    {
        Engine.Reset();
        AssetSystem.Initialize();
        GameLauncher.InitializeScreens();
        template = AssetSystem.Load<SceneObject>("Gallery")!;
        Console.WriteLine($"// {Count(template)} objects");
    }

    [Benchmark]
    public void CloneScreen()
    {
        template.Clone().Destroy();
        Engine.Step(0);
    }

    private static int Count(SceneObject from)
    {
        var count = 1;
        foreach (var child in from.Transform.Children)
            count += Count(child.SceneObject);
        return count;
    }
}
