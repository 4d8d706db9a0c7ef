/*
 * Turns presses, drags and keys into changes of cells. A gesture runs DragStart, FingerDown,
 * Dragging for each move and DragEnd; what it does depends on whether a palette row is chosen, a
 * copy is held, or neither, in which case the left button selects. Cells change only through
 * Change, which records them, and EndRecordEdit closes the step when the gesture or key command is
 * over. Phantoms are the figures that hang on the pointer while something waits to be placed.
 */
using System.Numerics;
using GameFramework;
using Zelk.Objects;
using Zelk.Physics;
using Zelk.Platform;

namespace Zelk.Desktop.Editing;

// What the pointer and the keys do to the cells.
public sealed partial class MapEditorUI
{
    private const float LongestSight = 100;
    private const float FarthestAside = 8.5f;
    private const float UnitsPerPixel = 0.01f;

    private readonly List<CastHit> hits = [];
    /// <summary>
    /// Shared by all calls of GetSelectionRegion, so nothing called while walking it may ask for
    /// another region.
    /// </summary>
    private readonly List<Point> region = [];
    private readonly List<(Point Offset, int ID)> copied = [];
    /// <summary>
    /// Each figure is kept with the ID it was made from, which Recycle needs to take it back.
    /// </summary>
    private readonly List<(int ID, SceneObject Object)> phantoms = [];
    private ListViewItem? selectedItem;
    private Vector2 lastMousePosition;
    /// <summary>
    /// The last cell that the drag has dealt with; WayTo starts from it.
    /// </summary>
    private Point draggingCheckPoint;
    /// <summary>
    /// This and dragEndPoint are opposite corners of the selection, in any order.
    /// </summary>
    private Point dragStartPoint;
    private Point dragEndPoint;
    /// <summary>
    /// Whether lastMousePosition comes from the same hold of the middle button.
    /// </summary>
    private bool mouseWheelMoveMapStart;
    /// <summary>
    /// While this is false, a drag only stretches the selection, and the delete, cut, copy and
    /// paste keys do nothing.
    /// </summary>
    private bool canEdit = true;
    private bool canDrag;
    private bool hasSelection;
    private bool hasCopy;
    private bool hasCut;
    private bool isDisplayPhantom;

    private bool HoldsCopy => hasCopy || hasCut;

    // Of a row that was chosen in one of the palettes.
    private int SelectedID => selectedItem switch
    {
        MapEditorUnitEntityItem { Data: { } unit } => unit.ID,
        MapEditorObstacleEntityItem { Data: { } obstacle } => obstacle.ID,
        _ => 0,
    };

    /// <returns>The cell under the pointer; the first one when it is beside the ground.</returns>
    public Point GetCurrentMousePoint()
    {
        var (origin, direction) = mapCamera.ScreenToRay(Pointer);
        // The ray sees only the wall layer, and of its hits only those tagged as ground count.
        Casts.Ray(origin, direction, LongestSight, 1 << Layer.Wall, hits);
        foreach (var hit in hits)
            if (hit.Collider.SceneObject.Tag == "Ground")
                return MapCreator.GetRoomXY(hit.Point);
        return Point.Zero;
    }

    /// <summary>A press of a button over the room.</summary>
    public void FingerDown()
    {
        if (roomCtrl == null) return;
        var cell = GetCurrentMousePoint();
        if (IsLeftHeld)
        {
            // A chosen row is placed at once; otherwise the press selects this single cell, which
            // a drag can then stretch.
            if (SelectedID != 0) AddEntity(cell, SelectedID);
            else if (!HoldsCopy) Select(cell, cell);
        }
        else if (IsRightHeld && !HoldsCopy)
        {
            RemoveEntity(cell);
            // The selection outlives a removal only while its rectangle still holds something.
            hasSelection = hasSelection && HasEntity(dragStartPoint, dragEndPoint);
        }
    }

