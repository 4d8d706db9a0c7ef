/*
 * Resets the engine around the tests that derive from it: xUnit makes a new instance per case, so
 * constructor and Dispose enclose each one, and running in parallel would mix up the shared static
 * state.
 */
using Zelk.Objects;
using Zelk.Platform;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Zelk.Tests;

/// <summary>Every test starts from a fresh engine, since its systems are static.</summary>
public abstract class EngineTest : IDisposable
{
    protected EngineTest()
    {
        Engine.Reset();
        Display.PixelSize = Display.DesignSize;
    }

    public void Dispose()
    {
        Engine.Reset();
        GC.SuppressFinalize(this);
    }

    protected static SceneObject Child(SceneObject parent, string name)
    {
        var child = new SceneObject(name);
        child.Transform.SetParent(parent.Transform);
        return child;
    }
}
