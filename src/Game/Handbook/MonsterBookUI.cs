/*
 * Shows the handbook entries of one game mode at a time. A toggle sets shownMode, and Refresh then
 * picks that mode's entries from MonsterBookModel, sorts them into dataList and has the list draw
 * them. Updates from the model and a change of language go through the same Refresh, so the page
 * has one way to be redrawn.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The handbook: a page for each game mode, and a reward for each goal.</summary>
public sealed class MonsterBookUI : BaseUI
{
    /// <summary>
    /// These numbers both pick the entries in Refresh and ask GamePlaySystem for the status of each
    /// tab.
    /// </summary>
    private const int AdvMode = 101;
    private const int MowMode = 102;
    private const int TowerMode = 103;

    private Button mask = null!;
    private Button closeButton = null!;
    private ToggleButtonGroup toggleGroup = null!;
    private ToggleButton toggleButton1 = null!;
    private ToggleButton toggleButton2 = null!;
    private ToggleButton toggleButton3 = null!;
    private ListView listView = null!;
    private List<MonsterBookModel.ItemData> dataList = [];
    private int shownMode;

    public override void OnCreate()
    {
        mask.OnClick.AddListener(Close);
        closeButton.OnClick.AddListener(Close);
        Connect(toggleButton1, AdvMode);
        Connect(toggleButton2, MowMode);
        Connect(toggleButton3, TowerMode);
        // Rows read dataList by index, so it must be replaced before the list is refreshed with
        // its count.
        listView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<MonsterBookItem>()!.Init(dataList[index]);
        MonsterBookModel.UpdateAdvItemEvent += _ => Refresh();
        MonsterBookModel.UpdateMowItemEvent += _ => Refresh();
        RedDotManager.Register(RedDotDefine.AdvMonsterBook, toggleButton1.SceneObject, false);
        RedDotManager.Register(RedDotDefine.MowMonsterBook, toggleButton2.SceneObject, false);
    }

    public override void OnShow()
    {
        toggleGroup.SetAllTogglesOff(false);
        toggleButton1.IsOn = true;
        // Called directly so that the first page is filled even if setting the toggle raises no
        // event.
        OnToggleChanged(AdvMode);
    }

    public override void OnHide()
    {
        dataList = [];
        listView.Refresh(0, false);
    }

    public override void OnLanguageChange() => Refresh();

    private void Connect(ToggleButton toggle, int mode) => toggle.onValueChanged.AddListener(isOn =>
    {
        if (isOn) OnToggleChanged(mode);
    });

    private void OnToggleChanged(int id)
    {
        shownMode = id;
        Refresh();
        listView.MoveToTargetPosition(0, true);
    }

    private void Refresh()
    {
        // The model's events stay connected while the page is hidden, so an update may arrive
        // then; OnShow draws afresh anyway.
        if (!SceneObject.IsActive) return;
        IReadOnlyList<MonsterBookModel.ItemData> entries = shownMode switch
        {
            AdvMode => MonsterBookModel.AdvDataList,
            MowMode => MonsterBookModel.MowDataList,
            _ => [],
        };
        // The place in StatusOrderList comes first and the Id settles ties. A status missing from
        // that list gets -1 and sorts to the front.
        dataList = [.. entries.OrderBy(static entry => MonsterBookModel.StatusOrderList.IndexOf(entry.Status)).ThenBy(static entry => entry.Id)];
        listView.Refresh(dataList.Count, false);
        toggleButton1.SceneObject.GetComponent<MonsterBookToggle>()!.Refresh(AdvMode);
        toggleButton2.SceneObject.GetComponent<MonsterBookToggle>()!.Refresh(MowMode);
        toggleButton3.SceneObject.GetComponent<MonsterBookToggle>()!.Refresh(TowerMode);
    }
}
