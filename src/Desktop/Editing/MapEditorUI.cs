/*
 * Sets up the level editor's screen and drives it frame by frame. OnStarted reads the rooms, fills
 * the dropdowns, connects the controls to their handlers and finally returns to a room that was
 * being tried. From then on the handlers do the work, while OnUpdate shows the loading progress
 * and, once a scene is there, follows pointer and keys. Tips share one label and one tween: SetTip
 * shows a text that stays, ShowTips one that fades.
 */
using System.Globalization;
using GameFramework;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Frames;
using Zelk.Graphics;
using Zelk.Objects;
using Zelk.Texts;
using Zelk.Tweens;

namespace Zelk.Desktop.Editing;

/// <summary>Lets a level designer choose a room or begin a new one, paint it, save it and fight in it.</summary>
public sealed partial class MapEditorUI : BindableBehaviour
{
    private const float TipSeconds = 3;

    /// <summary>
    /// The texts of difficulties, sizes and types stand in the order of their enums' values,
    /// because dropdown indexes are cast to them and back. Moving one would choose the wrong kind.
    /// </summary>
    private static readonly string[] DifficultyStringList = ["普通", "困难", "深渊"];
    private static readonly string[] GameModeStringList = ["冒险关卡"];
    private static readonly string[] RoomSizeStringList = ["小房间14", "中房间21", "大房间28"];
    private static readonly string[] RoomTypeStringList = ["普通房间", "事件房间", "波次房间", "Boss房间"];
    private static readonly string[] EditItemStringList = ["怪物", "障碍"];

    private SceneObject editorContent = null!;
    private CanvasGroup loadPage = null!;
    private SceneObject editPage = null!;
    private Dropdown battleModeDropdown = null!;
    private Button loadButton = null!;
    private Button createButton = null!;
    private Button saveButton = null!;
    private Button playButton = null!;
    private Button endEditButton = null!;
    private Button clearButton = null!;
    private ToggleButton editToggleButton = null!;
    private Label tipsText = null!;
    private Tween? tip;

    private enum Operation
    {
        /// <summary>The room has a file.</summary>
        Load = 0,
        /// <summary>
        /// The room has no file yet: its size and type may still change, until the first successful
        /// save makes it Load.
        /// </summary>
        Create = 1,
    }

    /// <summary>
    /// Hands over an action that empties both static fields; another static that changes needs to
    /// be emptied here too, or it would outlast the reset.
    /// </summary>
    static MapEditorUI() => Statics.Register(typeof(MapEditorUI), static () => (Instance, played) = (null, null));

    public static MapEditorUI? Instance { get => field.OrNull(); private set; }

    /// <summary>Sees the room.</summary>
    [Authored] public Camera mapCamera { get; set; } = null!;

    /// <summary>Holds the lines over the room.</summary>
    [Authored] public SceneObject lineDrawTransform { get; set; } = null!;

    /// <summary>Holds what the pointer is about to place.</summary>
    [Authored] public SceneObject phantomContainer { get; set; } = null!;

    /// <summary>Shows a text that fades.</summary>
    public void ShowTips(string text)
    {
        tip?.Kill();
        SetTip(text);
        // Starts after SetTip, which kills the tween held in tip and would end this one as well.
        // Only the opacity changes, from 1 to 0.
        tip = Tweening.Value(1, 0, TipSeconds, opacity => tipsText.Color = tipsText.Color with { A = opacity });
    }

    protected override void OnCreated()
    {
        Instance = this;
        Looking.Services.Start();
        tipsText.Text = "";
    }

