/*
 * Shows the bars for gold, diamonds, action points, coins and one item of choice, in a lower or a
 * raised position. Screens save the look on a stack with SaveCurrentStatus, change it through
 * setters that can be chained, and take it back with RevertLastStatus. Showing any single bar also
 * makes the whole content visible, so a call that hides the content must come after those that
 * show bars. The parent of the bars, the offer on the gold bar and the sorting order aren't part
 * of the saved look: OnShow restores the first two, RevertToOrigin the third.
 */
using Zelk.Canvases;

namespace GameFramework;

/// <summary>What the player owns, along the top of every lobby screen. Screens change what it shows and put it back when they close.</summary>
public sealed class PlayerInfoPropsUI : BaseUI
{
    private const float Lift = 30;
    private const int InFront = 100;

    private readonly Stack<UIStatus> uiStatuses = new();
    private CanvasGroup contentCG = null!;
    private GoldBar goldBar = null!;
    private DiamondBar diamondBar = null!;
    private ActionPointBar actionPointBar = null!;
    private PropsBar propsBar = null!;
    private CoinBar coinBar = null!;
    private RectTransform layerOut = null!;
    private RectTransform column = null!;
    private Vector2 upPos;
    private Vector2 downPos;
    /// <summary>
    /// Holds one order and not a stack of them, so each BringToFrontOf needs its RevertToOrigin
    /// before the next one.
    /// </summary>
    private int originOrder;
    private int propsID;
    private bool upOrDown;

    /// <summary>The item whose amount shows; 0 for none.</summary>
    public int PropsID => propsID;

    private readonly record struct UIStatus(
        bool FullContentVisible, int PropID, bool GoldVisible, bool DiamondVisible, bool ActionPointVisible, bool CoinVisible, bool UpOrDown);

    public override bool IsBar => true;

    public override void OnCreate()
    {
        RedDotManager.Register(RedDotDefine.FreeGold, goldBar.SceneObject, false);
        RedDotManager.Register(RedDotDefine.ActionPoint, actionPointBar.SceneObject, false);
        propsBar.SceneObject.SetActive(false);
        // The position at creation counts as the lower one. The raised one lies 30 above it: from
        // y = -20 it goes to y = 10.
        downPos = layerOut.AnchoredPosition;
        upPos = downPos + new Vector2(0, Lift);
    }

    public override void OnShow()
    {
        // Takes the bars back from the place that ShowOnlyGold gave them. It comes before the
        // position is set, because an anchored position counts from the parent.
        layerOut.SetParent(contentCG.Transform, keepWorld: false);
        SetPropsOrActionPointVisible(true, 0);
        SetCoinVisible(false);
        goldBar.OfferMore(true);
        RefreshLayoutPos(false);
    }

    public override void OnLanguageChange() => RefreshProps();

    /// <summary>Remembers what shows now, for whoever closes later, and moves up for the screen that opens.</summary>
    public PlayerInfoPropsUI SaveCurrentStatus()
    {
        // Saved before the move, so that a revert leads back to the position from before. The item
        // is kept by its id and not by its amount.
        uiStatuses.Push(new(contentCG.Interactable, propsID, goldBar.SceneObject.IsActive, diamondBar.SceneObject.IsActive,
            actionPointBar.SceneObject.IsActive, coinBar.SceneObject.IsActive, upOrDown));
        RefreshLayoutPos(true);
        return this;
    }

    public void RevertLastStatus()
    {
        // A revert without a save, or after ClearStatus, changes nothing.
        if (!uiStatuses.TryPop(out var status)) return;
        SetDiamondVisible(status.DiamondVisible);
        SetGoldVisible(status.GoldVisible);
        SetCoinVisible(status.CoinVisible);
        // Sets the item's id again and reads its amount anew, so anything spent in the meantime is
        // already counted.
        SetPropsOrActionPointVisible(status.ActionPointVisible, status.PropID);
        RefreshLayoutPos(status.UpOrDown);
        // Last, because showing any bar shows them all.
        SetFullContentVisible(status.FullContentVisible);
    }

