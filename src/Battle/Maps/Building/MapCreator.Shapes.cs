using System.Diagnostics;

namespace GameFramework;

/// <summary>Makes the shapes of a battle behind the loading screen, on all cores: when first seen, each would hold up a frame of the fight.</summary>
public static partial class MapCreator
{
    private const int SliceMilliseconds = 30;

    private static readonly HashSet<string> shaped = [];
    private static readonly List<Task> shaping = [];

    private static async Task MakeShapes(GameModeBase mode)
    {
        var slice = Stopwatch.StartNew();
        if (BattleManager.HeroEntity is { } hero) BeginShapes(hero.SceneObject);
        foreach (var name in NamesIn(mode))
        {
            if (shaped.Add(name) && AssetSystem.Have(name) && AssetSystem.Load<SceneObject>(name) is { } template) BeginShapes(template);
            if (slice.ElapsedMilliseconds < SliceMilliseconds) continue;
            await Wait.NextFrame();
            slice.Restart();
        }
        await FinishShapes();
    }

    /// <summary>Waits for all shapes that were begun.</summary>
    /// <param name="onProgress">Hears in each frame how many of them are made, from 0 to 1.</param>
    public static async Task FinishShapes(Action<float>? onProgress = null)
    {
        Task[] begun = [.. shaping];
        shaping.Clear();
        var all = Task.WhenAll(begun);
        // The loading screen moves on meanwhile.
        while (!all.Wait(SliceMilliseconds))
        {
            onProgress?.Invoke((float)begun.Count(static task => task.IsCompleted) / begun.Length);
            await Wait.NextFrame();
        }
    }

    private static void BeginShapes(SceneObject tree)
    {
        foreach (var part in PartsBelow(tree))
            shaping.Add(part.Prepare());
    }

    /// <returns>The templates of whatever may stand in the rooms of the battle.</returns>
    private static HashSet<string> NamesIn(GameModeBase mode)
    {
        // These come without being named in a map.
        var ids = new HashSet<int> { SawID, DemonID, AngelID };
        var scenery = new HashSet<string>();
        for (var chapter = 0; chapter < mode.GetChapterCount(); chapter++)
            foreach (var room in mode.GetRoomAssetNames(chapter).Select(static name => new Room(name)))
            {
                scenery.Add(SceneryOf(room));
                for (var layer = 0; layer < room.Data.LayerCount; layer++)
                    ids.UnionWith(room.Data.GetLayerTileIDArray(layer).Cast<int>());
            }
        return [.. scenery, .. ids.Select(static id => !IsUnit(id) ? "ObstacleEntity_" + id : "character_" + (TableDataSystem.GetSingleUnitTableData(id) is { CharacterID: > 0 and var looks } ? looks : id))];
    }
}
