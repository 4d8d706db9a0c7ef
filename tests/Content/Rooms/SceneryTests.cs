/*
 * Puts the landmarks of each furnished room map into the path finder and lets RoomWays look for
 * blocked ways. The faults of all maps are collected first, so one run reports them together.
 */
using GameFramework;
using Zelk.Assets;
using Zelk.Content.Checks;
using Zelk.Objects;
using Zelk.Templates;

namespace Zelk.Content.Tests.Rooms;

[Collection(nameof(GameParts))]
public sealed class SceneryTests
{
    [Fact]
    public void Landmarks_leave_the_way_through_their_rooms_open()
    {
        Engine.Reset();
        var grid = AssetLookup.Get<SceneObject>("RoomTileMap")!.Clone().GetComponent<TileMap>()!;
        var faults = new List<string>();
        var furnished = 0;
        foreach (var map in RoomMap.FilesIn(ContentFolder.Find().Root).Select(RoomMap.Read).Where(map => map.Scenery.Length > 0))
        {
            furnished++;
            grid.ResizeMap(map.Width, map.Height);
            // Centres the grid on the origin: a map of 17 x 14 cells starts at (-8.5, 0, 7).
            grid.Transform.Position = new(-map.Width / 2f, 0, map.Height / 2f);
            var path = BattleManager.RoomGenerate.AStarPath;
            path.Init(map.Width, map.Height);
            // The last part but one of the map's name picks the stage: Abyss_Normal_M_6_9 gives
            // Stage06.
            var name = $"Stage0{map.Name.Split('_')[^2]}_{map.Size}_Obstacles{map.Scenery}";
            if (AssetLookup.Get<SceneObject>(name)?.Clone() is not { } scenery)
            {
                faults.Add($"{map.Name}: there is no {name}");
                continue;
            }
            MapCreator.AddRoomSceneObstacleInfoToPathFinding(scenery);
            var taken = from x in Enumerable.Range(0, map.Width) from y in Enumerable.Range(0, map.Height) where path.IsObstacle(x, y) select (x, y);
            faults.AddRange(new RoomWays(map, taken.ToHashSet()).FindProblems().Select(problem => $"{map.Name} {problem}"));
            scenery.Destroy();
        }
        Engine.Reset();
        Assert.Equal([], faults);
        // Guards against passing because no map had any scenery.
        Assert.NotEqual(0, furnished);
    }
}
