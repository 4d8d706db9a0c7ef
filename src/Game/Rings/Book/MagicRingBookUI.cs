/*
 * Lists the magic rings in three rows, one for each people. The list asks SizeOf for the height of
 * a row and lets RingBelongListViewItem fill it; both take their rings from RingsOf, so the height
 * fits the cards. Ring updates redraw the rows and the count of active rings.
 */
using Zelk.Controls;
using Zelk.Layouts;
using Zelk.Texts;

namespace GameFramework;

/// <summary>All magic rings, by the people that made them.</summary>
public sealed class MagicRingBookUI : BaseUI
{
    /// <summary>
    /// Used for the height only, so it must match the columns the grid really lays out.
    /// </summary>
    private const int CardsPerLine = 4;
    private const int Peoples = 3;

    private Button closeButton = null!;
    private ListView bookListView = null!;
    private RectTransform modelGridTrans = null!;
    private Label ownerCountText = null!;

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        bookListView.Event_OnRefreshScrollViewItem += static (row, index) => row.GetComponent<RingBelongListViewItem>()!.Init(index);
        bookListView.Event_OnCalculateItemSize += SizeOf;
        MagicRingModel.Event_OnUpdateRingInfo += Refresh;
    }

    public override void OnShow()
    {
        TopBars.ShowMoney();
        Refresh();
        // Where something can be done at once.
        bookListView.MoveToTargetPosition(Math.Max((int)MagicRingModel.currentRedDotIndex - 1, 0), true);
    }

    public override void OnHide()
    {
        TopBars.Revert();
    }

    public override void OnLanguageChange() => Refresh();

    /// <summary>
    /// Rows count from 0 and the types from 1, so row 0 holds type 1.
    /// </summary>
    internal static List<MagicRingGameData> RingsOf(int row) => [.. MagicRingModel.AllGameDataList.Where(ring => (int)ring.BelongType == row + 1)];

    private void Refresh()
    {
        // Updates also arrive while the screen is hidden; OnShow catches up on them.
        if (!SceneObject.IsActive) return;
        bookListView.Refresh(Peoples, false);
        ownerCountText.SetText($"<color=#1FD8A1>{MagicRingModel.AllGameDataList.Count(static ring => ring.IsActive)}</color>/{MagicRingModel.AllGameDataList.Count}");
    }

    private Vector2 SizeOf(int index)
    {
        var grid = modelGridTrans.SceneObject.GetComponent<GridLayout>()!;
        // Rounds up: 5 rings give (5 + 3) / 4 = 2 lines, 4 rings give 1 and none give 0.
        var lines = (RingsOf(index).Count + CardsPerLine - 1) / CardsPerLine;
        return new(modelGridTrans.Width, grid.Margins.Y + (grid.CellSize.Y + grid.Spacing.Y) * lines + grid.Margins.W);
    }
}
