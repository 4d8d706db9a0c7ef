namespace Zelk.Desktop.Editing;

/// <summary>The changes of a map, and how many of them are in effect.</summary>
public sealed class MapEditorTimeline
{
    private readonly List<MapEditChange> changes = [];
    private int currentChangeIndex = -1;

    public bool CanUndo => currentChangeIndex >= 0;

    public bool CanRedo => currentChangeIndex < changes.Count - 1;

    public int UndoCount => currentChangeIndex + 1;

    public int RedoCount => changes.Count - currentChangeIndex - 1;

    /// <summary>Adds a change. Those that were undone can't be redone any more.</summary>
    public void PushChanges(MapEditChange change)
    {
        changes.RemoveRange(currentChangeIndex + 1, RedoCount);
        changes.Add(change);
        currentChangeIndex++;
    }

    /// <returns>The change to take back, or none.</returns>
    public MapEditChange? Undo() => CanUndo ? changes[currentChangeIndex--] : null;

    /// <returns>The change to make again, or none.</returns>
    public MapEditChange? Redo() => CanRedo ? changes[++currentChangeIndex] : null;

    public void Clear()
    {
        changes.Clear();
        currentChangeIndex = -1;
    }
}
