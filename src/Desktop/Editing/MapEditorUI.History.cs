/*
 * Records changes of cells and plays them back. Change notes the old and new ID of a cell in
 * currentEdit and then sets it; EndRecordEdit hands the collected changes to the timeline as one
 * step. Undo and Redo set cells directly through MapCreator, so that playing a step back isn't
 * recorded itself. Clearing the scene drops the whole history.
 */
using GameFramework;
using Zelk.Controls;
using Zelk.Texts;

namespace Zelk.Desktop.Editing;

// Every change of a cell goes through here, so that it can be taken back.
public sealed partial class MapEditorUI
{
    private readonly MapEditorTimeline timeline = new();
    /// <summary>
    /// What has changed since the last step, not yet open to Undo.
    /// </summary>
    private MapEditChange currentEdit = new();
    private Button undoButton = null!;
    private Button redoButton = null!;

    /// <summary>Makes a step of the history of what was changed since the last one.</summary>
    public void EndRecordEdit()
    {
        if (currentEdit.elements.Count == 0) return;
        timeline.PushChanges(currentEdit);
        // A new object, because the timeline keeps the one it was given.
        currentEdit = new();
        RefreshUndoRedoButtonState();
    }

    public void Undo()
    {
        if (timeline.Undo() is not { } change) return;
        // Backwards, as a step can hold one cell twice. After 0 to 4 and 4 to 0, undoing in
        // forward order would leave 4.
        for (var i = change.elements.Count - 1; i >= 0; i--)
            MapCreator.SetCell(new(change.elements[i].x, change.elements[i].y), change.elements[i].idFrom);
        RefreshUndoRedoButtonState();
    }

    public void Redo()
    {
        if (timeline.Redo() is not { } change) return;
        foreach (var element in change.elements)
            MapCreator.SetCell(new(element.x, element.y), element.idTo);
        RefreshUndoRedoButtonState();
    }

    private void Change(Point cell, int id)
    {
        // The old ID has to be read before SetCell overwrites it.
        currentEdit.elements.Add(new(cell.x, cell.y, MapCreator.GetTileID(cell), id));
        MapCreator.SetCell(cell, id);
    }

    private void OnUndoButtonClick() => Undo();

    private void OnRedoButtonClick() => Redo();

    private void RefreshUndoRedoButtonState()
    {
        (undoButton.Interactable, redoButton.Interactable) = (timeline.CanUndo, timeline.CanRedo);
        Caption(undoButton).Text = $"撤消:{timeline.UndoCount}";
        Caption(redoButton).Text = $"重做:{timeline.RedoCount}";
    }

    private static Label Caption(Button button) => button.SceneObject.GetComponentInTree<Label>(includeInactive: true)!;

    /// <summary>
    /// Rooms without waves have just layer 0 shown.
    /// </summary>
    private void LoadRoomEntity() => MapCreator.ShowLayer(room!, room!.IsWaveRoom ? waveIndex : 0);

    /// <summary>Takes everything out of the scene; the map keeps it.</summary>
    private void Clear(bool clearObstacle)
    {
        FinishEdits();
        MapCreator.ClearEntities();
        if (clearObstacle) MapCreator.ShowScenery("");
    }

    private void FinishEdits()
    {
        currentEdit = new();
        timeline.Clear();
        // After the timeline is emptied, so that both buttons show 0 and are disabled.
        RefreshUndoRedoButtonState();
        ClearCopyCutSelection();
        ClearEntitySelection();
        ClearPhantom();
    }

    private void OnClearButtonClick()
    {
        Clear(clearObstacle: true);
        // Clear empties only the scene, so the map's IDs for the layer on show are zeroed here.
        // The history is gone by then, and this can't be undone.
        Array.Clear(room!.Data.GetLayerTileIDArray(room.IsWaveRoom ? waveIndex : 0));
        // Without notifying, so that the dropdown's listeners don't run for this reset.
        roomSceneObstacleDropdown.SetValueWithoutNotify(0);
        room.SetRoomSceneObstacleName("");
    }
}
