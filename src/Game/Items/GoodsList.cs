namespace GameFramework;

/// <summary>Shows what a pack holds, an icon for each thing. Lies on a list whose rows are item icons.</summary>
public sealed class GoodsList : Component
{
    private IReadOnlyList<IDIntValue> goods = [];

    private ListView List => field ??= GetComponent<ListView>()!;

    public void Show(IReadOnlyList<IDIntValue> shown)
    {
        EnsureCreated();
        goods = shown;
        List.Refresh(shown.Count, true);
    }

    protected override void OnCreated() => List.Event_OnRefreshScrollViewItem += (row, index) =>
        row.GetComponent<PropsCountItem>()!.Data = new PropsCountData(goods[index].id, goods[index].value);
}
