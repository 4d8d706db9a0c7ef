/*
 * Draws three outlines over the floor and describes the cell under the pointer in a label.
 * CreateLines makes the three lines and must run before any of the drawing methods, which fill
 * them through DrawCells. DrawCells takes the first and last cell of a rectangle, both included,
 * and rebuilds the line's points from nothing each time.
 */
using System.Text;
using GameFramework;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Texts;
using Line = Zelk.Graphics.Flats.Line;

namespace Zelk.Desktop.Editing;

// What is drawn over the room: its cells, the selection, and the cell under the pointer.
public sealed partial class MapEditorUI
{
    private const float LineWidth = 0.04f;

    // Lines lie a little above the floor.
    private const float LineHeight = 0.02f;

    private readonly StringBuilder gridInfoStringBuilder = new();
    private Label gridInfoText = null!;
    private Line? mapDrawer;
    private Line? mousePositionDrawer;
    private Line? mapActionDrawer;
    /// <summary>
    /// The cell that the label describes; null until the first call, which therefore writes it.
    /// </summary>
    private Point? showInfoCheckPoint;

    private void CreateLines()
    {
        mapDrawer = Create("Map", new(1, 1, 1, 0.5f), 0);
        mapActionDrawer = Create("MapAction", new(0, 0, 1), 1);
        mousePositionDrawer = Create("MousePosition", new(0, 1, 0), 2);

        Line Create(string name, Color color, int order)
        {
            var line = new SceneObject(name).AddComponent<Line>();
            line.Transform.SetParent(lineDrawTransform.Transform);
            (line.Width, line.Color, line.Sorting, line.Order) = (LineWidth, color, "UI", order);
            return line;
        }
    }

    /// <summary>
    /// The last cell is included, hence one less than the room's width and height.
    /// </summary>
    private void DrawMapLines() => DrawCells(mapDrawer!, Point.Zero, new(room!.Width - 1, room.Height - 1));

    /// <summary>
    /// DrawCells needs the lower corner first, while a drag can run in any direction.
    /// </summary>
    private void DrawSelectionRegion(Point from, Point to) =>
        DrawCells(mapActionDrawer!, new(Math.Min(from.x, to.x), Math.Min(from.y, to.y)), new(Math.Max(from.x, to.x), Math.Max(from.y, to.y)));

    private void DrawMousePosition(Point cell)
    {
        mousePositionDrawer!.Color = MapCreator.IsInMapRange(cell) ? new(0, 1, 0) : new(1, 0, 0);
        DrawCells(mousePositionDrawer, cell, cell);
    }

    // One line through all borders: up and down the columns, then to and fro along the rows.
    private static void DrawCells(Line line, Point first, Point last)
    {
        var (width, height) = (last.x - first.x + 1, last.y - first.y + 1);
        line.PointCount = 0;
        // One border more than there are columns. Even ones run from 0 to the height and odd ones
        // back, so each starts at the side where the last ended.
        for (var x = 0; x <= width; x++)
        {
            Add(x, x % 2 == 0 ? 0 : height);
            Add(x, x % 2 == 0 ? height : 0);
        }
        // The rows begin where the columns ended.
        var (isAtEnd, isRight) = (width % 2 == 0, true);
        // An even width ends the columns at the full height, an odd one at 0, and both at the
        // right edge. With 2 by 1 cells the columns end at (2, 1), and the rows go on from there
        // to (0, 1), (0, 0) and (2, 0).
        for (var i = 0; i <= height; i++, isRight = !isRight)
        {
            var y = isAtEnd ? height - i : i;
            Add(isRight ? width : 0, y);
            Add(isRight ? 0 : width, y);
        }

        void Add(int x, int y)
        {
            var corner = GameNode.RoomTileMap!.Coordinate2WorldPosition(first.x + x, first.y + y, false);
            // The count has to grow first, so that the index of the new point exists.
            line.PointCount++;
            line.SetPoint(line.PointCount - 1, corner with { Y = LineHeight });
        }
    }

    private void ShowGridInfo(Point cell)
    {
        // During a drag the ID can change while the pointer stays in its cell, so the text is then
        // written anew each time.
        if (cell == showInfoCheckPoint && !canDrag) return;
        showInfoCheckPoint = cell;
        gridInfoStringBuilder.Clear().Append("坐标: ").Append(cell);
        if (MapCreator.IsInMapRange(cell)) gridInfoStringBuilder.Append("\nID: ").Append(MapCreator.GetTileID(cell));
        gridInfoText.Text = gridInfoStringBuilder.ToString();
    }
}
