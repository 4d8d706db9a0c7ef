/*
 * Fills the sliding panel from which units and obstacles are chosen. The dropdown and the search
 * field both lead to FillPalette, which filters the table rows into a list and has the matching
 * view refresh; the view then asks for each row's data by index. A click on a row goes to Choose,
 * which closes the panel and hangs the chosen figure on the pointer.
 */
using GameFramework;
using Zelk.Controls;
using Zelk.Objects;
using Zelk.Tables;
using Zelk.Tweens;

namespace Zelk.Desktop.Editing;

// The panel with everything that can be placed.
public sealed partial class MapEditorUI
{
    private const float SlideSeconds = 0.2f;
    private const float HiddenAt = -600;

    private RectTransform listViewRectTransform = null!;
    private Dropdown editItemDropdown = null!;
    private TextField searchInputField = null!;
    private ListView unitEntityListView = null!;
    private ListView obstacleEntityListView = null!;
    private Button listViewToggleButton = null!;
    private IReadOnlyList<UnitTableData> allMonsterTableDataList = [];
    private IReadOnlyList<ObstacleTableData> allObstacleTableDataList = [];
    private Tween? listViewTweener;
    /// <summary>
    /// Where the panel is heading, which during a slide is not yet where it stands.
    /// </summary>
    private bool listViewExpanded;

    /// <summary>
    /// To be called once; a second call would add each listener again, and one click would then
    /// toggle the panel twice.
    /// </summary>
    private void StartPalette()
    {
        editItemDropdown.OnValueChanged.AddListener(OnEditItemDropdownChanged);
        searchInputField.OnValueChanged.AddListener(_ => FillPalette());
        listViewToggleButton.OnClick.AddListener(OnListViewToggleButtonClick);
        // Clicks are wired when a row is created and its data is set on refresh, so the handler
        // reads the ID only when clicked.
        unitEntityListView.Event_OnCreateScrollViewItem += row => row.GetComponent<MapEditorUnitEntityItem>()!.Event_OnClick += chosen => Choose(chosen, chosen.Data!.ID);
        unitEntityListView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<MapEditorUnitEntityItem>()!.Data = allMonsterTableDataList[index];
        obstacleEntityListView.Event_OnCreateScrollViewItem += row => row.GetComponent<MapEditorObstacleEntityItem>()!.Event_OnClick += chosen => Choose(chosen, chosen.Data!.ID);
        obstacleEntityListView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<MapEditorObstacleEntityItem>()!.Data = allObstacleTableDataList[index];
    }

    private void OnEditItemDropdownChanged(int index)
    {
        FillPalette();
        if (!listViewExpanded) OnListViewToggleButtonClick();
    }

    /// <summary>Lists what can be placed and has the searched digits in its number.</summary>
    private void FillPalette()
    {
        // The first choice of the dropdown stands for units, any other for obstacles.
        var showsUnits = editItemDropdown.Value == 0;
        unitEntityListView.SceneObject.SetActive(showsUnits);
        obstacleEntityListView.SceneObject.SetActive(!showsUnits);
        if (showsUnits)
        {
            // The new list must be in place before Refresh, since the view's handler reads from it
            // by index.
            allMonsterTableDataList = [.. TableDataSystem.GetAllUnitTableData().Where(row => row.TypeID is >= (int)EntityType.Monster and <= (int)EntityType.Boss && IsWanted(row.ID))];
            unitEntityListView.Refresh(allMonsterTableDataList.Count);
        }
        else
        {
            // A saw with its track comes from placing both.
            allObstacleTableDataList = [.. TableDataSystem.GetAllObstacleTableData().Where(row => row.ID != MapCreator.SawCombineID && IsWanted(row.ID))];
            obstacleEntityListView.Refresh(allObstacleTableDataList.Count);
        }
    }

    /// <summary>
    /// Searching for 12 finds 12, 112 and 120; an empty search finds everything.
    /// </summary>
    private bool IsWanted(int id) => $"{id}".Contains(searchInputField.Text.Trim(), StringComparison.Ordinal);

    private void OnListViewToggleButtonClick()
    {
        // A slide that is still running would pull the panel the other way.
        listViewTweener?.Kill();
        listViewExpanded = !listViewExpanded;
        listViewTweener = listViewRectTransform.AnchoredMoveTo(new(0, listViewExpanded ? 0 : HiddenAt), SlideSeconds);
    }

    // The panel makes way for the room.
    private void Choose(ListViewItem item, int id)
    {
        // A row can be clicked only in the open panel, so toggling closes it.
        OnListViewToggleButtonClick();
        // A held copy has to go, because HoldsCopy would stop drags from placing the chosen thing.
        ClearCopyCutSelection();
        selectedItem = item;
        CreatePhantomMapObject(id);
    }
}
