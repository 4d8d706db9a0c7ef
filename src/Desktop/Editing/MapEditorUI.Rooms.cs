/*
 * Keeps the rooms of each difficulty, narrows them to the chosen stage and takes one through
 * loading or creating, editing, saving and trying out. A choice of difficulty or stage rebuilds
 * stageRoomList, and the room dropdown is filled from it in the same order, so an index means the
 * same in both. Loading and creating set room and operation and meet in BeginEdit, which brings in
 * the scene, then the entities, then the edit page. LoadAllMaps has to run before any of this,
 * because rooms is read by difficulty without a check.
 */
using System.Globalization;
using GameFramework;
using Zelk.Controls;
using Zelk.Frames;
using Zelk.Objects;
using Zelk.Texts;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Desktop.Editing;

// Which rooms there are, and the one that is edited.
public sealed partial class MapEditorUI
{
    /// <summary>
    /// Bounds only what is typed: 64 is taken, 65 is ignored and the old count is shown again.
    /// </summary>
    private const int MostWaves = 64;

    // The room that is being tried, to come back to.
    private static Room? played;

    private readonly Dictionary<DifficultyLevel, List<Room>> rooms = [];
    private readonly List<Room> stageRoomList = [];
    private Dropdown difficultyDropdown = null!;
    private Dropdown stageDropdown = null!;
    private Dropdown roomDropdown = null!;
    private Dropdown roomSizeDropdown = null!;
    private Dropdown roomTypeDropdown = null!;
    private SceneObject waveRow = null!;
    private Dropdown waveIndexDropdown = null!;
    private TextField waveCountInputField = null!;
    private TextField waveTimeInputField = null!;
    private Label roomAssetNameText = null!;
    private Operation operation = Operation.Load;
    private DifficultyLevel difficultyLevel = DifficultyLevel.Normal;
    private int currentStageID = 1;
    private Room? room;
    /// <summary>
    /// Counts from 0 while the dropdown's labels count from 1, and has to stay below the room's
    /// LayerCount.
    /// </summary>
    private int waveIndex;

    private void LoadAllMaps()
    {
        // The sort is stable, so rooms of one type and size keep the order of RoomFiles.List, with
        // number 10 after 9. A difficulty without files still gets an empty list, which later
        // lookups need.
        foreach (var difficulty in Enum.GetValues<DifficultyLevel>())
            rooms[difficulty] = [.. RoomFiles.List(difficulty).Select(static name => new Room(name)).OrderBy(static room => room.RoomType).ThenBy(static room => room.RoomSize)];
    }

    private void RefreshStageDropdownOptions() =>
        Fill(stageDropdown, Enumerable.Range(1, MainStageModel.StageCount).Select(static stage => $"第{stage}章"));

    private void OnDifficultyDropdownChanged(int index)
    {
        // The index is cast as it is, so the dropdown's texts must stand in the order of the
        // enum's values.
        difficultyLevel = (DifficultyLevel)index;
        RefreshStageRoomList();
    }

    private void OnStageDropdownChanged(int index)
    {
        currentStageID = index + 1;
        RefreshStageRoomList();
    }

    private void RefreshStageRoomList()
    {
        stageRoomList.Clear();
        stageRoomList.AddRange(rooms[difficultyLevel].Where(room => room.StageID == currentStageID));
        Fill(roomDropdown, stageRoomList.Select(static room => room.RoomAssetName));
        roomDropdown.SetValueWithoutNotify(0);
        // The value was set without notifying, so the handler is called by hand; otherwise room
        // would still be one of the former list.
        OnRoomDropdownChanged(0);
    }

    // A stage without a room can only be given one.
    private void OnRoomDropdownChanged(int index)
    {
        // An empty list or an index outside it gives null, which also switches the load button
        // off.
        room = stageRoomList.ElementAtOrDefault(index);
        loadButton.Interactable = room != null;
    }

    private async Task OnLoadButtonClick()
    {
        if (room == null) return;
        operation = Operation.Load;
        await BeginEdit();
    }

    private async Task OnCreateButtonClick()
    {
        operation = Operation.Create;
        room = new Room(currentStageID);
        room.SetDifficultyLevel(difficultyLevel);
        room.SetRoomType((RoomType)roomTypeDropdown.Value);
        room.SetRoomSize((RoomSize)roomSizeDropdown.Value);
        // Comes after the other setters, since difficulty, stage, type and size decide which rooms
        // are counted. With 1, 2 and 4 in use it gives 5, and with none in use 1.
        room.SetRoomAssetIndex(NextIndex(room));
        await BeginEdit();
    }

    private async Task BeginEdit()
    {
        waveIndex = 0;
        roomSizeDropdown.Interactable = roomTypeDropdown.Interactable = operation == Operation.Create;
        ShowWaves();
        // Without a scene for this size the start ends here: LoadRoomScene has shown a tip, and
        // the edit page stays closed.
        if (!await LoadRoomScene()) return;
        LoadRoomEntity();
        StartEdit();
    }

    /// <summary>One more than the highest number in use: counting the rooms would take a number that is in use when one was deleted.</summary>
    private int NextIndex(Room made) =>
        rooms[made.DifficultyLevel].Where(room => (room.StageID, room.RoomType, room.RoomSize) == (made.StageID, made.RoomType, made.RoomSize))
            .Select(static room => room.RoomAssetIndex).DefaultIfEmpty().Max() + 1;

