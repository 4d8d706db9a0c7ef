/*
 * Refresh gathers the CalSize components below the object and raises a flag; the next update
 * lowers it, recalculates their heights and then refreshes the authored layout items.
 */
namespace Kit.UI.Comp;

/// <summary>Measures everything below its object anew, once after each request.</summary>
public sealed class LayoutGroup : Component
{
    [Authored] private List<LayoutItem> layoutItems = [];
    private readonly List<CalSize> calsizeItems = [];
    private bool needWork;

    public void Refresh()
    {
        calsizeItems.Clear();
        SceneObject.GetComponentsInTree(calsizeItems);
        needWork = true;
    }

    protected override void OnUpdate()
    {
        if (!needWork) return;
        needWork = false;
        // The list dates from Refresh, so some may be destroyed by now.
        foreach (var item in calsizeItems)
            if (item.IsAlive())
                item.Cal();
        foreach (var item in layoutItems)
            item.Refresh();
    }
}
