/*
 * Measures three small operations of the framework: a cached load, a round through a pool and a
 * frame with 2000 update functions. Start does the first load, the pool's growth and the first
 * frame, so the benchmarks meet a warm state.
 */
using BenchmarkDotNet.Attributes;
using Common.Util;
using GameFramework;
using Zelk.Assets;

namespace Zelk.Benchmarks;

/// <summary>What every feature calls all the time: it should allocate nothing.</summary>
[MemoryDiagnoser, ShortRunJob]
public class FrameworkBenchmarks
{
    private readonly GenericPool<List<int>> pool = new();
    private long calls;

    [GlobalSetup]
    public void Start()
    {
        AssetSystem.Initialize();
        AssetSystem.Load<TextAsset>("BuildConfig");
        pool.EnsureCapacity(1);
        // Each function only counts, so the frame's time is mainly the cost of calling them.
        for (var i = 0; i < 2000; i++)
            Updater.AddUpdate("benchmark", _ => calls++, ignoreTimeScale: true);
        Engine.Step(1 / 60f);
    }

    [Benchmark]
    public object? Asset_from_the_cache() => AssetSystem.Load<TextAsset>("BuildConfig");

    [Benchmark]
    public void Take_from_a_pool_and_return() => pool.RecycleInstance(pool.GetInstance());

    [Benchmark]
    public void Frame_with_2000_functions() => Engine.Step(1 / 60f);
}