    public void DragStart()
    {
        if (HoldsCopy || !(IsLeftHeld || IsRightHeld) || roomCtrl == null) return;
        canDrag = true;
        draggingCheckPoint = GetCurrentMousePoint();
        // A right press leaves the corners alone, since FingerDown and Dragging still check the
        // old selection after removing.
        if (IsLeftHeld) dragStartPoint = dragEndPoint = draggingCheckPoint;
    }

    public void Dragging()
    {
        if (!canDrag || HoldsCopy) return;
        var cell = GetCurrentMousePoint();
        // Moves within one cell end here, so each cell is handled once as the pointer enters it.
        if (cell == draggingCheckPoint) return;
        // A fast pointer skips cells.
        foreach (var passed in WayTo(cell))
        {
            if (canEdit && IsRightHeld && !IsLeftHeld) RemoveEntity(passed);
            else if (canEdit && IsLeftHeld && SelectedID != 0) AddEntity(passed, SelectedID);
        }
        // Only after the loop: WayTo runs lazily and reads this field at its first step, so
        // setting it earlier would leave no cells to pass.
        draggingCheckPoint = cell;
        if (canEdit && IsRightHeld && !IsLeftHeld) hasSelection = hasSelection && HasEntity(dragStartPoint, dragEndPoint);
        else if (!canEdit || IsLeftHeld && SelectedID == 0) Select(dragStartPoint, cell);
        else dragEndPoint = cell;
    }

    public void DragEnd()
    {
        // All that a press has done is one step of the history.
        EndRecordEdit();
        if (canDrag && !HoldsCopy && canEdit && SelectedID != 0) dragEndPoint = GetCurrentMousePoint();
        canDrag = false;
    }

    /// <summary>A free cell takes anything but a saw, which needs the end of a track.</summary>
    public bool CheckEntityCanPlaceToGrid(Point cell, int id)
    {
        // Anything but a saw needs an empty cell, so dragging over taken cells leaves them as they
        // are.
        if (id != MapCreator.SawID) return MapCreator.GetTileID(cell) == 0;
        // A track that already carries a saw has SawCombineID and not SawTrackID, so it takes no
        // second one.
        if (MapCreator.GetTileID(cell) == MapCreator.SawTrackID && IsTrackEndPoint(cell)) return true;
        ShowTips("齿轮只能放在轨道的端点处");
        return false;
    }

    /// <returns>Whether a track begins, ends or turns there. A single piece leads nowhere.</returns>
    public static bool IsTrackEndPoint(Point cell)
    {
        if (!MapCreator.IsSawTrack(cell.x, cell.y)) return false;
        var (left, right) = (IsTrack(Point.LeftOffset), IsTrack(Point.RightOffset));
        var (top, bottom) = (IsTrack(Point.TopOffset), IsTrack(Point.BottomOffset));
        // At least one neighbour, and no straight way through. Left alone is an end and left with
        // top is a turn, but left with right is the middle of a track.
        return (left || right || top || bottom) && !(left && right) && !(top && bottom);

        bool IsTrack(Point way) => MapCreator.IsSawTrack((cell + way).x, (cell + way).y);
    }

    public void AddEntity(Point cell, int id)
    {
        if (!MapCreator.IsInMapRange(cell) || !CheckEntityCanPlaceToGrid(cell, id)) return;
        // Saw and track share one cell and so one ID, which replaces the track's.
        Change(cell, id == MapCreator.SawID ? MapCreator.SawCombineID : id);
    }

    /// <summary>Frees a cell. A saw goes with its track.</summary>
    public void RemoveEntity(Point cell)
    {
        // Empty cells are skipped, so that erasing nothing leaves no step in the history.
        if (MapCreator.GetTileID(cell) != 0) Change(cell, 0);
    }

    private static Vector2 Pointer => Inputs.PointerEvents.Find(Inputs.PointerData.Mouse)?.Position ?? Vector2.Zero;