    private async Task OnRoomSizeDropdownChanged(int index)
    {
        // On the load page the same dropdown only holds a choice that OnCreateButtonClick reads
        // later, so a change there must not touch a room.
        if (!IsEditing || operation != Operation.Create) return;
        Clear(clearObstacle: true);
        room!.SetRoomSize((RoomSize)index);
        // Scenery belongs to one size. The old ending could match another set of the new size when
        // LoadRoomScene looks for it.
        room.SetRoomSceneObstacleName("");
        Rename();
        if (!await LoadRoomScene()) return;
        LoadRoomEntity();
        DrawMapLines();
    }

    private void OnRoomTypeDropdownChanged(int index)
    {
        if (!IsEditing || operation != Operation.Create) return;
        room!.SetRoomType((RoomType)index);
        // The other layers go with the waves.
        if (!room.IsWaveRoom) room.SetWaveCount(0);
        Rename();
        ShowWaves();
        ChooseWave(0);
    }

    private void Rename()
    {
        // Type and size are part of what is counted, so a change of either calls for a new number.
        // The room joins the lists only when it is saved and so doesn't count itself.
        room!.SetRoomAssetIndex(NextIndex(room));
        roomAssetNameText.Text = room.RoomAssetName;
    }

    private void ShowKind(Room shown)
    {
        roomSizeDropdown.SetValueWithoutNotify((int)shown.RoomSize);
        roomTypeDropdown.SetValueWithoutNotify((int)shown.RoomType);
    }

    private void ShowWaves()
    {
        // Fields and dropdown are set without notifying, or showing the values would run the
        // handlers that change them.
        waveCountInputField.SetTextWithoutNotify(room!.Data.WaveCount.ToString(CultureInfo.InvariantCulture));
        waveTimeInputField.SetTextWithoutNotify(room.Data.WaveTime.ToString(CultureInfo.InvariantCulture));
        Fill(waveIndexDropdown, Enumerable.Range(1, room.Data.LayerCount).Select(static wave => $"第{wave}波"));
        waveIndexDropdown.SetValueWithoutNotify(waveIndex);
        waveRow.SetActive(room.IsWaveRoom);
    }

    private void OnWaveIndexDropdownChanged(int index)
    {
        // Choosing the same wave again would clear and reload it for nothing.
        if (index != waveIndex) ChooseWave(index);
    }

    private void ChooseWave(int index)
    {
        waveIndex = index;
        Clear(clearObstacle: false);
        LoadRoomEntity();
    }

    // What is no number changes nothing.
    private void OnWaveCountEndEdit(string text)
    {
        if (room == null) return;
        // "12" is taken; "0", "65" and "abc" leave the count alone, and ShowWaves below puts the
        // old number back into the field.
        if (int.TryParse(text, CultureInfo.InvariantCulture, out var count) && count is >= 1 and <= MostWaves) room.SetWaveCount(count);
        // When the fifth of five waves is being edited (index 4) and 3 layers are left, 4 >= 3
        // moves the editor to index 2. ShowWaves follows, so that the dropdown gets the new index.
        var isGone = waveIndex >= room.Data.LayerCount;
        if (isGone) ChooseWave(room.Data.LayerCount - 1);
        ShowWaves();
    }

    private void OnWaveTimeEndEdit(string text)
    {
        if (int.TryParse(text, CultureInfo.InvariantCulture, out var seconds) && seconds > 0) room?.SetWaveTime(seconds);
        if (room != null) ShowWaves();
    }

    private bool OnSaveButtonClick()
    {
        FinishEdits();
        return SaveRoom();
    }

    /// <summary>
    /// A file that can't be written gives a tip and false, and leaves operation and the lists as
    /// they were, so saving can be tried again. Other exceptions pass through.
    /// </summary>
    private bool SaveRoom()
    {
        if (room == null) return false;
        try
        {
            RoomFiles.Save(room);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Debug.LogError($"The room {room.RoomAssetName} can't be saved: {exception.Message}");
            ShowTips($"保存失败: {exception.Message}");
            return false;
        }
        room.ShareMap();
        ShowTips($"已保存 {room.RoomAssetName}");
        // A loaded room is in the lists already. Only the first save of a created one goes on, and
        // turning operation to Load keeps the next save from adding it twice.
        if (operation == Operation.Load) return true;
        operation = Operation.Load;
        roomSizeDropdown.Interactable = roomTypeDropdown.Interactable = false;
        rooms[difficultyLevel].Add(room);
        stageRoomList.Add(room);
        Fill(roomDropdown, stageRoomList.Select(static room => room.RoomAssetName));
        // The room was appended, not sorted in, so its index is the last one.
        roomDropdown.SetValueWithoutNotify(stageRoomList.Count - 1);
        return true;
    }

    // Whoever tries a room tries what the game will have.
    private void OnPlayButtonClick()
    {
        if (!OnSaveButtonClick()) return;
        played = room;
        Looking.SampleBattle.Fight(room!.RoomAssetName, "MapEditor");
    }

    /// <summary>
    /// Difficulty and stage go first, because their handlers rebuild stageRoomList, in which the
    /// room's index is then sought. It is sought by name, since LoadAllMaps has made new Room
    /// objects.
    /// </summary>
    private void ComeBack()
    {
        if (played is not { } last) return;
        played = null;
        difficultyDropdown.Value = (int)last.DifficultyLevel;
        stageDropdown.Value = last.StageID - 1;
        roomDropdown.Value = stageRoomList.FindIndex(room => room.RoomAssetName == last.RoomAssetName);
        OnLoadButtonClick().Forget();
    }
}
