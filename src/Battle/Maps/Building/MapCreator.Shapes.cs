using System.Diagnostics;

namespace GameFramework;

/// <summary>Makes the shapes of a battle behind the loading screen: when first seen, each would hold up a frame of the fight.</summary>
public static partial class MapCreator
{
    private const int SliceMilliseconds = 30;

    private static readonly HashSet<string> shaped = [];

    private static async Task MakeShapes(GameModeBase mode)
    {
        var slice = Stopwatch.StartNew();
        foreach (var control in roomCacheDict.Values)
            await MakeShapes(control.SceneObject, slice);
        foreach (var name in NamesIn(mode))
            if (shaped.Add(name) && AssetSystem.Have(name) && AssetSystem.Load<SceneObject>(name) is { } template)
                await MakeShapes(template, slice);
    }

    private static async Task MakeShapes(SceneObject tree, Stopwatch slice)
    {
        foreach (var part in PartsBelow(tree))
        {
            part.Prepare();
            if (slice.ElapsedMilliseconds < SliceMilliseconds) continue;
            await Wait.NextFrame();
            slice.Restart();
        }
    }

    /// <returns>The templates of whatever may stand in the rooms of the battle.</returns>
    private static HashSet<string> NamesIn(GameModeBase mode)
    {
        // These come without being named in a map.
        var ids = new HashSet<int> { SawID, DemonID, AngelID };
        for (var chapter = 0; chapter < mode.GetChapterCount(); chapter++)
            foreach (var map in mode.GetRoomAssetNames(chapter).Select(static name => new Room(name).Data))
                for (var layer = 0; layer < map.LayerCount; layer++)
                    ids.UnionWith(map.GetLayerTileIDArray(layer).Cast<int>());
        return [.. ids.Select(static id => !IsUnit(id) ? "ObstacleEntity_" + id : "character_" + (TableDataSystem.GetSingleUnitTableData(id) is { CharacterID: > 0 and var looks } ? looks : id))];
    }
}
