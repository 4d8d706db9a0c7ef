using Zelk.Canvases;
using Zelk.Graphics;

namespace GameFramework;

/// <summary>The base of every panel that <see cref="UISystem"/> makes, shows and hides.</summary>
public abstract class BaseUI : BindableBehaviour
{
    public Canvas UICanvas { get; internal set; } = null!;

    /// <summary>The panel's name, which is also its object's and its template's.</summary>
    public string Name { get; internal set; } = "";

    /// <summary>Game time stands still for this panel.</summary>
    public bool HoldsPause { get; private set; }

    /// <summary>It stays at the screen's edge while others open and close.</summary>
    public virtual bool IsBar => false;

    /// <summary>Once, right after the panel was cloned: wire buttons here.</summary>
    public virtual void OnCreate() { }

    /// <summary>Each time the panel is shown without a parameter.</summary>
    public virtual void OnShow() { }

    /// <summary>Each time the panel is shown with a parameter: an ordered list of values, read by position.</summary>
    public virtual void OnShow(System.Runtime.CompilerServices.ITuple param) { }

    public virtual void OnHide() { }

    /// <summary>
    /// Shows anew what the panel shows: the language has changed while it was open, or the player is back after the line broke, and everything
    /// else may have changed. The player's place in it stays.
    /// </summary>
    public virtual void OnLanguageChange() { }

    public (string Layer, int Order) GetSortingLayer() => (SortingLayers.NameOf(UICanvas.SortingLayer), UICanvas.SortingOrder);

    /// <summary>Stops game time while the panel is open. Taken once and given back once, however often the panel is shown and hidden.</summary>
    protected void HoldPause()
    {
        if (HoldsPause) return;
        HoldsPause = true;
        GameLogic.SetPause(true);
    }

    protected void ReleasePause()
    {
        if (!HoldsPause) return;
        HoldsPause = false;
        GameLogic.SetPause(false);
    }

    /// <summary>Closes this panel.</summary>
    protected void Close() => UISystem.Hide(this);
}
