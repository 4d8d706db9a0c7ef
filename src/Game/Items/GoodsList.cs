namespace GameFramework;

/// <summary>Shows what a pack holds, an icon for each thing. Lies on a list whose rows are item icons.</summary>
public sealed class GoodsList : Component
{
    private IReadOnlyList<IDIntValue> goods = [];

    /// <summary>An item whose amount is written out; 0 for none.</summary>
    [Authored] public int WholeItem { get; set; }

    private ListView List => field ??= GetComponent<ListView>()!;

    public void Show(IReadOnlyList<IDIntValue> shown)
    {
        EnsureCreated();
        goods = shown;
        List.Refresh(shown.Count, true);
    }

    protected override void OnCreated() => List.Event_OnRefreshScrollViewItem += (row, index) =>
    {
        var icon = row.GetComponent<PropsCountItem>()!;
        icon.Data = new PropsCountData(goods[index].id, goods[index].value);
        if (goods[index].id == WholeItem) icon.ShowWholeCount();
    };
}
