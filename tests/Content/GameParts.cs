using System.Reflection;

namespace Zelk.Content.Tests;

/// <summary>A fresh engine that knows the components of every part of the game. Its tests run one after the other.</summary>
[CollectionDefinition(nameof(GameParts))]
public sealed class GameParts : ICollectionFixture<GameParts>, IDisposable
{
    public GameParts()
    {
        foreach (var part in Directory.GetFiles(AppContext.BaseDirectory, "Zelk*.dll"))
            Assembly.LoadFrom(part);
    }

    public void Dispose() => Engine.Reset();
}
