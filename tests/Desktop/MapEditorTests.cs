/*
 * Drives the map editor inside the test process and compares its saved files, its cells and its
 * labels with what the edits should give. Open resets the engine, points RoomFiles at a temporary
 * folder and loads the editor scene; it has to come before the other helpers, which look up
 * controls by name in the running scene. Paint and Drag feed the pointer through Step, which runs
 * one frame at a time, while Click invokes a button's event directly. Until steps frames until
 * loading or a change of page is done. Engine, tables and folders are static state, so Dispose
 * clears them after each test.
 */
using System.Globalization;
using GameFramework;
using Zelk.Assets;
using Zelk.Controls;
using Zelk.Desktop.Editing;
using Zelk.Inputs;
using Zelk.Objects;
using Zelk.Platform;
using Zelk.Tables;
using Zelk.Templates;
using Zelk.Texts;

namespace Zelk.Desktop.Tests;

/// <summary>Builds rooms as a level designer does, with the mouse.</summary>
public sealed class MapEditorTests : IDisposable
{
    private const int Slime = 3001, Rock = 1001;

    private readonly string folder = Directory.CreateTempSubdirectory("zelk").FullName;

    public void Dispose()
    {
        TableDataSystem.UnloadAllTableData();
        Engine.Reset();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_painted_room_is_kept_and_can_be_fought_in()
    {
        var stage = Directory.CreateDirectory(Path.Combine(folder, "MainStage", "Stage1")).FullName;
        var shipped = Path.Combine(BuiltInAssets.Folder, "maps", "rooms", "MainStage", "Stage1");
        // A gap in the numbers: the next room must not take that of the last one.
        foreach (var name in (string[])["Normal_S_1_1.xml", "Normal_S_1_3.xml"])
            File.Copy(Path.Combine(shipped, name), Path.Combine(stage, name));
        var editor = Open();
        Click("createButton");
        Until(() => editor.SceneObject.FindInTree("editPage")!.IsActive);
        // The saw is dragged over cells 3 and 4 of a track that spans 3 to 9, yet the row expected
        // below has 2003 in cell 3 only and 2002 in cells 4 to 9: the second cell stays track.
        Paint(MapCreator.SawTrackID, new(3, 4), new(9, 4));
        Paint(MapCreator.SawID, new(3, 4), new(4, 4));
        Paint(MapCreator.WaterID, new(2, 8), new(13, 8));
        Paint(Slime, new(5, 6), new(5, 6));
        // The rocks start on the slime's cell. It keeps its slime, so the row reads 3001 at 5 and
        // 1001 at 6 and 7.
        Paint(Rock, new(5, 6), new(7, 6));
        // The right button erases two cells of water, and one undo brings both back, since a whole
        // drag is one step. The saved row therefore has all twelve cells from 2 to 13.
        Drag(Key.RightButton, new(7, 8), new(8, 8));
        Click("undoButton");
        Click("saveButton");
        var file = Path.Combine(stage, "Normal_S_1_4.xml");
        var saved = File.ReadAllText(file);
        Assert.Contains("0,   0,   0,2003,2002,2002,2002,2002,2002,2002,   0,", saved);
        Assert.Contains("0,   0,1006,1006,1006,1006,1006,1006,1006,1006,1006,1006,1006,1006,   0,", saved);
        Assert.Contains("0,   0,   0,   0,   0,3001,1001,1001,   0,", saved);

        Click("playButton");
        // The one monster is the painted slime, which shows that the fight uses the room as
        // edited.
        Until(() => EntityManager.MonsterList.Count == 1 && BattleManager.HeroEntity != null);
        InputState.Press(Key.Escape);
        Step();
        // Instance is read afresh in each frame and may be null, since the editor held from before
        // the fight need not be the one that comes back.
        Until(() => MapEditorUI.Instance is { } back && back.SceneObject.FindInTree("editPage")!.IsActive);
        Click("saveButton");
        Assert.Equal(saved, File.ReadAllText(file));
        // A shipped room that is opened and saved without an edit must come out with the same
        // text, so the editor loses and reorders nothing.
        Assert.Equal(File.ReadAllText(Path.Combine(shipped, "Normal_S_1_3.xml")), SaveAgain("Normal_S_1_3", stage));
    }

    [Fact]
    public void Every_step_can_be_taken_back_and_made_again()
    {
        var editor = Open();
        Click("createButton");
        Until(() => editor.SceneObject.FindInTree("editPage")!.IsActive);
        // The track is listed twice, so it comes up in two of six picks and saws find tracks to
        // stand on more often.
        int[] things = [Slime, Rock, MapCreator.WaterID, MapCreator.SawTrackID, MapCreator.SawTrackID, MapCreator.SawID];
        var random = new Random(7);
        // A model of the history to hold the editor against: states has the map after each step,
        // the empty one first, and at is the index of the state now shown. It also equals the
        // number of steps that can be undone.
        var (states, at) = (new List<string> { Cells() }, 0);
        for (var i = 0; i < 1000; i++)
        {
            switch (random.Next(5))
            {
                case 0 when at > 0:
                    editor.Undo();
                    at--;
                    break;
                case 1 when at < states.Count - 1:
                    editor.Redo();
                    at++;
                    break;
                // Also taken when undo or redo is drawn but there is nothing to undo or redo,
                // because the guards on those cases then fail.
                default:
                    for (var changes = random.Next(1, 5); changes > 0; changes--)
                    {
                        // Few cells, so that things meet.
                        var cell = new Point(random.Next(-1, 6), random.Next(-1, 5));
                        // Columns and rows start at -1, which lies outside the map, so edits there
                        // must be harmless too. One edit in three removes.
                        if (random.Next(3) == 0) editor.RemoveEntity(cell);
                        else editor.AddEntity(cell, things[random.Next(things.Length)]);
                    }
                    editor.EndRecordEdit();
                    // An unchanged count means that the edits recorded no step, as when an empty
                    // cell is cleared. The model then stays as it is, and the check below still
                    // makes sure that the map did not change.
                    if (UndoCount() == at) break;
                    // A new step drops what could have been redone. With five states and at 2, the
                    // states 3 and 4 go and the new one becomes number 3.
                    states.RemoveRange(at + 1, states.Count - at - 1);
                    states.Add(Cells());
                    at++;
                    break;
            }
            Assert.Equal(states[at], Cells());
        }
        // Makes sure that the random run built a long history, since otherwise the comparisons
        // above would prove little.
        Assert.True(states.Count > 100);
    }

    [Fact]
    public void The_tip_says_how_far_the_scenes_of_a_stage_are()
    {
        var editor = Open();
        var tip = editor.SceneObject.FindInTree("tipsText")!.GetComponent<Label>()!;
        var told = new List<string>();
        Click("createButton");
        Until(() =>
        {
            // Collected inside the condition because Until calls it once before each frame, so no
            // text that lasts a frame is missed.
            if (tip.Text.Length > 0) told.Add(tip.Text);
            return editor.SceneObject.FindInTree("editPage")!.IsActive;
        });
        Assert.Equal("加载场景中（1/3）: 0.00", told[0]);
        // Comparing as plain text is enough: scene number and progress stand at fixed places with
        // fixed widths, so a later text never sorts before an earlier one unless the progress
        // falls back.
        Assert.Equal(told.Order(StringComparer.Ordinal), told);
        Assert.Equal("", tip.Text);
    }

    [Fact]
    public void What_is_chosen_while_a_stage_loads_changes_nothing_and_is_not_shown()
    {
        var editor = Open();
        var size = editor.SceneObject.FindInTree("roomSizeDropdown")!.GetComponent<Dropdown>()!;
        Click("createButton");
        // Set right after the click, while the stage is still loading. The choice has to be back
        // at 0 once the page shows. The room is number 1 because this test's folder holds no
        // rooms.
        size.Value = 2;
        Until(() => editor.SceneObject.FindInTree("editPage")!.IsActive);
        Assert.Equal(("Normal_S_1_1", 0), (editor.SceneObject.FindInTree("roomAssetNameText")!.GetComponent<Label>()!.Text, size.Value));
    }

    /// <summary>
    /// The button's label carries the count after a colon, and this is the only place the tests
    /// read it from.
    /// </summary>
    private static int UndoCount() => int.Parse(SceneObject.Find("undoButton")!.GetComponentInTree<Label>()!.Text.Split(':')[1], CultureInfo.InvariantCulture);

    // What stands on a cell is what the map says.
    private static string Cells()
    {
        // Goes row by row over 17 columns and 14 rows, and also checks that a cell has an entity
        // exactly when its number is not 0. Each call thus compares the map data with the scene.
        var cells = new List<int>();
        for (var y = 0; y < 14; y++)
            for (var x = 0; x < 17; x++)
            {
                cells.Add(MapCreator.GetTileID(x, y));
                Assert.Equal(cells[^1] != 0, MapCreator.GetCellEntity(new(x, y)) != null);
            }
        return string.Join(',', cells);
    }

    private MapEditorUI Open()
    {
        // The reset comes first, so that nothing of an earlier test stays in the static state set
        // below. Folder and asset settings must be in place before the scene that uses them is
        // loaded.
        Engine.Reset();
        Display.PixelSize = new(720, 1280);
        RoomFiles.Folder = folder;
        AssetSystem.IgnoresUpdates = true;
        AssetSystem.Initialize();
        Scenes.Load("MapEditor");
        Until(() => MapEditorUI.Instance != null);
        Step();
        return MapEditorUI.Instance!;
    }

    private static string SaveAgain(string room, string stage)
    {
        Click("endEditButton");
        var rooms = SceneObject.Find("roomDropdown")!.GetComponent<Dropdown>()!;
        // The dropdown's value is an index, so the room is looked up by its text. Gaps in the room
        // numbers make counting unreliable.
        rooms.Value = rooms.Options.ToList().FindIndex(option => option.Text == room);
        Click("loadButton");
        Until(() => SceneObject.Find("editPage") != null);
        Click("saveButton");
        return File.ReadAllText(Path.Combine(stage, room + ".xml"));
    }

    private static void Paint(int id, Point from, Point to)
    {
        SceneObject.Find("editItemDropdown")!.GetComponent<Dropdown>()!.Value = MapCreator.IsUnit(id) ? 0 : 1;
        // A negative position means that the list is folded away. It is opened only then, because
        // the same button would close an open one.
        if (SceneObject.Find("listViewRectTransform")!.Transform is RectTransform { AnchoredPosition.Y: < 0 }) Click("listViewToggleButton");
        Step(20);
        SceneObject.Find("searchInputField")!.GetComponent<TextField>()!.Text = $"{id}";
        // The search may leave several rows, so the row is picked by its exact ID and by the kind
        // of its data.
        Click(SceneObject.Find(MapCreator.IsUnit(id) ? "unitEntityListView" : "obstacleEntityListView")!.GetComponent<ListView>()!.ItemList
            .First(row => row is MapEditorUnitEntityItem { Data: { } unit } && unit.ID == id || row is MapEditorObstacleEntityItem { Data: { } obstacle } && obstacle.ID == id)
            .SceneObject.GetComponentInTree<Button>()!);
        Step(20);
        Drag(null, from, to);
    }

    /// <summary>Two frames from cell to cell, as a fast hand does.</summary>
    private static void Drag(Key? button, Point from, Point to)
    {
        if (button is { } key) InputState.Press(key);
        // Without a button the pointer itself is pressed, which paints. With one it only hovers
        // while that button is held. The editor sees just the two end cells and has to fill in
        // those between. The last frame, with everything released, ends the stroke.
        Step(1, from, button == null);
        Step(1, to, button == null);
        if (button is { } held) InputState.Release(held);
        Step(1, to, false);
    }

    private static void Click(string name) => Click(SceneObject.Find(name)!.GetComponent<Button>()!);

    private static void Click(Button button)
    {
        // Invoking the event goes past the pointer and the button's own state, so this check keeps
        // a test from using a button that a player could not press.
        Assert.True(button.IsInteractable);
        button.OnClick.Invoke();
        Step();
    }

    private static void Step(int frames = 1, Point? pointer = null, bool isDown = false)
    {
        for (var i = 0; i < frames; i++)
        {
            if (pointer is { } cell)
            {
                // Worked out anew in each frame, since the screen position of a cell depends on
                // where the camera is.
                var seen = MapEditorUI.Instance!.mapCamera.WorldToScreen(MapCreator.GetWorldPosition(cell));
                InputState.Report(new(PointerData.Mouse, new(seen.X, seen.Y), isDown));
            }
            Engine.Step(1 / 30f);
            // Comes after the engine step, so keys pressed and pointers reported before Step are
            // still there when the frame runs.
            InputState.BeginFrame();
        }
    }

    private static void Until(Func<bool> holds)
    {
        // Gives up after 2000 frames, so a condition that never comes true fails the test instead
        // of hanging it. The condition is called once more in the assertion and must bear that.
        for (var waited = 0; waited < 2000 && !holds(); waited++) Step();
        Assert.True(holds());
    }
}
