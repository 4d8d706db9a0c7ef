/*
 * Lists the entries of SuperValueModel, one SupervalueCellItem for each. OnCreated adds the row
 * handler, so Init calls EnsureCreated before Refresh; GetAt picks the entries by position, not by
 * key.
 */
namespace GameFramework;

/// <summary>Thanks for buying something on several days.</summary>
public sealed class SuperValuePanel : BindableBehaviour
{
    private ListView cellListView = null!;

    public void Init()
    {
        EnsureCreated();
        Refresh();
    }

    public void Refresh() => cellListView.Refresh(SuperValueModel.SuperValueGameDatas.Count);

    protected override void OnCreated() => cellListView.Event_OnRefreshScrollViewItem += static (row, index) =>
        row.GetComponent<SupervalueCellItem>()!.InitCell(SuperValueModel.SuperValueGameDatas.GetAt(index).Value);
}
