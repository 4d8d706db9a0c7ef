using Zelk.Controls;
using Zelk.Inputs;

namespace GameFramework;

/// <summary>Has the list of a dropdown open at the chosen option, and no longer than it need be.</summary>
public sealed class AutoScrollDropdown : Component, IPointerClickHandler
{
    private const float Margin = 20;

    private Dropdown? target;

    public void OnPointerClick(PointerData pointer)
    {
        if (target != null) StartRoutine(DelayScroll());
    }

    protected override void OnCreated() => target = GetComponent<Dropdown>();

    private System.Collections.IEnumerator DelayScroll()
    {
        // The dropdown may hear of the click after this.
        if (target?.OpenList == null) yield return null;
        if (target?.OpenList?.GetComponentInTree<ScrollArea>() is not { Content: { } content } scrollArea) yield break;
        var list = (RectTransform)scrollArea.Transform;
        list.Height = Math.Min(list.Height, content.Height + Margin);
        if (target.Options.Count > 1) scrollArea.NormalizedPosition = new(0, 1 - target.Value / (float)target.Options.Count);
    }
}