    protected override void OnStarted()
    {
        // Begins on the load page, whichever page the scene was stored with.
        EndEdit();
        // Has to come before RefreshStageRoomList and ComeBack, which look into rooms.
        LoadAllMaps();
        Fill(battleModeDropdown, GameModeStringList);
        Fill(difficultyDropdown, DifficultyStringList);
        Fill(roomSizeDropdown, RoomSizeStringList);
        Fill(roomTypeDropdown, RoomTypeStringList);
        Fill(editItemDropdown, EditItemStringList);
        // The listeners must be in place before ComeBack, which sets dropdown values and counts on
        // the handlers to rebuild the list of rooms.
        difficultyDropdown.OnValueChanged.AddListener(OnDifficultyDropdownChanged);
        stageDropdown.OnValueChanged.AddListener(OnStageDropdownChanged);
        roomDropdown.OnValueChanged.AddListener(OnRoomDropdownChanged);
        // A listener can't be awaited, so the task is let go with Forget.
        loadButton.OnClick.AddListener(() => OnLoadButtonClick().Forget());
        createButton.OnClick.AddListener(() => OnCreateButtonClick().Forget());
        roomSizeDropdown.OnValueChanged.AddListener(size => OnRoomSizeDropdownChanged(size).Forget());
        roomTypeDropdown.OnValueChanged.AddListener(OnRoomTypeDropdownChanged);
        roomSceneObstacleDropdown.OnValueChanged.AddListener(OnRoomSceneObstacleDropdownChanged);
        waveIndexDropdown.OnValueChanged.AddListener(OnWaveIndexDropdownChanged);
        waveCountInputField.OnEndEdit.AddListener(OnWaveCountEndEdit);
        waveTimeInputField.OnEndEdit.AddListener(OnWaveTimeEndEdit);
        saveButton.OnClick.AddListener(() => OnSaveButtonClick());
        playButton.OnClick.AddListener(OnPlayButtonClick);
        endEditButton.OnClick.AddListener(OnEndEditButtonClick);
        clearButton.OnClick.AddListener(OnClearButtonClick);
        editToggleButton.onValueChanged.AddListener(OnEditToggleButtonChanged);
        undoButton.OnClick.AddListener(OnUndoButtonClick);
        redoButton.OnClick.AddListener(OnRedoButtonClick);
        StartPalette();
        CreateLines();
        RefreshUndoRedoButtonState();
        RefreshStageDropdownOptions();
        RefreshStageRoomList();
        // Last, since it needs the filled dropdowns, the room lists and the listeners.
        ComeBack();
    }

    protected override void OnUpdate()
    {
        // Stands before the check of roomCtrl, which is null during loading. With the second of
        // three scenes at 0.456 the numbers read 2/3 and 0.46, with a point in any culture.
        if (loadingSceneID > 0) SetTip(string.Create(CultureInfo.InvariantCulture, $"加载场景中（{loadingSceneID}/{Room.RoomSizeStringDict.Count}）: {loadingProgress:F2}"));
        if (roomCtrl == null) return;
        // Found once, so that the mark, the info, the keys and the phantom speak of the same cell
        // in this frame.
        var cell = GetCurrentMousePoint();
        DrawMousePosition(cell);
        ShowGridInfo(cell);
        // A number that is being typed is no command.
        if (waveCountInputField.IsEditing || waveTimeInputField.IsEditing || searchInputField.IsEditing) return;
        ReadKeys(cell);
        MoveMapCamera();
        if (isDisplayPhantom) UpdatePhantomPosition(cell);
    }

    protected override void OnDestroyed()
    {
        // If another editor has taken over Instance, the older one leaves without clearing it or
        // ending the editing that now belongs to the other.
        if (Instance != this && Instance != null) return;
        Instance = null;
        MapCreator.EndEditing();
    }

    /// <summary>
    /// Only replaces the options; callers that need a certain entry chosen set the value
    /// afterwards.
    /// </summary>
    private static void Fill(Dropdown dropdown, IEnumerable<string> options) =>
        dropdown.SetOptions(options.Select(static option => new DropdownOption(option)));

    private void SetTip(string text)
    {
        // A fade still running would go on lowering the opacity of the new text. One that has
        // ended left it at 0, so it is set back to 1.
        tip?.Kill();
        (tipsText.Text, tipsText.Color) = (text, tipsText.Color with { A = 1 });
    }

    private void OnEditToggleButtonChanged(bool isOn)
    {
        // Editing, the panel and the lines are switched together, so that no lines stay over a
        // room that can't be edited.
        canEdit = isOn;
        editorContent.SetActive(isOn);
        lineDrawTransform.SetActive(isOn);
    }
}
