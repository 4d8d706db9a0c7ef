using Zelk.Templates;

namespace GameFramework;

/// <summary>The scenes of a stage's rooms: one of each size, shown in turn.</summary>
public static partial class MapCreator
{
    private const int NoStage = -1;

    // The first stages have scenes for slow machines.
    private const int LastLowStage = 2;

    private static readonly Dictionary<RoomSize, RoomControl> roomCacheDict = [];
    private static int cachedStageID = NoStage;

    // Those that are loaded. A computer that has got slower or faster gets others for the same stage.
    private static string[] sceneNames = [];

    /// <summary>Loads the scenes of the battle's stage, unless they are there from the last battle.</summary>
    public static async Task Init()
    {
        var mode = BattleManager.BattleModeData!;
        if (!SceneNames(mode).SequenceEqual(sceneNames) || !roomCacheDict.Values.All(static control => control.IsAlive())) UnloadRoomScene();
        if (roomCacheDict.Count == 0) await LoadRoomScene();
        cachedStageID = mode.GetStageId();
        await MakeShapes(mode);
    }

    public static async Task LoadRoomScene()
    {
        var mode = BattleManager.BattleModeData!;
        sceneNames = [.. SceneNames(mode)];
        foreach (var (size, name) in Room.RoomSizeStringDict.Keys.Zip(sceneNames))
            if (await LoadRoomScene(name, mode.GetStageId()) is { } control) roomCacheDict[size] = control;
    }

    /// <returns>The scene's room, hidden; none when it has none.</returns>
    public static async Task<RoomControl?> LoadRoomScene(string name, int stage)
    {
        Debug.Log("预加载房间模型：" + name);
        await Scenes.LoadAdditive(name);
        if (FindControl(name) is not { } control)
        {
            Debug.LogError($"场景{name}中没有RoomControl");
            return null;
        }
        control.SceneObject.SetActive(false);
        BeginShapes(control.SceneObject);
        if (control.GroundRenderer is { } water) SetMaterial(water.SceneObject, $"MainStage_{stage}_Water");
        return control;
    }

    public static void UnloadRoomScene()
    {
        foreach (var name in sceneNames)
            Scenes.Unload(name);
        sceneNames = [];
        roomCacheDict.Clear();
    }

    /// <summary>What the scenes of a stage's rooms are called.</summary>
    public static IEnumerable<string> SceneNames(int stage) => Room.RoomSizeStringDict.Values.Select(letter => $"Map{stage:D2}_{letter}{LowSuffix(stage)}");

    private static IEnumerable<string> SceneNames(GameModeBase mode) =>
        Room.RoomSizeStringDict.Select(room => mode.GetSceneName(room.Key, room.Value) + LowSuffix(mode.GetStageId()));

    private static string LowSuffix(int stage) => stage <= LastLowStage && LocalSaveSystem.LoadIsPoorDevice() ? "_Low" : "";

    // Each scene brings its own; the newest one of all may still be that of another size.
    private static RoomControl? FindControl(string sceneName)
    {
        foreach (var root in Scene.Find(sceneName)?.Roots ?? [])
            if (root.GetComponentInTree<RoomControl>() is { } control)
                return control;
        return null;
    }
}
