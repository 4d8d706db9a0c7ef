using System.Threading;
using Zelk.Graphics;
using Zelk.Graphics.Models;

namespace GameFramework;

/// <summary>Builds rooms from their maps, answers what stands where in them, and makes the units of a battle.</summary>
public static partial class MapCreator
{
    public const int WaterID = 1006;

    /// <summary>A saw alone; maps only have it together with its track.</summary>
    public const int SawID = 2001;

    public const int SawTrackID = 2002;

    /// <summary>A saw on its track.</summary>
    public const int SawCombineID = 2003;

    public const int DemonID = 9002;

    public const int AngelID = 9003;

    private const float BossDelay = 1;

    private static readonly Dictionary<Point, TrapSawGrid> sawDict = [];
    private static readonly Dictionary<string, Material?> materials = [];
    private static int[,] tileIDArray = new int[0, 0];
    private static SceneObject?[,] entityArray = new SceneObject?[0, 0];
    private static string roomSceneObstacleName = "";
    private static CancellationTokenSource? cts;

    static MapCreator() => Statics.Register(typeof(MapCreator), static () =>
    {
        (tileIDArray, entityArray, Room, roomSceneObstacleName, cts) = (new int[0, 0], new SceneObject?[0, 0], null, "", null);
        (playerEntity, cachedStageID, createWaveDelayTimer, createWaveTimer) = (null, NoStage, null, null);
        sawDict.Clear();
        materials.Clear();
        shaped.Clear();
        shaping.Clear();
        roomCacheDict.Clear();
        sceneNames = [];
        entityPoolDict.Clear();
        leaving.Clear();
        roomSceneObstaclePoolDict.Clear();
    });

    /// <summary>The room that is being built or shown.</summary>
    public static Room? Room { get; private set; }

    /// <summary>Shows a room's scene and fills it.</summary>
    /// <returns>None when the room's scene is missing.</returns>
    public static RoomControl? LoadRoom(Room room)
    {
        if (GameNode.RoomTileMap is { } grid)
        {
            grid.ResizeMap(room.Width, room.Height);
            grid.Transform.Position = new(-room.Width / 2f, 0, room.Height / 2f);
        }
        roomSceneObstacleName = SceneryOf(room);
        if (roomSceneObstacleName.Length > 0 && GetSceneObstacleInstance(roomSceneObstacleName) is { } obstacle) AddRoomSceneObstacleInfoToPathFinding(obstacle);
        if (roomCacheDict.GetValueOrDefault(room.RoomSize).OrNull() is { } control)
        {
            control.SceneObject.SetActive(true);
            control.SceneObject.Name = $"Map{cachedStageID:D2}_{room.RoomSizeString}_{MainStageModel.CurrentSubStageID}_{room.ChapterIndex}_{room.RoomAssetName}";
        }
        else
        {
            control = null;
        }
        sawDict.Clear();
        Room = room;
        LoadRoomEntity(room).Forget();
        return control;
    }

    /// <summary>Takes back everything that stands in the room, and calls off what was still to come.</summary>
    public static void UnloadRoom()
    {
        cts?.Cancel();
        cts = null;
        Debug.Log("离开房间，回收地图所有物体");
        if (roomSceneObstaclePoolDict.TryGetValue(roomSceneObstacleName, out var obstacles)) obstacles.RecycleAllInstance();
        leaving.Clear();
        foreach (var pool in entityPoolDict.Values)
            pool.RecycleAllInstance();
        RemoveWaveTimers();
    }

    // Everything up to the first wait is there when the room is entered.
    private static async Task LoadRoomEntity(Room room)
    {
        room.IsCreated = false;
        if (room.IsWaveRoom)
        {
            WaveRoomCreateNextWave();
            BattleManager.RoomReady(room);
            return;
        }
        SetLayer(0);
        var boss = room.IsBossRoom ? GetBossID() : 0;
        if (!IsUnit(boss))
        {
            LoadAllEntity();
            BattleManager.RoomReady(room);
            return;
        }
        // The boss itself says when the room is ready. Its cover stands from the start.
        BattleModel.SetBossID(boss);
        LoadObstacles();
        if (TableDataSystem.GetSingleUnitTableData(boss)?.TypeID == (int)EntityType.Boss) await Wait.Seconds(BossDelay, (cts = new()).Token);
        LoadUnits();
    }

    // Empty for a room without landmarks.
    private static string SceneryOf(Room room) =>
        room.Data.Obstacle.Length == 0 ? "" : $"Stage{cachedStageID:D2}_{room.RoomSizeString}_Obstacles{room.Data.Obstacle}";

    private static void SetLayer(int index)
    {
        tileIDArray = Room!.Data.GetLayerTileIDArray(index);
        entityArray = new SceneObject?[tileIDArray.GetLength(0), tileIDArray.GetLength(1)];
    }

    private static void SetMaterial(SceneObject tree, string name)
    {
        if (!materials.TryGetValue(name, out var material)) materials[name] = material = AssetSystem.Load<Material>(name);
        if (material == null) return;
        foreach (var part in PartsBelow(tree))
            if (part.Material?.Name != WaterHole)
                part.Material = material;
    }

    private static List<Part> PartsBelow(SceneObject tree)
    {
        var parts = new List<Part>();
        tree.GetComponentsInTree(parts, includeInactive: true);
        return parts;
    }
}