    public PlayerInfoPropsUI ClearStatus()
    {
        // Only the memory is emptied. Bars and position stay until the next setter or OnShow.
        uiStatuses.Clear();
        return this;
    }

    public PlayerInfoPropsUI SetFullContentVisible(bool visible)
    {
        contentCG.SetVisible(visible);
        return this;
    }

    public PlayerInfoPropsUI SetGoldVisible(bool visible) => SetVisible(goldBar, visible);

    public PlayerInfoPropsUI SetDiamondVisible(bool visible) => SetVisible(diamondBar, visible);

    public PlayerInfoPropsUI SetCoinVisible(bool visible) => SetVisible(coinBar, visible);

    /// <param name="id">An item whose amount shows as well; 0 for none.</param>
    public PlayerInfoPropsUI SetPropsOrActionPointVisible(bool actionPointVisible, int id)
    {
        // Set first, because RefreshProps below reads it. With id 0 the item bar is hidden and no
        // amount is read; (true, 0) shows the action points alone.
        propsID = id;
        SetVisible(actionPointBar, actionPointVisible);
        SetVisible(propsBar, id != 0);
        RefreshProps();
        return this;
    }

    public PlayerInfoPropsUI MoveUp()
    {
        RefreshLayoutPos(true);
        return this;
    }

    public PlayerInfoPropsUI MoveDown()
    {
        RefreshLayoutPos(false);
        return this;
    }

    public void RefreshLayoutPos(bool pos)
    {
        // Kept so that SaveCurrentStatus can store the position; true is the raised one.
        upOrDown = pos;
        layerOut.AnchoredPosition = pos ? upPos : downPos;
    }

    /// <summary>For a battle, in which nobody buys any. It stands beside the battle's own displays.</summary>
    public PlayerInfoPropsUI ShowOnlyGold()
    {
        // Without keepWorld the bars take their place relative to the new parent and don't stay
        // where they were on the screen.
        layerOut.SetParent(column, keepWorld: false);
        goldBar.OfferMore(false);
        SetPropsOrActionPointVisible(false, 0);
        // Hiding a bar never hides the content, so the calls after SetGoldVisible can't undo it.
        return SetFullContentVisible(true).SetGoldVisible(true).SetCoinVisible(false).SetDiamondVisible(false);
    }

    /// <summary>Lifts the bar over a panel, until <see cref="RevertToOrigin"/>.</summary>
    public void BringToFrontOf<T>() where T : BaseUI
    {
        // If the panel isn't found, neither the order nor the saved value changes.
        if (UISystem.Get<T>() is not { } panel) return;
        originOrder = UICanvas.SortingOrder;
        // The order is taken from the panel and not from this bar: over a panel at 300 the bar
        // goes to 400.
        UICanvas.SortingOrder = panel.UICanvas.SortingOrder + InFront;
    }

    /// <summary>Where icons of a currency fly to: the picture on its bar.</summary>
    public RectTransform PlaceOf(Currency currency)
    {
        Component bar = currency switch
        {
            Currency.Gold => goldBar,
            Currency.ActionPoint => actionPointBar,
            Currency.Coin => coinBar,
            _ => diamondBar,
        };
        // Each bar needs a child named "image" somewhere below it, and renaming that child in the
        // layout breaks this search.
        return (RectTransform)TransformUtil.RecursiveFindChild(bar.Transform, "image")!;
    }

    /// <summary>
    /// Needs an earlier BringToFrontOf that found its panel, since the order saved there is what is
    /// set here.
    /// </summary>
    public void RevertToOrigin() => UICanvas.SortingOrder = originOrder;

    private void RefreshProps()
    {
        // The amount is read at the moment of the call. Nothing in this class follows later
        // changes, so it stands until the next refresh.
        if (propsID != 0) propsBar.Refresh(propsID, GameDataUtil.GetPropsCountByID(propsID));
    }

    private PlayerInfoPropsUI SetVisible(Component bar, bool visible)
    {
        bar.SceneObject.SetActive(visible);
        // Showing one bar is of no use inside hidden content, so the content is switched on with
        // it. Hiding one leaves the content as it is, even if no bar is left.
        return visible ? SetFullContentVisible(true) : this;
    }
}
