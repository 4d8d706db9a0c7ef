/*
 * Lists all chapters, drawing at once from what the model knows and again when the requested data
 * arrives. The subscription to the model lasts from OnCreate to OnDestroyed, so an answer also
 * refreshes the list while it is hidden.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>All chapters of the night, from the first on.</summary>
public sealed class MowChapterView : BaseUI
{
    private Button closeBtn = null!;
    private ListView chapterScrollView = null!;

    public override void OnCreate()
    {
        closeBtn.OnClick.AddListener(Close);
        // The list index is a position in the chapter table, not an id, hence the lookup.
        chapterScrollView.Event_OnRefreshScrollViewItem += static (row, index) =>
            row.GetComponent<MowChapterItem>()!.OnInit(TableDataSystem.GetAllMowChapterTableData()[index].ID);
        MowChapterModel.Event_MowChapterRequestEnd += OnMowChapterRequestEndHandler;
    }

    public override void OnShow()
    {
        TopBars.Hide();
        OnMowChapterRequestEndHandler();
        MowChapterModel.OnMowChapterRequest();
    }

    public override void OnHide() => TopBars.Revert();

    public override void OnLanguageChange() => OnMowChapterRequestEndHandler();

    protected override void OnDestroyed() => MowChapterModel.Event_MowChapterRequestEnd -= OnMowChapterRequestEndHandler;

    /// <summary>
    /// The row count comes from the table, so locked chapters are listed too.
    /// </summary>
    private void OnMowChapterRequestEndHandler() => chapterScrollView.Refresh(TableDataSystem.GetAllMowChapterTableData().Count, true);
}
