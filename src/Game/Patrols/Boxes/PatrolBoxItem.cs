/*
 * Shows one of a stage's patrol boxes, with tabs to reach the others. Init stores the boxes and
 * the index, then redraws the tabs and either the keys or the lock. A tapped tab and an update
 * from PatrolBoxModel both lead back to Init. In between, OnUpdate moves only what depends on
 * time, using the icons that RefreshKeys collected in keyIconList. Taps on the box, its name or
 * the open button are passed on as events.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Templates;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A stage's patrol boxes, one at a time: the keys it holds, and when the next one comes.</summary>
public sealed class PatrolBoxItem : ListViewItem
{
    private const int NextKeyText = 1180033;
    private const int FullText = 1180034;

    /// <summary>
    /// Icons in the order of the key slots, so that the number of keys held is also the index of
    /// the next one to fill.
    /// </summary>
    private readonly List<Image> keyIconList = [];
    private readonly List<Button> toggleBtns = [];
    private IReadOnlyList<PatrolBoxGameData> boxsData = [];
    private int curIndex = -1;
    /// <summary>
    /// Parts declared nullable may be missing from a layout and are then skipped; the others have
    /// to be there.
    /// </summary>
    private Button? boxButton;
    private Image? boxIcon;
    private SetGrayMat? setGrayMat;
    private SceneObject unlockObj = null!;
    private SceneObject lockObj = null!;
    private Label boxName = null!;
    private Label? timeText;
    private ImageFillProgressBar? timeProgress;
    private SceneObject keyParent = null!;
    private SetGrayMat setGrayMatButton = null!;
    private Button openButton = null!;
    private Button? lockBoxNameButton;
    private Label? lockBoxName;
    private Label unlockBoxCondition = null!;
    private ImageFillProgressBar? openProgress;
    private Label? openProgressText;
    private Label? sliderName;
    private SceneObject toggleGroup = null!;

    /// <summary>The box or its name was tapped.</summary>
    public event Action<PatrolBoxItem>? Event_OnClickBox;

    public event Action<PatrolBoxItem>? Event_OnClickOpenBox;

    /// <summary>The box that is shown.</summary>
    public PatrolBoxGameData? GameData { get; private set; }

    /// <summary>Shows one of a stage's boxes; without any it hides.</summary>
    public void Init(IReadOnlyList<PatrolBoxGameData> gameData, int index)
    {
        EnsureCreated();
        // An index past the end hides the item and leaves its former data in place. Rebind passes
        // over a hidden item, so another call of Init has to bring it back.
        SceneObject.SetActive(index < gameData.Count);
        if (index >= gameData.Count) return;
        (boxsData, curIndex, GameData) = (gameData, index, gameData[index]);
        RefreshTabs();
        RefreshBox(GameData);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        boxButton?.OnClick.AddListener(() => Event_OnClickBox.Raise(this));
        lockBoxNameButton?.OnClick.AddListener(() => Event_OnClickBox.Raise(this));
        openButton.OnClick.AddListener(() => Event_OnClickOpenBox.Raise(this));
        foreach (var tab in toggleGroup.Transform.Children)
            if (tab.GetComponent<Button>() is { } button)
            {
                // The tab itself is passed, because its name changes with each refresh and has to
                // be read at the tap.
                button.OnClick.AddListener(() => OnPatrolBoxToggleBtnValueChanged(button.SceneObject));
                toggleBtns.Add(button);
            }
        PatrolBoxModel.Event_OnUpdateOpenCallbackPatrolBox += Rebind;
    }

    /// <summary>
    /// The event belongs to the type, so without this a destroyed item would still be held and
    /// called.
    /// </summary>
    protected override void OnDestroyed() => PatrolBoxModel.Event_OnUpdateOpenCallbackPatrolBox -= Rebind;

    protected override void OnUpdate()
    {
        if (!Countdowns.IsDue || GameData is not { IsActive: true } box) return;
        var left = box.GetRemainLeft();
        var isFilling = left > 0 && box.KeyCount < box.MaxKeyCount;
        // The share grows towards 1 as the time left runs down; a full box, or one with no time
        // left, counts as 1.
        var share = isFilling ? 1 - left / box.TotalRefreshTime : 1;
        // With 2 keys held, index 2 is the third icon, the one now filling. The range check covers
        // a list that is shorter than the box's maximum.
        if (isFilling && box.KeyCount >= 0 && box.KeyCount < keyIconList.Count) keyIconList[box.KeyCount].FillAmount = share;
        timeProgress?.Progress = share;
        timeText?.Text = isFilling ? GameDataUtil.GetDownTimeString(box.TimerID, true) : "";
        sliderName?.Text = TextSystem.GetText(isFilling ? NextKeyText : FullText);
    }

    private void Rebind()
    {
        // Fetches the same stage's boxes anew and stays on the same place among them. If the model
        // has none, the empty list makes Init hide the item.
        if (GameData != null && SceneObject.IsActive) Init(PatrolBoxModel.GetPatrolBoxGameData(GameData.TableData.MainStage) ?? [], curIndex);
    }

    // A tab's name says which box it stands for.
    private void RefreshTabs()
    {
        for (var i = 0; i < toggleBtns.Count; i++)
        {
            var tab = toggleBtns[i].SceneObject;
            // A single box needs no tabs, and tabs beyond the number of boxes are hidden.
            var isShown = boxsData.Count > 1 && i < boxsData.Count;
            tab.SetActive(isShown);
            // For a box with ID 12 at place 1 the name is "12:1". A hidden tab's name has no
            // colon, so the tap handler does not accept it.
            tab.Name = isShown ? $"{boxsData[i].TableData.ID}:{i}" : "ToggleBtn";
            tab.FindChild("ActiveItem")?.SetActive(i == curIndex);
            tab.FindChild("InactiveItem")?.SetActive(i != curIndex);
            tab.FindChild("RedDot")?.SetActive(isShown && boxsData[i] is { IsActive: true, KeyCount: > 0 });
        }
    }

    private void OnPatrolBoxToggleBtnValueChanged(SceneObject tab)
    {
        // Only a name of exactly two parts counts, and a tap on the box already shown is ignored.
        if (tab.Name.Split(':') is [var id, var place] && id != GameData?.TableData.ID.ToString() && int.TryParse(place, out var index)) Init(boxsData, index);
    }

    private void RefreshBox(PatrolBoxGameData box)
    {
        setGrayMat?.SetGray(!box.IsActive);
        lockObj.SetActive(!box.IsActive);
        unlockObj.SetActive(box.IsActive);
        boxName.Text = box.Name;
        boxIcon?.Sprite = SpriteAtlasSystem.GetPatrolBoxIcon(box.TableData.ID);
        if (box.IsActive) RefreshKeys(box);
        else RefreshLock(box);
    }

    private void RefreshKeys(PatrolBoxGameData box)
    {
        setGrayMatButton.SetGray(box.KeyCount == 0);
        keyIconList.Clear();
        var keys = keyParent.Transform;
        // Runs over whichever is more, slots needed or slots present. With 5 present and 3 needed,
        // the last two are hidden for later use; with 2 present and 4 needed, two are cloned.
        for (var i = 0; i < Math.Max(box.MaxKeyCount, keys.ChildCount); i++)
        {
            // The first slot is the pattern for new ones, so the parent must have at least one
            // child.
            var key = i < keys.ChildCount ? keys.Children[i].SceneObject : keys.Children[0].SceneObject.Clone(keys);
            key.SetActive(i < box.MaxKeyCount);
            if (i >= box.MaxKeyCount || key.Transform.Children[0].GetComponent<Image>() is not { } icon) continue;
            // Keys held are full and the rest empty; OnUpdate then fills the next one bit by bit.
            icon.FillAmount = i < box.KeyCount ? 1 : 0;
            keyIconList.Add(icon);
        }
    }

    private void RefreshLock(PatrolBoxGameData box)
    {
        openProgress?.SceneObject.SetActive(box.Progress != 0);
        openProgressText?.SceneObject.SetActive(box.Progress != 0);
        // The cast keeps the fraction, so 3 of 4 gives 0.75, and a goal of 0 is divided as 1.
        openProgress?.Progress = box.Progress / (float)Math.Max(box.TableData.OpenConditionNum, 1);
        openProgressText?.SetText($"{box.Progress}/{box.TableData.OpenConditionNum}");
        lockBoxName?.Text = box.Name;
        // The condition number is looked up as a chapter, whose stage 3 and sub-stage 2 read
        // "3-2". Without such a row the former text stays.
        if (TableDataSystem.GetSingleMainStageChapterTableData(box.TableData.OpenConditionNum) is { } room)
            unlockBoxCondition.Text = TextSystem.Format(box.TableData.DesTextID, $"{room.StageID}-{room.SubStageID}");
    }
}
