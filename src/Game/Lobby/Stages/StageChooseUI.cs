/*
 * Shows the stages in a scrolling list and keeps name, description, lock hint and background in
 * step with it. OnShow fills the list, centres the selected stage and runs the centring handler
 * itself, so the texts are there from the start. While the list moves, the scroll handler picks
 * the two stages nearest the middle and blends their backgrounds; once a stage is centred, both
 * backgrounds take its picture. List indexes begin at 0, stage numbers at 1, and the handlers
 * convert between them.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Graphics;
using Zelk.Templates;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The stages side by side. The background fades from one to the next while the player scrolls; the one in the middle can be chosen.</summary>
public sealed class StageChooseUI : BaseUI
{
    // The name's lower colour and the ribbon behind it, by stage; the last goes on for all further ones.
    private static readonly (Color Name, Color Ribbon)[] StageColors =
    [
        (ColorUtil.ToColor("DCC988"), ColorUtil.ToColor("D3951D")),
        (ColorUtil.ToColor("ADFA95"), ColorUtil.ToColor("14B390")),
        (ColorUtil.ToColor("8BC5E6"), ColorUtil.ToColor("2C97E9")),
        (ColorUtil.ToColor("FF7F3D"), ColorUtil.ToColor("B35414")),
    ];

    /// <summary>
    /// By stage number, not by row. An effect is cloned once and then moved, shown and hidden.
    /// </summary>
    private readonly Dictionary<int, SceneObject> effects = [];
    private Image bgNext = null!;
    private Image bgCurrent = null!;
    private Image stageNameBG = null!;
    private Label stageNameText = null!;
    private Label stageDescText = null!;
    private Label unlockTipText = null!;
    private Button closeButton = null!;
    private Button chooseButton = null!;
    private ListView stageListView = null!;
    private int currentStageID;
    /// <summary>
    /// The index whose picture each background holds; -1 until the first load, so that index 0
    /// counts as a change.
    /// </summary>
    private int cachedMinIndex = -1;
    private int cachedSecondMinIndex = -1;

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        chooseButton.OnClick.AddListener(OnChooseButtonClick);
        stageListView.Event_OnRefreshScrollViewItem += StageListView_Event_OnRefreshScrollViewItem;
        stageListView.Event_OnHideScrollViewItem += StageListView_Event_OnHideScrollViewItem;
        stageListView.Event_OnChildCenterOn += StageListView_Event_OnChildCenterOn;
        stageListView.ScrollArea.OnValueChanged.AddListener(OnStageScrollViewValueChanged);
    }

    public override void OnShow()
    {
        stageListView.Refresh(MainStageModel.StageCount, false);
        // A SelectedStageID of 3 gives index 2; 0 is raised to 1 first and gives index 0 instead
        // of -1.
        var index = Math.Max(MainStageModel.SelectedStageID, 1) - 1;
        stageListView.MoveTargetToCenter(index);
        StageListView_Event_OnChildCenterOn(index);
        bgCurrent.Alpha = 1;
    }

    public void RefreshBG(int minIndex, int secondMinIndex)
    {
        Show(bgCurrent, minIndex, ref cachedMinIndex);
        Show(bgNext, secondMinIndex, ref cachedSecondMinIndex);
    }

    private static void Show(Image background, int index, ref int shown)
    {
        // Scrolling leads here again and again; the picture is loaded only when the index changes.
        if (index == shown) return;
        shown = index;
        background.Sprite = AssetSystem.Load<Sprite>($"BG_Stage_{index + 1:D2}");
    }

    private void StageListView_Event_OnRefreshScrollViewItem(SceneObject row, int index)
    {
        var id = index + 1;
        row.GetComponent<StageItem>()?.Refresh(id);
        if (!effects.TryGetValue(id, out var effect))
        {
            // Nothing is stored without a template, so the next refresh of this stage looks for it
            // again.
            if (AssetSystem.Load<SceneObject>($"Stage{id:D2}FX") is not { } template) return;
            effects[id] = effect = template.Clone(row.Transform);
        }
        // The stage may have been given another row since its effect was made, so the effect
        // follows it and its place and scale are set anew.
        effect.Transform.SetParent(row.Transform);
        effect.Transform.LocalPosition = default;
        effect.Transform.LocalScale = Vector3.One;
        effect.SetActive(true);
    }

    private void StageListView_Event_OnHideScrollViewItem(SceneObject row, int index) => effects.GetValueOrDefault(index + 1)?.SetActive(false);

    private void StageListView_Event_OnChildCenterOn(int index)
    {
        currentStageID = index + 1;
        var isLocked = currentStageID > MainStageModel.UnlockedStageID;
        chooseButton.SceneObject.SetActive(!isLocked);
        unlockTipText.Enabled = isLocked;
        // The index equals the number of the stage before: for stage 3, which has index 2, the
        // text gets 2.
        if (isLocked) unlockTipText.Text = TextSystem.Format(1051003, index);
        stageNameText.Text = MainStageModel.GetStageName(currentStageID);
        stageDescText.Text = MainStageModel.GetStage(currentStageID)?.Desc ?? "";
        // Index 1 takes the second pair; index 5 is cut to 3 and takes the last.
        var (name, ribbon) = StageColors[Math.Min(index, StageColors.Length - 1)];
        stageNameText.BottomLeftColor = stageNameText.BottomRightColor = name;
        stageNameBG.Color = ribbon;
        // With the same picture on both, the alpha that scrolling has left on the upper one no
        // longer lets another stage through.
        RefreshBG(index, index);
    }

    // The nearest stage's background lies on top and lets the next one through the farther it is from the middle.
    private void OnStageScrollViewValueChanged(Vector2 position)
    {
        if (MainStageModel.StageCount < 2) return;
        var place = (RectTransform)stageListView.Transform;
        var middle = place.ToWorldPoint(new(place.Rect.Center, 0)).X;
        var (nearest, second) = (-1, -1);
        var (offset, secondOffset) = (float.MaxValue, float.MaxValue);
        // Finds the two smallest distances in one pass and keeps their signs for the check at the
        // ends. Rows 0, 1 and 2 at -300, 100 and 500 give nearest 1 with offset 100 and second 0
        // with -300.
        foreach (var row in stageListView.ItemList)
        {
            var index = row.Index;
            var distance = row.Transform.Position.X - middle;
            if (Math.Abs(distance) < Math.Abs(offset))
            {
                (second, secondOffset) = (nearest, offset);
                (nearest, offset) = (index, distance);
            }
            else if (Math.Abs(distance) < Math.Abs(secondOffset))
            {
                (second, secondOffset) = (index, distance);
            }
        }
        if (nearest < 0) return;
        // Beyond either end there is nothing to fade to.
        var isAtEnd = (nearest == 0 && offset > 0) || (nearest == MainStageModel.StageCount - 1 && offset < 0);
        RefreshBG(nearest, isAtEnd || second < 0 ? nearest : second);
        // Falls from 1 in the middle to 0 at half the list's width: with a width of 1000, an
        // offset of 100 gives 0.8, and 500 or more gives 0.
        bgCurrent.Alpha = 1 - Math.Min(Math.Abs(offset) / (place.Width * 0.5f), 1);
    }

    private void OnChooseButtonClick()
    {
        MainStageModel.SelectStage(currentStageID);
        Close();
    }
}
