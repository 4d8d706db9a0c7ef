/*
 * Brings up the scene that fits the edited room and switches between the load page and the edit
 * page. LoadRoomScene takes the stage's scenes from the cache, or has LoadStage load them first,
 * then fits the tile map and the scenery dropdown to the room. While LoadStage runs, it leaves its
 * progress in loadingSceneID and loadingProgress, which OnUpdate turns into a tip. StartEdit opens
 * the edit page once scene and entities are there, and OnEndEditButtonClick leads back.
 */
using GameFramework;
using Zelk.Assets;
using Zelk.Controls;

namespace Zelk.Desktop.Editing;

// The scenes of the stages' rooms, with their sets of scenery.
public sealed partial class MapEditorUI
{
    /// <summary>
    /// By stage, then by size. A size whose scene wasn't found is missing from the inner one and
    /// isn't looked for again; scenes out of use are only hidden.
    /// </summary>
    private readonly Dictionary<int, Dictionary<RoomSize, RoomControl>> roomSceneCacheDict = [];
    private Dropdown roomSceneObstacleDropdown = null!;
    /// <summary>
    /// Null while no scene is shown, also during loading; OnUpdate then leaves pointer and keys
    /// alone.
    /// </summary>
    private RoomControl? roomCtrl;
    /// <summary>
    /// Counts from 1 while scenes load; 0 means that none is loading.
    /// </summary>
    private int loadingSceneID;
    private float loadingProgress;

    private bool IsEditing => editPage.IsActive;

    /// <summary>
    /// Evaluated anew at each use with the current stage and room, so room must not be null. The
    /// fixed order lets an index from the dropdown find the same name again.
    /// </summary>
    private IEnumerable<string> Sceneries =>
        BuiltInAssets.Files.Paths.Select(static path => Path.GetFileNameWithoutExtension(path))
            .Where(static name => name.Contains("_Obstacles"))
            .Where(name => name.StartsWith($"Stage{currentStageID:D2}_{room!.RoomSizeString}_", StringComparison.Ordinal)).Order(StringComparer.Ordinal);

    /// <returns>False when the stage has no scene for rooms of this size.</returns>
    private async Task<bool> LoadRoomScene()
    {
        roomCtrl?.SceneObject.SetActive(false);
        roomCtrl = null;
        if (!roomSceneCacheDict.TryGetValue(currentStageID, out var cache)) roomSceneCacheDict[currentStageID] = cache = await LoadStage(currentStageID);
        if (!cache.TryGetValue(room!.RoomSize, out var control))
        {
            ShowTips($"第{currentStageID}章没有{RoomSizeStringList[(int)room.RoomSize]}的场景");
            return false;
        }
        roomCtrl = control;
        control.SceneObject.SetActive(true);
        var map = GameNode.RoomTileMap!;
        map.ResizeMap(room.Width, room.Height);
        // Half the size away from the origin: a width of 21 gives -10.5, where whole division
        // would lose the half cell.
        map.Transform.Position = new(-room.Width / 2f, 0, room.Height / 2f);
        var sceneries = Sceneries.ToList();
        Fill(roomSceneObstacleDropdown, sceneries.Select(static name => name[^2..]).Prepend("无"));
        // Entry 0 stands for no scenery, so the third name (index 2) becomes 3. A name that isn't
        // found gives -1 and with it 0, none.
        var chosen = room.Data.Obstacle.Length == 0 ? 0 : 1 + sceneries.FindIndex(name => name.EndsWith(room.Data.Obstacle, StringComparison.Ordinal));
        roomSceneObstacleDropdown.SetValueWithoutNotify(chosen);
        MapCreator.ShowScenery(chosen == 0 ? "" : sceneries[chosen - 1]);
        return true;
    }

    // All sizes of a stage at once: a designer goes from one to the next.
    private async Task<Dictionary<RoomSize, RoomControl>> LoadStage(int stage)
    {
        var loaded = new Dictionary<RoomSize, RoomControl>();
        // Another choice would begin to load beside it.
        loadPage.Interactable = false;
        try
        {
            foreach (var (size, letter) in Room.RoomSizeStringDict)
            {
                (loadingSceneID, loadingProgress) = (loadingSceneID + 1, 0);
                if (await MapCreator.LoadRoomScene($"Map{stage:D2}_{letter}", stage) is { } control) loaded[size] = control;
                await MapCreator.FinishShapes(made => loadingProgress = made);
            }
        }
        finally
        {
            // Done even when loading fails: the page can be used again, and OnUpdate stops writing
            // progress over the emptied tip.
            loadingSceneID = 0;
            loadPage.Interactable = true;
            SetTip("");
        }
        return loaded;
    }

    private void OnRoomSceneObstacleDropdownChanged(int index)
    {
        var name = index == 0 ? "" : Sceneries.ElementAt(index - 1);
        // The room keeps only the last two characters, the same that the dropdown shows, while
        // ShowScenery needs the whole name.
        room!.SetRoomSceneObstacleName(index == 0 ? "" : name[^2..]);
        MapCreator.ShowScenery(name);
    }

    private void StartEdit()
    {
        roomAssetNameText.Text = room!.RoomAssetName;
        // Another kind may have been chosen while the scenes loaded.
        ShowKind(room);
        loadPage.SceneObject.SetActive(false);
        editPage.SetActive(true);
        editToggleButton.SceneObject.SetActive(true);
        DrawMapLines();
        FillPalette();
        if (!listViewExpanded) OnListViewToggleButtonClick();
    }

    /// <summary>
    /// Also called at the start, before there is a room, so it may only switch pages.
    /// </summary>
    private void EndEdit()
    {
        loadPage.SceneObject.SetActive(true);
        editPage.SetActive(false);
        editToggleButton.SceneObject.SetActive(false);
    }

    private void OnEndEditButtonClick()
    {
        waveIndex = 0;
        Clear(clearObstacle: true);
        roomCtrl?.SceneObject.SetActive(false);
        roomCtrl = null;
        // Back on the load page, both choose the kind of the next new room, even if the last one
        // had them locked.
        roomSizeDropdown.Interactable = roomTypeDropdown.Interactable = true;
        // A room that was never saved is gone.
        OnRoomDropdownChanged(roomDropdown.Value);
        EndEdit();
    }
}
