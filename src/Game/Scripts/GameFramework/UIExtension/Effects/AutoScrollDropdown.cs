using Zelk.Controls;
using Zelk.Inputs;

namespace GameFramework;

/// <summary>Has the list of a dropdown open at the chosen option.</summary>
public sealed class AutoScrollDropdown : Component, IPointerClickHandler
{
    private Dropdown? target;

    public void OnPointerClick(PointerData pointer)
    {
        if (target != null) StartRoutine(DelayScroll());
    }

    protected override void OnCreated() => target = GetComponent<Dropdown>();

    // The list opens during the click and knows its size only afterwards.
    private System.Collections.IEnumerator DelayScroll()
    {
        yield return null;
        if (target?.OpenList?.GetComponentInTree<ScrollArea>() is not { } scrollArea || target.Options.Count < 2) yield break;
        scrollArea.NormalizedPosition = new(0, 1 - target.Value / (float)target.Options.Count);
    }
}
