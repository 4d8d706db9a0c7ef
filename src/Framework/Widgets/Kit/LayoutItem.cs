namespace Kit.UI.Comp;

/// <summary>Lets others move a widget once the layout around it has settled.</summary>
public sealed class LayoutItem : Component
{
    private Action? ac;

    /// <summary>Solves what is still to be laid out.</summary>
    public void Refresh() => _ = ((RectTransform)Transform).Size;

    /// <summary>Calls back with the next frame; only the last caller is served.</summary>
    public void RefreshDelay(Action callback) => ac = callback;

    protected override void OnUpdate()
    {
        if (ac is not { } due) return;
        ac = null;
        Refresh();
        due();
    }
}