    private static bool IsLeftHeld => Inputs.PointerEvents.Find(Inputs.PointerData.Mouse) is { IsDown: true };

    private static bool IsRightHeld => InputState.IsHeld(Key.RightButton);

    private void ReadKeys(Point cell)
    {
        // Drops the chosen row, the copy, the selection and the hanging figures, which makes the
        // history keys below work again.
        if (InputState.WasPressed(Key.Escape))
        {
            ClearEntitySelection();
            ClearCopyCutSelection();
            ClearPhantom();
        }
        // Plus and Minus reach the history only when nothing is selected or held; the editing keys
        // need the opposite, and no chosen row.
        if (!hasSelection && !HoldsCopy)
        {
            if (InputState.WasPressed(Key.Plus)) Redo();
            else if (InputState.WasPressed(Key.Minus)) Undo();
        }
        else if (canEdit && selectedItem == null)
        {
            if (InputState.WasPressed(Key.Delete)) DoDelete();
            if (!InputState.IsHeld(Key.Control)) return;
            if (InputState.WasPressed(Key.X)) DoCut();
            else if (InputState.WasPressed(Key.C)) DoCopy();
            else if (InputState.WasPressed(Key.V)) DoPaste(cell);
        }
    }

    private void DoCopy()
    {
        // A copy that already hangs stays; Escape has to drop it before another region can be
        // copied.
        if (hasCopy) return;
        CopyRegion();
        (hasCopy, hasCut) = (true, false);
    }

    private void DoCut()
    {
        if (hasCut) return;
        // Copied first, because DoDelete empties the cells. The deletion is a step of the history
        // by itself, apart from a later paste.
        CopyRegion();
        DoDelete();
        (hasCopy, hasCut) = (false, true);
    }

    // The copy hangs on the pointer by its first cell, until Escape.
    private void CopyRegion()
    {
        copied.Clear();
        // The first cell is the corner with the lowest x and y, even when it is empty. For corners
        // (5, 2) and (3, 4) it is (3, 2), so a thing at (4, 4) gets the offset (1, 2).
        var cells = GetSelectionRegion(dragStartPoint, dragEndPoint);
        foreach (var cell in cells)
            if (MapCreator.GetTileID(cell) is > 0 and var id)
                copied.Add((cell - cells[0], id));
        CreatePhantomMapObjects(copied);
    }

    /// <summary>Puts the copy where it hangs; cells that are taken keep what they have.</summary>
    private void DoPaste(Point cell)
    {
        if (!HoldsCopy) return;
        // Goes past CheckEntityCanPlaceToGrid, as a copied saw already carries its track in
        // SawCombineID and needs only a free cell. The copy stays, so it can be pasted again.
        foreach (var (offset, id) in copied)
            if (MapCreator.IsInMapRange(cell + offset) && MapCreator.GetTileID(cell + offset) == 0)
                Change(cell + offset, id);
        EndRecordEdit();
    }

    private void DoDelete()
    {
        foreach (var cell in GetSelectionRegion(dragStartPoint, dragEndPoint))
            RemoveEntity(cell);
        EndRecordEdit();
    }

    private void Select(Point from, Point to)
    {
        (dragStartPoint, dragEndPoint) = (from, to);
        // The outline is drawn even around empty cells, but only a region with something in it
        // counts as a selection.
        hasSelection = HasEntity(from, to);
        DrawSelectionRegion(from, to);
    }

    private bool HasEntity(Point from, Point to) => GetSelectionRegion(from, to).Exists(static cell => MapCreator.GetTileID(cell) != 0);

    /// <returns>All cells of a rectangle, in a list that the next call fills anew.</returns>
    private List<Point> GetSelectionRegion(Point from, Point to)
    {
        region.Clear();
        for (var x = Math.Min(from.x, to.x); x <= Math.Max(from.x, to.x); x++)
            for (var y = Math.Min(from.y, to.y); y <= Math.Max(from.y, to.y); y++)
                region.Add(new(x, y));
        return region;
    }

