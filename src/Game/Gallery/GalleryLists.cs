/*
 * Each list gets its callbacks first and its count afterwards, as filling the rows depends on
 * them. Rows are written from their index alone, so a row can be filled again for any index
 * without stored data. The three buttons only scroll the long list.
 */
using Common.UI;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The gallery's page of lists: ten thousand rows of different heights, a strip that brings one row to the middle, and a long row of equal cells.</summary>
public sealed class GalleryLists : BindableBehaviour
{
    private const int RowCount = 10_000;

    private ListView longList = null!;
    private ListView stages = null!;
    private InfinityScrollGroup cells = null!;
    private Button firstButton = null!;
    private Button middleButton = null!;
    private Button lastButton = null!;

    protected override void OnStarted()
    {
        // index * 7 % 5 runs through 0, 2, 4, 1, 3, so the heights repeat as 74, 102, 130, 88 and
        // 116.
        longList.Event_OnCalculateItemSize += static index => new(580, 74 + index * 7 % 5 * 14);
        longList.Event_OnRefreshScrollViewItem += static (row, index) =>
        {
            row.FindChild("number")!.GetComponent<Label>()!.SetText($"{index + 1}");
            // Ten texts take turns, with the ids 1000300 to 1000309.
            row.FindChild("words")!.GetComponent<Label>()!.Text = TextSystem.GetText(1000300 + index % 10);
        };
        longList.Refresh(RowCount);
        stages.Event_OnRefreshScrollViewItem += static (row, index) => row.FindChild("number")!.GetComponent<Label>()!.SetText($"{index + 1}");
        stages.Refresh(20);
        // Index 4 is the row that reads 5.
        stages.MoveTargetToCenter(4);
        cells.RegUpdateCallback<ListViewItem>(static (index, cell) => cell.SceneObject.FindChild("number")!.GetComponent<Label>()!.SetText($"{index + 1}"));
        cells.Init(9, 500);
        firstButton.OnClick.AddListener(() => longList.MoveToTargetPositionAnimated(0, true));
        // 10,000 / 2 - 1 is index 4999, the row that reads 5000.
        middleButton.OnClick.AddListener(() => longList.MoveTargetToCenterAnimated(RowCount / 2 - 1));
        lastButton.OnClick.AddListener(() => longList.MoveToTargetPositionAnimated(RowCount - 1, false));
    }
}