    private void ClearCopyCutSelection()
    {
        hasCut = hasCopy = hasSelection = false;
        copied.Clear();
        // Without points the outline vanishes. The line must exist by now, so CreateLines has to
        // run before this.
        mapActionDrawer!.PointCount = 0;
    }

    private void ClearEntitySelection() => selectedItem = null;

    private void CreatePhantomMapObject(int id) => CreatePhantomMapObjects([(Point.Zero, id)]);

    /// <summary>Hangs figures on the pointer.</summary>
    private void CreatePhantomMapObjects(IReadOnlyList<(Point Offset, int ID)> shown)
    {
        ClearPhantom();
        isDisplayPhantom = true;
        foreach (var (offset, made) in shown)
        {
            // The figure for a saw on its track is the saw alone.
            var id = made == MapCreator.SawCombineID ? MapCreator.SawID : made;
            var isUnit = MapCreator.IsUnit(id);
            // An ID that yields no figure is left out; the rest still hang at their offsets.
            if ((isUnit ? MapCreator.GetUnitEntityInstance(id) : MapCreator.GetObstacleEntityInstance(id)) is not { } phantom) continue;
            phantom.Transform.SetParent(phantomContainer.Transform);
            // Rows run towards the camera.
            phantom.Transform.LocalPosition = new(offset.x, 0, -offset.y);
            phantom.Transform.LocalAngles = new(0, isUnit ? 180 : 0, 0);
            phantoms.Add((id, phantom));
        }
    }

    /// <summary>
    /// Only the container moves; the figures keep their places relative to it.
    /// </summary>
    private void UpdatePhantomPosition(Point cell) => phantomContainer.Transform.Position = MapCreator.GetWorldPosition(cell);

    private void ClearPhantom()
    {
        foreach (var (id, phantom) in phantoms)
            MapCreator.Recycle(id, phantom);
        phantoms.Clear();
        isDisplayPhantom = false;
    }

    private void MoveMapCamera()
    {
        if (!InputState.IsHeld(Key.MiddleButton))
        {
            mouseWheelMoveMapStart = false;
            return;
        }
        // The first frame of a hold only stores the position, so the camera doesn't jump by the
        // way the pointer went in between.
        if (mouseWheelMoveMapStart) MoveMapCamera(Pointer - lastMousePosition);
        (mouseWheelMoveMapStart, lastMousePosition) = (true, Pointer);
    }

    /// <param name="delta">In pixels.</param>
    private void MoveMapCamera(Vector2 delta)
    {
        var rig = mapCamera.Transform.Parent!;
        // The rig goes against the pointer: 100 pixels to the right change its X by -1. The limits
        // for Z depend on the room's size.
        var place = rig.Position - new Vector3(delta.X, 0, delta.Y) * UnitsPerPixel;
        rig.Position = place with
        {
            X = Math.Clamp(place.X, -FarthestAside, FarthestAside),
            Z = Math.Clamp(place.Z, CameraControl.RoomCameraZLimitMin[room!.RoomSize], CameraControl.RoomCameraZLimitMax[room.RoomSize]),
        };
    }

    private IEnumerable<Point> WayTo(Point cell)
    {
        var (from, way) = (draggingCheckPoint, cell - draggingCheckPoint);
        // One step per cell along the longer side. From (0, 0) to (4, 2) this gives (1, 0), (2,
        // 1), (3, 2) and (4, 2): halves round to the even number, and the starting cell is left
        // out because it was handled before.
        var steps = Math.Max(Math.Abs(way.x), Math.Abs(way.y));
        for (var i = 1; i <= steps; i++)
            yield return new(from.x + (int)MathF.Round(way.x * i / (float)steps), from.y + (int)MathF.Round(way.y * i / (float)steps));
    }
}
